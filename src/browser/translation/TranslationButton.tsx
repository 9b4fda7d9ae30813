/*
 * Shows how the page's translation stands and, on a tap, reports the tap and opens the translation
 * bar. It draws a spinner while the translation waits, nothing for a page with status none, and
 * otherwise an icon that is styled as on while the status is enabled.
 */
import { TabPageTranslationStatus } from "../../foundation/enumerations";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import styles from "./TranslationButton.module.css";
import { translationOf } from "./translationOf";

/** In the address field of a page that is or was translated: opens the bar again. */
export function TranslationButton({ browser }: { browser: BrowserViewModel }) {
  const text = useTexts();
  const translation = translationOf(browser);
  const { status, isWaiting } = useNotifier(translation, ({ status, isWaiting }) => ({ status, isWaiting }));
  // Waiting goes before the status, so the spinner shows even while the status is still none.
  if (isWaiting) {
    return (
      <span className={styles.waiting}>
        <Spinner size={20} stroke={2} />
      </span>
    );
  }
  if (status === TabPageTranslationStatus.none) return null;
  // Whatever is neither none nor enabled keeps the icon but loses its highlight, and is reported
  // as "off".
  const isOn = status === TabPageTranslationStatus.enabled;
  return (
    <SizedAssetIcon
      name="v3/line/translation"
      ariaLabel={text("webTranslation")}
      iconSize={20}
      boxSize={36}
      className={isOn ? styles.on! : ""}
      onTap={() => {
        browser.reporter.report("browser_address_bar_translation_click", { translation_status: isOn ? "on" : "off" });
        translation.showBar(true);
      }}
    />
  );
}
