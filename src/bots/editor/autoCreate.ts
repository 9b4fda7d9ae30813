/*
 * Fills the form with texts and a picture that the service makes from the bot's name and
 * description. Both requests run side by side and put their results into the editor as edits, so
 * nothing is saved until the form is. Each part reports failure by returning false, and one toast
 * covers both.
 */
import { logInfo } from "../../foundation/log/logger";
import { text } from "../../l10n/texts";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { genBotAvatar, genBotPrompt } from "./editorRequests";
import type { BotEdits } from "./withEdits";

/** Has the service write the bot's texts and draw its picture. What the service leaves out stays as it was. */
export async function autoCreate(editor: CreateBotViewModel): Promise<void> {
  // Read before either request starts, so the picture is drawn from the user's description and not
  // from one that the service is just writing.
  const { name, description = "" } = editor.form;
  const areDone = await Promise.all([writeTexts(editor), drawPicture(editor, name, description)]);
  if (areDone.includes(false) && !editor.disposed) showToast(text("generateFailed"), { type: "error" });
}

/** Returns false when the service hasn't drawn a picture. */
export async function drawPicture(editor: CreateBotViewModel, name: string, description: string): Promise<boolean> {
  // A picture already under way isn't a failure, so no toast follows.
  if (editor.isPictureBusy) return true;
  editor.update({ isPictureBusy: true });
  const reply = await genBotAvatar({ name, description });
  editor.update({ isPictureBusy: false });
  if (commonHandleRespError(reply, false) || !reply.data.imageUrl) return false;
  logInfo("CreateBotViewModel", `aiGenerate:generated url=${reply.data.imageUrl}`);
  // A chosen photo that stayed would be uploaded at the next save and replace the drawn picture's
  // address.
  editor.update({ photo: undefined });
  editor.edit({ logoUrl: reply.data.imageUrl });
  return true;
}

async function writeTexts(editor: CreateBotViewModel): Promise<boolean> {
  const before = editor.form;
  editor.update({ isWriting: true });
  const reply = await genBotPrompt({ name: before.name, introduction: before.description ?? "" });
  editor.update({ isWriting: false });
  if (commonHandleRespError(reply, false)) return false;
  const { prompt, description, welcomeMsg, exampleList = [] } = reply.data;
  const written: BotEdits = {
    prompt,
    description,
    welcomeMessage: welcomeMsg,
    exampleList: exampleList.map((content) => ({ content })),
  };
  // What the user has written meanwhile is never replaced.
  const wanted = Object.entries(written).filter(([name, value]) => {
    const field = name as keyof typeof written & keyof typeof before;
    // Drops what came back empty, and each field that changed during the request. If the
    // description was "An owl" and the user has typed "A wise owl" since, the service's
    // description is left out, but its prompt is still taken.
    return value?.length && editor.form[field] === before[field];
  });
  editor.edit(Object.fromEntries(wanted));
  return true;
}
