/*
 * Shows how a pull to refresh stands: the controller's header status picks a mode of the dots, or
 * a text after a failure.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { LoadingDots, type LoadingDotsMode } from "../LoadingDots";
import type { RefreshController, RefreshStatus } from "./RefreshController";
import styles from "./RefreshHeader.module.css";

/**
 * A failure has no dots but a text. `completed` keeps them moving as `refreshing` does, until the
 * controller goes back to `idle`.
 */
const dots: Record<Exclude<RefreshStatus, "failed">, LoadingDotsMode> = {
  idle: "reset",
  ready: "static",
  refreshing: "animating",
  completed: "animating",
};

export function RefreshHeader({ controller }: { controller: RefreshController }) {
  const text = useTexts();
  const status = useNotifier(controller, ({ header }) => header);
  return (
    <div className={styles.header}>
      {status === "failed" ? <p role="status">{text("loadFailed")}</p> : <LoadingDots mode={dots[status]} />}
    </div>
  );
}
