/*
 * Asks the user for a wish and sends it to the service, again and again until a new text comes
 * back or the user gives up. The new text then goes through a second question, and its answer is
 * the result. Nothing is saved here; that is left to the caller.
 */
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { hideLoading, showLoading } from "../../ui/overlay/showLoading";
import { type MemorySuggestion, regenerateMemorySuggestion } from "../memoryRequests";
import { askForMemory } from "./askForMemory";

/** Has the service write a suggestion anew, as the user wishes. Returns the text that they then take, if any. */
export async function regenerateSuggestion({ id }: MemorySuggestion): Promise<string | undefined> {
  // Declared outside the loop, so that after a failed attempt the question opens with the words of
  // the last one.
  let comment: string | undefined;
  for (;;) {
    const question = { title: text("regenerationPrompt"), confirmText: text("regenerate"), acceptsInitial: true };
    comment = await askForMemory({ ...question, initial: comment });
    // An empty answer ends the loop just as undefined does.
    if (!comment) return undefined;
    showLoading();
    const reply = await regenerateMemorySuggestion({ comment, suggestionId: id });
    hideLoading();
    // An answer without new text counts as a failure, and the user is asked again.
    if (commonHandleRespError(reply) || !reply.data.newContent) continue;
    return askForMemory({
      title: text("memoryEdit"),
      confirmText: text("save"),
      initial: reply.data.newContent,
      acceptsInitial: true,
      isUnlimited: true,
    });
  }
}
