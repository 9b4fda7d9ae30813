import { services } from "../../foundation/services";
import { loadVoice } from "./loadVoice";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Lets the user speak in place of typing. */
export async function dictate(input: VeskConversationInputViewModel): Promise<void> {
  input.setAttaching(false);
  if (await loadVoice()) await services.dictation.start(input);
}
