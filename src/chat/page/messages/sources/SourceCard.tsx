/*
 * Draws one source as a card with its words, site, title and number. A tap reports the link and
 * then opens it; a source without an address gets neither the tap handler nor the site icon.
 */
import { services } from "../../../../foundation/services";
import { TapOpacity } from "../../../../ui/controls/TapOpacity";
import { SiteIcon } from "../../../../ui/pictures/SiteIcon";
import { openLink } from "../../../../ui/web/openLink";
import type { ReplySource } from "../../../replySources";
import styles from "./SourceCard.module.css";

interface SourceCardProps {
  source: ReplySource;
  className: string | undefined;
}

export function SourceCard({ source: { number, title, address, snippet }, className = "" }: SourceCardProps) {
  const open = (link: string) => {
    services.eventTracker.reportEvent("chat_message_source_item_click", { source: link });
    openLink(link, "chat");
  };
  // When the snippet is empty the title takes its place, and so stands on the card twice.
  return (
    <TapOpacity className={`${styles.card} ${className}`} onTap={address ? () => open(address) : undefined}>
      <span className={styles.snippet} dir="auto">
        {snippet || title}
      </span>
      <span className={styles.page}>
        {address && <SiteIcon address={address} size={16} />}
        <span className={styles.title} dir="auto">
          {title}
        </span>
        <span className={styles.number}>∙{number}</span>
      </span>
    </TapOpacity>
  );
}
