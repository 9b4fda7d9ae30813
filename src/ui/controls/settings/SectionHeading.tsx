import type { ReactNode } from "react";
import { Divider } from "../Divider";
import styles from "./SectionHeading.module.css";

interface SectionHeadingProps {
  /** Without a text there is only a line. */
  text: string;
  /** For the sections of home and explore. A group in a list has the small one. */
  large?: boolean;
  /** At the end of the line: the way to all of it, for instance. */
  action?: ReactNode;
}

/** Stands above a group of rows or cards, on one line with them. */
export function SectionHeading({ text, large = false, action }: SectionHeadingProps) {
  if (!text) return <Divider />;
  return (
    <div className={`${styles.heading} ${large ? styles.large : ""}`}>
      <h2>{text}</h2>
      {action}
    </div>
  );
}
