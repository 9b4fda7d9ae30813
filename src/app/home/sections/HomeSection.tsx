import type { ReactNode } from "react";
import { useTexts } from "../../../l10n/useTexts";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import styles from "./HomeSection.module.css";

interface HomeSectionProps {
  title: string;
  /** Opens the whole list, of which the section shows a part. */
  onMore?: () => unknown;
  children: ReactNode;
}

/** A card of the chat and explore tabs: what the service offers under one heading. */
export function HomeSection({ title, onMore, children }: HomeSectionProps) {
  const text = useTexts();
  return (
    <section className={styles.section}>
      <header className={styles.header}>
        <h2 className={styles.title}>{title}</h2>
        {onMore && (
          <TapOpacity className={styles.more} ariaLabel={`${text("more")}: ${title}`} onTap={onMore}>
            {text("more")}
          </TapOpacity>
        )}
      </header>
      {children}
    </section>
  );
}
