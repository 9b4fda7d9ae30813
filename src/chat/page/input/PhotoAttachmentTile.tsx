/*
 * Draws one photo attached to the input, with its upload state laid over it or set beside it. The
 * state comes from the task's notifier, so a retry started here shows up again through the same
 * subscription. A photo that stands alone has room beside the tile for the error, a retry button
 * or, as long as nothing failed, the prompts. One among several has only its own square, so there
 * the veil carries the error and is itself the retry button.
 */
import { withoutQuery } from "../../../foundation/requests/webAddresses";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { ImagePlaceholder } from "../../../ui/pictures/ImagePlaceholder";
import { NetworkImageView } from "../../../ui/pictures/NetworkImageView";
import { ProgressRing } from "../../../ui/pictures/ProgressRing";
import { ViewablePicture } from "../../../ui/pictures/ViewablePicture";
import { Icon } from "../../../ui/theme/Icon";
import { AttachmentPromptPair } from "./AttachmentPromptPair";
import { AttachmentRemoveButton } from "./AttachmentRemoveButton";
import type { AttachmentProps } from "./InputAttachmentRow";
import styles from "./PhotoAttachmentTile.module.css";
import { retryUpload } from "./retryUpload";

export function PhotoAttachmentTile(props: AttachmentProps) {
  // The props are also kept whole, because the remove button in the corner gets them all.
  const { host, task, single } = props;
  const text = useTexts();
  const { status, progress, error } = useNotifier(task.state);
  // Decides between retry and prompts: a single photo shows one or the other, never both. The
  // prompts already appear during the upload, but isReady turns true only with the status
  // "success".
  const hasFailed = status === "failed";
  return (
    <div className={styles.attachment}>
      <div className={styles.tile}>
        <ViewablePicture source={task.path} className={styles.photo}>
          <NetworkImageView
            url={task.path}
            cacheKey={withoutQuery(task.path)}
            stretched
            fit="cover"
            fadeInDuration={200}
            fadeOutDuration={200}
            errorView={<ImagePlaceholder />} // phones have kinds of photos that browsers can't show
          />
        </ViewablePicture>
        {status === "uploading" && (
          <div className={styles.veil}>
            <ProgressRing progress={progress} />
          </div>
        )}
        {hasFailed && !single && (
          <TapOpacity
            className={styles.veil}
            ariaLabel={`${error}, ${text("retry")}`}
            onTap={() => void retryUpload(task)}
          >
            <Icon name="v5/line/refresh" size={16} />
            <span className={styles.reason}>{error}</span>
          </TapOpacity>
        )}
        <div className={styles.corner}>
          <AttachmentRemoveButton {...props} />
        </div>
      </div>
      {single && hasFailed && (
        <>
          <p className={styles.error}>{error}</p>
          <SizedAssetIcon
            className={styles.again}
            name="v5/line/refresh"
            ariaLabel={text("retry")}
            iconSize={20}
            boxSize={36}
            onTap={() => void retryUpload(task)}
          />
        </>
      )}
      {single && !hasFailed && <AttachmentPromptPair host={host} isReady={status === "success"} />}
    </div>
  );
}
