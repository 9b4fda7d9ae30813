import { useEffect, useRef } from "react";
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
  const row = useRef<HTMLUListElement>(null);
  const shown = useRef(0);

  // What has failed comes into sight, since no question leaves before it is sent again or removed.
  const failed = useNotifier(host.input.attachments, ({ tasks }) =>
    tasks.findLast(({ state }) => state.value.status === "failed"),
  );
  useEffect(() => {
    const place = failed ? tasks.indexOf(failed) : -1;
    row.current?.children[place]?.scrollIntoView({ block: "nearest", inline: "nearest" });
  }, [failed, tasks]);

  // So does what joins the others.
  useEffect(() => {
    const joins = shown.current > 0 && tasks.length > shown.current;
    shown.current = tasks.length;
    if (joins) row.current!.lastElementChild!.scrollIntoView({ block: "nearest", inline: "nearest" });
  }, [tasks.length]);

  if (tasks.length === 0) return null;
  const single = tasks.length === 1;
  return (
    <ul ref={row} className={`${styles.row} ${single ? styles.single : ""}`} data-photos={tasks.every(isPhoto)}>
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
