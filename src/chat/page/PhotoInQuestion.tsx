import { isImageExtension } from "../../data/records/fileType";
import type { FileUpLoadTask } from "../../data/uploads/FileUpLoadTask";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { ScanBeam } from "../../ui/controls/ScanBeam";
import { LocalImageView } from "../../ui/pictures/LocalImageView";
import type { ChatViewModel } from "../ChatViewModel";
import styles from "./PhotoInQuestion.module.css";

/** The photo with which the chat was opened, until it is sent or removed. */
export function usePhotoInQuestion({ input, openedWith }: ChatViewModel): FileUpLoadTask | undefined {
  const task = useNotifier(input.attachments, ({ tasks }) => tasks.find(({ path }) => path === openedWith));
  return isImageExtension(task?.state.value.file.fileExt ?? "") ? task : undefined;
}

interface PhotoInQuestionProps {
  photo: FileUpLoadTask;
  inputHeight: number;
}

/** It stands in large above the input, in place of the bot's greeting, while the question is still open. */
export function PhotoInQuestion({ photo, inputHeight }: PhotoInQuestionProps) {
  const text = useTexts();
  const isLookedAt = useNotifier(photo.state, ({ value }) => value.status === "uploading");
  return (
    <div className={styles.area} style={{ paddingBlockEnd: inputHeight }}>
      <p className={styles.title} role="status">
        {isLookedAt && text("identifying")}
      </p>
      <div className={styles.room}>
        <div className={styles.photo}>
          <LocalImageView path={photo.path} alt={text("photo")} />
          {isLookedAt && <ScanBeam duration={2000} />}
        </div>
      </div>
    </div>
  );
}
