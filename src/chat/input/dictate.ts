import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { loadVoice } from "./loadVoice";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Lets the user speak in place of typing. */
export async function dictate(input: VeskConversationInputViewModel): Promise<void> {
  const page = pages.current;
  input.setAttaching(false);
  if ((await loadVoice()) && pages.current === page) await services.dictation.start(input);
}
