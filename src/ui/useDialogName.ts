import { type RefObject, useLayoutEffect } from "react";
import { text } from "../l10n/texts";

/** Tells a screen reader what a dialog is: by its label, else by the title that it shows. */
export function useDialogName(dialog: RefObject<HTMLElement | null>, label?: string): void {
  useLayoutEffect(() => {
    const element = dialog.current!;
    element.ariaLabel = label ?? element.querySelector("h1, h2")?.textContent ?? text("menu");
  }, [dialog, label]);
}
