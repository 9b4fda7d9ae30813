import { clientLocales } from "../../foundation/device/clientLocale";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { loadArea, services } from "../../foundation/services";
import { useSetting, writeSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { currentTexts, findAppLocale, loadTexts, networkErrorText, textsOf } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";

/** The language that the user has chosen, else the one that the app shows, as a key of `clientLocales`. */
export function useAppLanguage(): string {
  const { locale } = useNotifier(currentTexts);
  return useSetting("locale") ?? Object.keys(clientLocales).find((code) => findAppLocale(code) === locale)!;
}

let latestChoice = 0;

/** Changes the language of the whole app, unless its texts can't be loaded or the choice can't be stored. */
export async function changeLanguage(locale: string): Promise<void> {
  const choice = ++latestChoice;
  try {
    await textsOf(locale);
  } catch (error) {
    logWarning("setting", `no texts for ${locale}`, error);
    showToast(networkErrorText(), { type: "error" });
    return;
  }
  if (choice !== latestChoice) return; // the user has chosen another one meanwhile
  logInfo("setting", `set locale: ${locale}`);
  await writeSetting("locale", locale); // `followLanguage` shows the texts
  await loadArea("config");
  void services.appConfigManager.refreshModelConfigs();
  void services.appContentConfigManager.refreshHomeContentConfigs();
  void services.appContentConfigManager.refreshImagePopups();
  void services.appContentConfigManager.refreshVideoPopups();
}

/** Call it when the user chooses the current language again: one that is still loading is then given up. */
export function keepLanguage(locale: string): void {
  latestChoice++;
  loadTexts(locale).catch((error) => logWarning("setting", `no texts for ${locale}`, error));
}
