import { useTexts } from "../../l10n/useTexts";
import styles from "./LoadingDots.module.css";

/** `static` stops the dots where they are, `reset` brings them back to rest. */
export type LoadingDotsMode = "animating" | "static" | "reset";

interface LoadingDotsProps {
  mode?: LoadingDotsMode;
  /** The brand colour without one. */
  color?: string;
}

/** Three dots that pulse in turn: something is on its way. */
export function LoadingDots({ mode = "animating", color }: LoadingDotsProps) {
  const text = useTexts();
  const running =
    mode === "animating" ? { role: "status", "aria-label": text("commonLoading") } : { "aria-hidden": true };
  return (
    <div className={`${styles.dots} ${styles[mode]}`} style={{ color }} {...running}>
      <i />
      <i />
      <i />
    </div>
  );
}
