import { logInfo } from "../log/logger";
import { readSetting } from "../storage/readSetting";

/** The languages that the service speaks, each by its own name. */
export const clientLocales: Readonly<Record<string, string>> = {
  en: "English",
  zh_CN: "简体中文",
  zh_HK: "繁體中文（香港）",
  zh_TW: "繁體中文（臺灣）",
  ja: "日本語",
  ko: "한국어",
  cs: "Čeština",
  de: "Deutsch",
  es: "Español",
  es_419: "Español (Latinoamérica)",
  fr: "Français",
  id: "Bahasa Indonesia",
  it: "Italiano",
  nl: "Nederlands",
  pl: "Polski",
  pt_PT: "Português",
  pt_BR: "Português (Brasil)",
  ru: "Русский",
  tr: "Türkçe",
  uk: "Українська",
  vi: "Tiếng Việt",
  ar: "العربية",
  fa: "فارسی",
  th: "ไทย",
  hi: "हिन्दी",
};

/** The language that every request names: the chosen one, else the browser's if the service speaks it, else English. */
export function clientLocale(): string {
  return readSetting("locale") ?? supportedLocaleOrEnglish(systemLocale());
}

let loggedLocale = "";

/** The language that was chosen in the app, else the browser's. */
export function systemLocale(): Intl.Locale {
  const stored = readSetting("locale");
  if (stored !== undefined) return new Intl.Locale(stored.replace("_", "-"));
  const { baseName, language, region } = new Intl.Locale(navigator.language);
  if (baseName !== loggedLocale) logInfo("setting", `get locale: ${baseName} ${region} ${language}`);
  loggedLocale = baseName;
  // Cantonese and Macao have no texts of their own.
  return new Intl.Locale(language === "yue" ? "zh" : language, { region: region === "MO" ? "HK" : region });
}

function supportedLocaleOrEnglish({ language, region }: Intl.Locale): string {
  return [`${language}_${region}`, language].find((code) => code in clientLocales) ?? "en";
}
