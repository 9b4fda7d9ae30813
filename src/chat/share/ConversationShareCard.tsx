/*
 * Lays out the card around a picture of messages: who shares it above, and below it the app's
 * headline, a QR code with the download address and a row of icons. The caller brings the picture
 * as an address and hears through `onShown` when it has loaded. The QR code is drawn here as a
 * single SVG path.
 */
import { encode } from "uqr";
import { services } from "../../foundation/services";
import { useTexts } from "../../l10n/useTexts";
import { UserAvatar } from "../../ui/pictures/UserAvatar";
import { Icon } from "../../ui/theme/Icon";
import type { IconName } from "../../ui/theme/icons";
import { appDownloadAddress } from "../../ui/web/appDownloadAddress";
import styles from "./ConversationShareCard.module.css";

/** What the app can do, as a row of signs. */
const signs: readonly IconName[] = [
  "v3/line/answer",
  "v3/line/image",
  "v3/line/audio",
  "v3/line/browser_planet",
  "v3/line/book",
  "v3/line/bot_mine",
  "v5/line/edit",
  "v3/line/memory_update_agent_status",
];

interface ConversationShareCardProps {
  /** The address of the messages' picture. */
  picture: string;
  /**
   * Comes with the image's load event. Before that the picture's height isn't known, so the card
   * may still grow.
   */
  onShown: () => void;
}

/** The messages' picture with who shares it, and the way to the app. */
export function ConversationShareCard({ picture, onShown }: ConversationShareCardProps) {
  const text = useTexts();
  // Read while rendering, without a subscription: a later change of the user's data shows with the
  // next render only.
  const { avatar, name = "" } = services.accountManager.userInfo;
  return (
    <div className={styles.card}>
      <header className={styles.header}>
        <UserAvatar url={avatar} size={48} />
        <strong className={styles.name}>{name}</strong>
        <span className={styles.line}>{text("shareConversationWithYou")}</span>
      </header>
      <img className={styles.picture} src={picture} alt={text("shareConversation")} onLoad={onShown} />
      <hr className={styles.rule} />
      <footer className={styles.footer}>
        <div className={styles.app}>
          <div>
            <p className={styles.tagline}>
              <Icon name="v3/logo/tessor_new" size={20} />
              {text("appHeadline")}
            </p>
            <p className={styles.line}>{text("scanToGetApp")}</p>
          </div>
          <QrCode content={appDownloadAddress()} />
        </div>
        <div className={styles.signs}>
          {signs.map((name) => (
            <span key={name} className={styles.sign}>
              <Icon name={name} size={18} />
            </span>
          ))}
        </div>
      </footer>
    </div>
  );
}

function QrCode({ content }: { content: string }) {
  // Without a border, `size` is the number of squares along one side of the code itself, and the
  // view box below fits it exactly. One unit there is one square.
  const { data, size } = encode(content, { ecc: "L", boostEcc: false, border: 0 });
  // Each dark square becomes a closed piece of path, one unit wide and high: row 0, column 3 gives
  // "M3 0h1v1h-1z". A light square gives an empty array, which `flatMap` drops.
  const dark = data.flatMap((row, y) => row.flatMap((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : [])));
  return (
    <svg className={styles.code} viewBox={`0 0 ${size} ${size}`} shapeRendering="crispEdges" aria-hidden="true">
      <path d={dark.join("")} />
    </svg>
  );
}
