import type { ReactNode } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { usePage } from "../../ui/pages/usePage";
import styles from "./SheetHeader.module.css";

interface SheetHeaderProps {
  title: string;
  /** Buttons in front of the one that closes the sheet. */
  children: ReactNode;
}

/** The top of a sheet that can do more than close. */
export function SheetHeader({ title, children }: SheetHeaderProps) {
  const text = useTexts();
  const sheet = usePage();
  return (
    <header className={styles.header}>
      <h2>{title}</h2>
      {children}
      <SizedAssetIcon
        name="v5/line/close"
        ariaLabel={text("commonClose")}
        iconSize={20}
        boxSize={44}
        onTap={() => sheet.back()}
      />
    </header>
  );
}
