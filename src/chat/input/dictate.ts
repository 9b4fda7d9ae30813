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

/**
 * What was said here before a reload, or before the chat was left, and isn't recognised yet still becomes words. The
 * microphone stays off.
 */
export async function resumeDictation(input: VeskConversationInputViewModel): Promise<void> {
  const { databaseAccess, unsentQuestions } = services;
  await databaseAccess.owned();
  const sounds = await unsentQuestions.speechFor(input);
  if (sounds.length && (await loadVoice())) await services.dictation.resume(input);
}
