import { services } from "../../foundation/services";
import type { ChatViewModel } from "../ChatViewModel";
import { loadVoice } from "./loadVoice";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Lets the user talk as on the phone, in this chat or in a new one. */
export async function startRealtimeVoice(input: VeskConversationInputViewModel, chat?: ChatViewModel): Promise<void> {
  input.setAttaching(false);
  input.unfocusInput();
  if (await loadVoice()) await services.startVoiceCall(chat);
}
