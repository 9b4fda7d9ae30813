/*
 * Puts a centred notice with three localized texts and one button over the app, and waits for it.
 * The component reaches its own overlay through useOverlay, so the button's close() is what lets
 * the awaited showOverlay call finish. No value comes back, so the caller learns only that the
 * notice is gone.
 */
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { showOverlay } from "../../ui/overlay/showOverlay";
import { useOverlay } from "../../ui/overlay/useOverlay";
import styles from "./showLockedWorkspaceNotice.module.css";

/** Says why a workspace can't be entered. Resolves when the user has closed it. */
export async function showLockedWorkspaceNotice(): Promise<void> {
  await showOverlay(<LockedWorkspaceNotice />, { place: "center", mask: "var(--colorPair_000000a65_000000a65)" });
}

function LockedWorkspaceNotice() {
  const text = useTexts();
  const overlay = useOverlay();
  return (
    <div className={styles.notice}>
      <h2 className={styles.title}>{text("workspaceLocked")}</h2>
      <p className={styles.explanation}>{text("workspaceLockedExplanation")}</p>
      <p className={styles.warning}>{text("workspaceLockedWarning")}</p>
      <AppPillButton label={text("gotIt")} size="large" width="100%" onTap={() => overlay.close()} />
    </div>
  );
}
