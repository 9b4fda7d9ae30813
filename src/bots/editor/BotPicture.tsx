/*
 * Shows the bot's picture with a spinner while work on it is going on, and a badge where it can be
 * changed. Both the plain and the tappable version wrap the same content, so they look alike apart
 * from the badge. The picture itself comes from the editor, and a tap only opens the menu of
 * sources.
 */
import { useMemo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { BotAvatar } from "../../ui/pictures/BotAvatar";
import { withAddress } from "../../ui/pictures/withAddress";
import { Icon } from "../../ui/theme/Icon";
import styles from "./BotPicture.module.css";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { showAvatarSourceMenu } from "./showAvatarSourceMenu";

/** The bot's picture. A tap changes it, where that is allowed. */
export function BotPicture({ editor }: { editor: CreateBotViewModel }) {
  const text = useTexts();
  // A chosen photo takes precedence over `logoUrl`, so the user sees it before there is an address
  // for it.
  const photo = useNotifier(editor, (each) => each.photo);
  const logoUrl = useNotifier(editor, ({ form }) => form.logoUrl);
  const isBusy = useNotifier(editor, (each) => each.isPictureBusy);
  // The persona's picture stays fixed even when its other settings can be edited.
  const canChange = editor.canEdit && !editor.isPersona;
  const content = (
    <>
      {photo ? <Photo file={photo} /> : <BotAvatar uid={editor.bot.uid ?? ""} logoUrl={logoUrl} size={80} />}
      {isBusy && (
        <span className={styles.work}>
          <Spinner size={24} color="#fff" />
        </span>
      )}
      {canChange && (
        <span className={styles.badge}>
          <Icon name="v3/line/bot_edit" size={14} />
        </span>
      )}
    </>
  );
  if (!canChange) return <div className={styles.picture}>{content}</div>;
  return (
    <TapOpacity
      className={styles.picture}
      ariaLabel={text("botPicture")}
      aria-busy={isBusy}
      onTap={() => !isBusy && showAvatarSourceMenu(editor)}
    >
      {content}
    </TapOpacity>
  );
}

/** A photo that isn't uploaded yet. */
function Photo({ file }: { file: Blob }) {
  // Kept per file, so that redrawing doesn't ask for a new address for the same photo. Another
  // file gets its own.
  const picture = useMemo(() => withAddress(file), [file]);
  return <img className={styles.photo} src={picture.address} alt="" />;
}
