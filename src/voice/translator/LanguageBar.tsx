/*
 * Draws the top bar of the translator from the language pair in the view model. A tap on the names
 * hands the model to the language sheet, and a choice comes back here as a notification of the
 * model. The bar keeps no state of its own.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import styles from "./LanguageBar.module.css";
import { showLanguageSheet } from "./showLanguageSheet";
import type { VoiceTranslateViewModel } from "./VoiceTranslateViewModel";

/** Shows the two languages, which a tap changes, and the button that closes the page. */
export function LanguageBar({ model }: { model: VoiceTranslateViewModel }) {
  const text = useTexts();
  const page = usePage();
  // The pair isn't stored in the model, which reads the current one at each access and notifies
  // after a choice or a swap.
  const { source, target } = useNotifier(model, ({ languages }) => languages);
  return (
    <header className={styles.bar}>
      <TapOpacity className={styles.pair} onTap={() => showLanguageSheet(model)}>
        <bdi className={styles.name}>{source.name}</bdi>
        <span className={styles.separator}> / </span>
        <bdi className={styles.name}>{target.name}</bdi>
        <Icon name="v3/line/dropdown" size={16} />
      </TapOpacity>
      <SizedAssetIcon
        name="v3/line/circle_close"
        iconSize={24}
        ariaLabel={text("commonClose")}
        onTap={() => page.back()}
      />
    </header>
  );
}
