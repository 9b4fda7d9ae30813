import { clientLocale, clientLocales } from "../../foundation/device/clientLocale";
import { readSetting } from "../../foundation/storage/readSetting";

/** By the app's codes, where the translator's differ. */
const translatorCodes: Readonly<Record<string, string>> = {
  auto: "auto-detect",
  zh_CN: "zh-Hans",
  zh_HK: "yue",
  zh_TW: "zh-Hant",
  es_419: "es",
  id: "Bahasa Indonesia",
  pt_BR: "pt",
};

/** What the translator calls a language. Empty for one that nobody knows any more. */
export function translatorCodeOf(language: string): string {
  return translatorCodes[language] ?? (language in clientLocales ? language : "");
}

export const sourceLanguage = (): string => readSetting("originLanguage");
export const targetLanguage = (): string => readSetting("targetLanguage") ?? clientLocale();
