/*
 * Shows how a drawing task stands: a failure, a waiting backdrop, or the pictures with a menu on a
 * long press. `readPictures` reduces the row's data and error to pictures and a failure text, and
 * the component takes the first case that fits.
 */
import { OwnErrorCode } from "../../../../data/records/MessageError";
import { useNotifier } from "../../../../foundation/useNotifier";
import { useTexts } from "../../../../l10n/useTexts";
import { LongPressMenuFrame } from "../../../../ui/overlay/LongPressMenuFrame";
import { GeneratingBackdrop } from "../../../../ui/pictures/GeneratingBackdrop";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import type { MessageContentProps } from "../messageContents";
import { PictureTile } from "../steps/PictureTile";
import { useMessageMenu } from "../useMessageMenu";
import styles from "./DrawnPictures.module.css";

/** What the picture bot has drawn, or the place where it will appear. */
export function DrawnPictures({ row, isLast }: MessageContentProps) {
  const text = useTexts();
  // Called before the early returns, because hooks must run in the same order on each render.
  const menu = useMessageMenu(row, isLast);
  const { pictures, failure } = useNotifier(row, readPictures);
  // Pictures win over a failure: if two are there and an error follows, the two stay and the error
  // text isn't shown.
  if (failure && !pictures.length) return <p className={styles.failure}>{failure}</p>;
  if (!pictures.length) {
    return (
      <div className={`${styles.pictures} ${styles.waiting}`} role="status">
        <GeneratingBackdrop />
        <span>{text("generating")}</span>
      </div>
    );
  }
  return (
    <LongPressMenuFrame items={menu}>
      <div className={styles.pictures}>
        {pictures.map(({ url, thumbnail }) => (
          <PictureTile key={url} url={url} thumbnail={thumbnail} />
        ))}
      </div>
    </LongPressMenuFrame>
  );
}

function readPictures({ data, error, errorText }: MessageItemViewModel) {
  // Without a task the list of pictures is empty, and if there is no error either, the component
  // waits.
  const task = data && "object" in data ? data.object : undefined;
  const reason = error?.code === OwnErrorCode.stopped ? error.msg : errorText;
  return {
    pictures: task?.result.images ?? [],
    failure: reason ?? (task?.status === "failed" ? task.failedReason : undefined),
  };
}
