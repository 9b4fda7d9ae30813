/*
 * Deletes a note after a confirmation, first at the service and then on the device. The order
 * matters: a note that the service refuses to delete keeps its row here.
 */
import { loadArea, services } from "../foundation/services";
import { text } from "../l10n/texts";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showConfirmDialog } from "../ui/overlay/showConfirmDialog";
import { coverWhile } from "../ui/overlay/showLoading";
import { showToast } from "../ui/overlay/showToast";
import { deleteNote } from "./noteRequests";

/** Asks, and deletes the note. Returns whether it is gone. */
export async function confirmDeleteNote(uid: string): Promise<boolean> {
  // Awaited before the repository is taken from the services, since this can be called from where
  // the area of notes isn't loaded yet.
  await loadArea("notes");
  const { memoRepository } = services;
  const isConfirmed = await showConfirmDialog({
    title: text("memoDelete"),
    content: text("deletionCannotBeUndone"),
    confirmText: text("deleteButton"),
  });
  // A cancelled dialog ends the condition early, so that no request is sent.
  if (!isConfirmed || commonHandleRespError(await coverWhile(deleteNote({ uid })))) return false;
  // Also notes the uid as deleted, so that an older list still on its way can't bring the row
  // back.
  await memoRepository.deleteMemo(uid);
  showToast(text("deletedSuccessfully"), { type: "success" });
  return true;
}
