import { text } from "../../l10n/texts";
import { Menu, type MenuItem } from "../../ui/overlay/Menu";
import { showOverlay } from "../../ui/overlay/showOverlay";
import { reportContent } from "./reportContent";
import styles from "./showResultMenu.module.css";

interface ResultActions {
  /** What isn't given can't be done here. */
  readonly share?: (() => unknown) | undefined;
  readonly remove?: (() => unknown) | undefined;
}

/** What can be done with a result, by the service's number of its run. It can always be reported. */
export function showResultMenu(id: string, { share, remove }: ResultActions): void {
  const actions: MenuItem[] = [{ label: text("reportResult"), icon: "v5/line/report", onTap: () => reportContent(id) }];
  if (share) actions.unshift({ label: text("commonShare"), icon: "v5/line/share", onTap: share }, "line");
  if (remove) {
    const danger = "var(--colorPair_FF4747_BC4341)";
    actions.push("line", { label: text("commonDelete"), icon: "v5/line/trash", color: danger, onTap: remove });
  }
  const menu = (
    <div className={styles.menu}>
      <Menu card items={actions} />
    </div>
  );
  void showOverlay(menu, { label: text("menu") });
}
