/*
 * Puts a bot's avatar and name into a header, followed by whatever the caller adds.
 */
import type { ReactNode } from "react";
import { BotAvatar } from "../../../ui/pictures/BotAvatar";
import styles from "./BotHeading.module.css";

interface BotHeadingProps {
  bot: { readonly uid: string; readonly name?: string; readonly logoUrl?: string };
  level: "h2" | "h3";
  /** What stands behind the name. */
  children?: ReactNode;
}

/** Stands above what a bot says. */
export function BotHeading({ bot: { uid, name, logoUrl }, level: Level, children }: BotHeadingProps) {
  // The level is renamed with a capital because JSX takes a lower-case name for a literal tag;
  // "h2" thus becomes an h2 element.
  return (
    <header className={styles.header}>
      <BotAvatar uid={uid} logoUrl={logoUrl} size={24} />
      <Level className={styles.name} dir="auto">
        {name}
      </Level>
      {children}
    </header>
  );
}
