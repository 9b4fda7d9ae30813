import { systemLocale } from "../../foundation/device/clientLocale";
import { logWarning } from "../../foundation/log/logger";
import { currentTexts, findAppLocale, isSupportedAppLanguage, loadTexts } from "../../l10n/texts";

/** Shows the texts of the chosen language, whichever tab it was chosen in, and those that couldn't be had at the start. */
export function followLanguage(stored: string | undefined): void {
  const locale = stored ?? systemLocale().baseName;
  if (isSupportedAppLanguage(locale) && findAppLocale(locale) === currentTexts.value.locale) return;
  loadTexts(locale).catch((error) => logWarning("setting", `no texts for ${locale}`, error));
}
