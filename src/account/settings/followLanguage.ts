import { systemLocale } from "../../foundation/device/clientLocale";
import { logWarning } from "../../foundation/log/logger";
import { currentTexts, findAppLocale, isSupportedAppLanguage, loadTexts } from "../../l10n/texts";

/** Loads the texts of a language that was chosen in another tab, or that couldn't be loaded at the start. */
export function followLanguage(stored: string | undefined): void {
  const locale = stored ?? systemLocale().baseName;
  if (isSupportedAppLanguage(locale) && findAppLocale(locale) === currentTexts.value.locale) return;
  loadTexts(locale).catch((error) => logWarning("setting", `no texts for ${locale}`, error));
}
