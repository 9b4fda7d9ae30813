import type { ReactNode } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Icon } from "../theme/Icon";
import { Tappable } from "../touch/Tappable";
import { pages } from "./pages";
import { Sheet, type SheetLook } from "./Sheet";
import { SheetDragHandle } from "./SheetDragHandle";
import styles from "./showAppSheet.module.css";
import { usePage } from "./usePage";

interface AppSheetOptions extends Pick<SheetLook, "heightFactor" | "background" | "label"> {
  title?: string;
  /** In place of the title row. */
  header?: ReactNode;
  showHandle?: boolean;
  showClose?: boolean;
  /** What the close button does instead of closing the sheet. */
  onClose?: () => void;
}

/**
 * Opens the app's sheet with its title row. The content closes it with `usePage().close(result)`. The answer is that
 * result, or undefined when the user left the sheet in another way.
 */
export function showAppSheet<Result>(content: ReactNode, options: AppSheetOptions = {}): Promise<Result | undefined> {
  return pages.openSheet(() => <AppSheet {...options}>{content}</AppSheet>) as Promise<Result | undefined>;
}

function AppSheet({
  title,
  header,
  showHandle = false,
  showClose = true,
  onClose,
  heightFactor,
  background,
  label,
  children,
}: AppSheetOptions & { children: ReactNode }) {
  const text = useTexts();
  const sheet = usePage();
  return (
    <Sheet heightFactor={heightFactor} background={background} label={label}>
      {header}
      {title && !header && (
        <div className={styles.titleRow}>
          <h2 className={styles.title}>{title}</h2>
          {showClose && <Icon name="v3/line/close" size={20} />}
        </div>
      )}
      <div className={styles.content}>{children}</div>
      {showHandle && (
        <div className={styles.handle}>
          <SheetDragHandle />
        </div>
      )}
      {showClose && (
        <Tappable className={styles.close} ariaLabel={text("commonClose")} onTap={onClose ?? (() => sheet.back())} />
      )}
    </Sheet>
  );
}
