import { loadArea, services } from "../../foundation/services";
import { networkErrorText } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Lets the user speak in place of typing. */
export async function dictate(input: VeskConversationInputViewModel): Promise<void> {
  input.setAttaching(false);
  try {
    await loadArea("voice");
  } catch {
    return showToast(networkErrorText(), { type: "error" });
  }
  await services.dictation.start(input);
}
