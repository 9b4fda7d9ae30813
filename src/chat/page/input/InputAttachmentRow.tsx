import { isImageExtension } from "../../../data/records/fileType";
import type { FileUpLoadTask } from "../../../data/uploads/FileUpLoadTask";
import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { FileAttachmentChip } from "./FileAttachmentChip";
import styles from "./InputAttachmentRow.module.css";
import { PhotoAttachmentTile } from "./PhotoAttachmentTile";

export interface AttachmentProps {
  host: ChatInputHost;
  task: FileUpLoadTask;
  /** It is the only one. */
  single: boolean;
}

const isPhoto = ({ state }: FileUpLoadTask) => isImageExtension(state.value.file.fileExt ?? "");

/** What is attached to the next question, each with the way it has come. */
export function InputAttachmentRow({ host }: { host: ChatInputHost }) {
  const tasks = useNotifier(host.input.attachments, ({ tasks }) => tasks);
  if (tasks.length === 0) return null;
  const single = tasks.length === 1;
  return (
    <ul className={`${styles.row} ${single ? styles.single : ""}`} data-photos={tasks.every(isPhoto)}>
      {tasks.map((task) => {
        const Attachment = isPhoto(task) ? PhotoAttachmentTile : FileAttachmentChip;
        return (
          <li key={task.path} className={styles.attachment}>
            <Attachment host={host} task={task} single={single} />
          </li>
        );
      })}
    </ul>
  );
}
