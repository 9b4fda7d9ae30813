import type { ReactNode } from "react";
import styles from "./StepLine.module.css";

/** What the service has done for an answer, or what kind of answer it is. */
export function StepLine({ icon, text }: { icon: ReactNode; text: string }) {
  return (
    <p className={styles.line}>
      {icon}
      <span className={styles.text} dir="auto">
        {text}
      </span>
    </p>
  );
}
