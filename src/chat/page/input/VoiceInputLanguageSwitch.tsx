/*
 * Shows the dictation's current language and lets the user pick another one. The choice goes to
 * the dictation, and the label follows from its notifier, so no copy of the language is kept here.
 */
import { useNotifier } from "../../../foundation/useNotifier";
import { languageText } from "../../../l10n/texts";
import { voiceInputLocaleName } from "../../../l10n/voiceInputLocaleName";
import { TapOpacity } from "../../../ui/controls/TapOpacity";
import { Icon } from "../../../ui/theme/Icon";
import type { InputDictation } from "../../input/InputDictation";
import { showLanguagePicker } from "../adjust/showLanguagePicker";
import styles from "./VoiceInputLanguageSwitch.module.css";

/** The language in which the user speaks, and the way to another one. */
export function VoiceInputLanguageSwitch({ dictation }: { dictation: InputDictation }) {
  const language = useNotifier(dictation, ({ language }) => language);
  const choose = async () => {
    const chosen = await showLanguagePicker(languageText());
    // When the picker gives no choice, the dictation keeps its language. Only the code of the
    // chosen entry is handed on.
    if (chosen) await dictation.changeLanguage(chosen.code);
  };
  return (
    <TapOpacity className={styles.switch} onTap={choose}>
      <Icon name="v5/line/locale_earth" size={16} />
      {voiceInputLocaleName(language) ?? languageText()}
      <Icon name="v5/line/arrow_down" size={12} />
    </TapOpacity>
  );
}
