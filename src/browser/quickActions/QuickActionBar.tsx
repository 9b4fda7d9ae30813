/*
 * Draws the toolbar for selected text while the browser's QuickActions component says it is
 * visible, and passes the tapped action back to that component. The two modules import each other,
 * so what comes from QuickActions is used while drawing and not while this module loads.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import styles from "./QuickActionBar.module.css";
import { QuickActions, quickActions } from "./QuickActions";

/**
 * The keys must match the names in quickActions, because the bar looks up its icons by them. An
 * action added there needs an icon here and a text of the same name.
 */
const icons = { translate: "v3/line/translation", explain: "v3/line/explain", search: "v3/line/search" } as const;

export function QuickActionBar({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const actions = browser.components.find((component) => component instanceof QuickActions)!;
  const isVisible = useNotifier(actions, ({ isVisible }) => isVisible);
  if (!isVisible) return null;
  return (
    <div className={styles.bar} role="toolbar">
      {quickActions.map((action) => (
        <TapOpacity key={action} className={styles.action} onTap={() => actions.start(action)}>
          <Icon name={icons[action]} size={20} />
          {text(action)}
        </TapOpacity>
      ))}
    </div>
  );
}
