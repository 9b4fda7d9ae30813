import { mediaAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { type GenerationRecord, resultPictures } from "../engine/GenerationRecord";
import styles from "./deleteRun.module.css";

/** Takes a run away. Its pictures only go all at once, so the user sees first what else that would be. */
export async function deleteRun(run: GenerationRecord): Promise<void> {
  const pictures = resultPictures(run);
  const isWanted =
    pictures.length < 2 ||
    (await showConfirmDialog({
      title: text("deleteConfirm"),
      content: text("deletionCannotBeUndone"),
      confirmText: text("deleteButton"),
      children: (
        <div className={styles.pictures}>
          {pictures.map(({ url, thumbnail = url }) => (
            <img key={url} src={mediaAddress(thumbnail)} alt={text("image")} />
          ))}
        </div>
      ),
    }));
  if (isWanted) await services.imageGenerationTaskManager.removeRun(run.id);
}
