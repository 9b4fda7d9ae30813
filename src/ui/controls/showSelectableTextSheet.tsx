/*
 * Shows a text in a read-only field inside a sheet, with the whole of it selected at first. The
 * selection lives in the DOM field alone; React state holds only whether touches are let through
 * yet. The copy button reads the field's selection at the moment of the tap and cuts that range
 * out of `text`.
 */
import { useEffect, useRef, useState } from "react";
import { useSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { showPlainSheet } from "../pages/showPlainSheet";
import { usePage } from "../pages/usePage";
import { copyText } from "../reply/copyText";
import { SizedAssetIcon } from "./SizedAssetIcon";
import styles from "./showSelectableTextSheet.module.css";

/** Lets the user select any part of a text that is otherwise shown formatted. Resolves when the sheet is closed. */
export async function showSelectableTextSheet(text: string): Promise<void> {
  await showPlainSheet(<SelectableTextSheet text={text} />, { heightFactor: 1 });
}

function SelectableTextSheet({ text }: { text: string }) {
  const texts = useTexts();
  const sheet = usePage();
  const field = useRef<HTMLTextAreaElement>(null);
  const [ready, setReady] = useState(false);
  const isLarge = useSetting("chatFontSize") === "large";

  // Once the sheet has come in, the whole text is selected. Until then no touch may begin another selection.
  useEffect(() => {
    // `select()` needs the mounted field, and unmounting cancels the pending frame, so the `!` on
    // the ref holds here.
    let cancel = afterFrame(() => {
      cancel = afterFrame(() => {
        field.current!.focus({ preventScroll: true });
        field.current!.select();
        setReady(true);
      });
    });
    // Reads `cancel` only on unmount, so it stops whichever of the two frames is pending.
    // Returning `cancel` itself would keep hold of the first.
    return () => cancel();
  }, []);

  function copySelection() {
    // With a bare cursor, say 4 to 4, the slice is empty and the whole text is copied instead.
    const { selectionStart, selectionEnd } = field.current!;
    return copyText(text.slice(selectionStart, selectionEnd) || text);
  }
  return (
    <>
      <header className={styles.header}>
        <SizedAssetIcon name="v5/line/copy" ariaLabel={texts("copy")} boxSize={48} onTap={copySelection} />
        <h2 className={styles.title}>{texts("selectText")}</h2>
        <SizedAssetIcon
          name="v5/line/close"
          ariaLabel={texts("commonClose")}
          boxSize={48}
          onTap={() => sheet.close()}
        />
      </header>
      <div className={styles.body}>
        <textarea
          ref={field}
          className={`${styles.text} ${isLarge ? styles.large : ""}`}
          style={{ pointerEvents: ready ? "auto" : "none" }}
          value={text}
          dir="auto"
          readOnly
          inputMode="none"
          aria-label={texts("selectText")}
        />
      </div>
    </>
  );
}
