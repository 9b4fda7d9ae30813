/*
 * Shows a sheet in which a video's link is pasted or typed, with a preview of the video and a
 * button that has it summarised. The view keeps no data of its own: a VideoLink holds link, title,
 * picture and busy state, taps and typing go to it, and useNotifier brings its values back into
 * the view.
 */
import { useEffect, useState } from "react";
import { loadArea } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { TextField } from "../../ui/controls/TextField";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { NetworkImageView } from "../../ui/pictures/NetworkImageView";
import { Icon } from "../../ui/theme/Icon";
import styles from "./showVideoLinkSheet.module.css";
import { VideoLink } from "./VideoLink";

/** Takes a video's link from the clipboard, and has the video summarised. */
export async function showVideoLinkSheet(): Promise<void> {
  // The browser's area has to be there before the view is shown.
  await loadArea("browser");
  await showAppSheet(<VideoLinkView />, { title: textOf("youtubeSummary") });
}

function VideoLinkView() {
  const text = useTexts();
  const sheet = usePage();
  // Made in the initializer, so that one VideoLink lasts over all renders of the view; the effect
  // below disposes of it when the view goes.
  const [video] = useState(() => new VideoLink());
  useEffect(() => () => video.dispose(), [video]);
  const { link, thumbnailUrl, title, isBusy, isTyped } = useNotifier(
    video,
    ({ link, thumbnailUrl, title, isBusy, isTyped }) => ({ link, thumbnailUrl, title, isBusy, isTyped }),
  );
  // The field replaces the tappable link once isTyped is set. The sheet closes only if summarize
  // returns something truthy, and otherwise stays open with the link.
  return (
    <div className={styles.view}>
      <p className={styles.explanation}>{text("youtubePasteExplanation")}</p>
      {isTyped ? (
        <TextField
          value={link}
          onChange={(typed) => video.type(typed)}
          placeholder={text("youtubePasteHint")}
          inputMode="url"
          autoFocus
        />
      ) : (
        <TapOpacity className={styles.link} onTap={() => video.paste()}>
          <Icon name="v3/line/link" size={16} />
          <span className={styles.address} data-empty={!link || undefined}>
            {link || text("youtubePasteHint")}
          </span>
        </TapOpacity>
      )}
      {thumbnailUrl && (
        <figure className={styles.preview}>
          <div className={styles.picture}>
            <NetworkImageView url={thumbnailUrl} stretched fit="cover" />
          </div>
          {title && <figcaption dir="auto">{title}</figcaption>}
        </figure>
      )}
      <AppPillButton
        size="large"
        width="100%"
        label={text("summarizeVideo")}
        busy={isBusy}
        disabled={!link}
        onTap={() => video.summarize() && sheet.close()}
      />
    </div>
  );
}
