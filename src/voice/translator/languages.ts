import { clientLocale } from "../../foundation/device/clientLocale";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { PlainMessageKey } from "../../l10n/texts";

export interface LanguageItem {
  /** The service's name for the language. */
  readonly code: string;
  /** Its name in the language itself. */
  readonly name: string;
  /** The text that names it in the app's language. */
  readonly localizedName: PlainMessageKey;
}

/** What is spoken, and what it is translated into. */
export interface LanguagePair {
  readonly source: LanguageItem;
  readonly target: LanguageItem;
}

const language = (code: string, name: string, localizedName: PlainMessageKey): LanguageItem => ({
  code,
  name,
  localizedName,
});
const english = language("en", "English", "languageEnglish");
const chinese = language("zh_CN", "中文（简体）", "languageChineseSimplified");

/** In the order in which the lists show them. */
export const translatorLanguages: readonly LanguageItem[] = [
  english,
  chinese,
  language("zh_TW", "中文（台灣繁體）", "languageChineseTaiwan"),
  language("yue-Hant-HK", "中文粵語（香港繁體）", "languageCantoneseHongKong"),
  language("ja", "日本語", "languageJapanese"),
  language("ko", "한국어", "languageKorean"),
  language("es", "Español", "languageSpanish"),
  language("es-419", "Español (Latinoamérica)", "languageSpanishLatinAmerica"),
  language("cs", "Čeština", "languageCzech"),
  language("de", "Deutsch", "languageGerman"),
  language("fr", "Français", "languageFrench"),
  language("id", "Bahasa Indonesia", "languageIndonesian"),
  language("it", "Italiano", "languageItalian"),
  language("nl", "Nederlands", "languageDutch"),
  language("pt_PT", "Português", "languagePortuguese"),
  language("ru", "Русский", "languageRussian"),
  language("tr", "Türkçe", "languageTurkish"),
  language("uk", "Українська", "languageUkrainian"),
  language("th", "ไทย", "languageThai"),
  language("hi", "हिन्दी", "languageHindi"),
  language("fa", "فارسی", "languagePersian"),
  language("ar", "العربية", "languageArabic"),
  language("vi", "Tiếng Việt", "languageVietnamese"),
];

function languageOf(code: string | undefined): LanguageItem | undefined {
  return translatorLanguages.find((each) => each.code === code);
}

/** The chosen pair. Until somebody chooses, it follows the app's language. */
export function currentPair(): LanguagePair {
  const locale = clientLocale();
  const source =
    languageOf(readSetting("voiceTranslateSourceLanguage")) ??
    languageOf(locale) ??
    languageOf(locale.replace("_", "-")) ??
    english;
  const target = languageOf(readSetting("voiceTranslateTargetLanguage"));
  // The app's language may have become the same as the chosen target.
  if (target && target !== source) return { source, target };
  return { source, target: source === english ? chinese : english };
}

function store({ source, target }: LanguagePair): void {
  void writeSetting("voiceTranslateSourceLanguage", source.code);
  void writeSetting("voiceTranslateTargetLanguage", target.code);
}

export function swapLanguages(): void {
  const { source, target } = currentPair();
  store({ source: target, target: source });
}

/** Chooses the language of one side. If that's the other side's language, the two are swapped. */
export function chooseLanguage(side: keyof LanguagePair, chosen: LanguageItem): void {
  const pair = currentPair();
  if (chosen === pair[side]) return;
  if (chosen === pair[side === "source" ? "target" : "source"]) swapLanguages();
  else if (side === "source") void writeSetting("voiceTranslateSourceLanguage", chosen.code);
  else void writeSetting("voiceTranslateTargetLanguage", chosen.code);
}
