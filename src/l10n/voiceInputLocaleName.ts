/*
 * Turns a language code into the key of a label and reads that label from the app's current texts.
 * The name is looked up at each call, so it follows a change of the language.
 */
import { type PlainMessageKey, text } from "./texts";

/**
 * These codes are not the app's own locales: Chinese and Portuguese stand here only with a region,
 * so "zh" and "pt" give undefined.
 */
const names: Readonly<Record<string, PlainMessageKey>> = {
  en: "languageEnglish",
  zh_CN: "languageChineseSimplified",
  zh_HK: "languageChineseHongKong",
  zh_TW: "languageChineseTaiwan",
  ja: "languageJapanese",
  ko: "languageKorean",
  cs: "languageCzech",
  de: "languageGerman",
  es: "languageSpanish",
  es_419: "languageSpanishLatinAmerica",
  fr: "languageFrench",
  id: "languageIndonesian",
  it: "languageItalian",
  nl: "languageDutch",
  pl: "languagePolish",
  pt_PT: "languagePortuguese",
  pt_BR: "languagePortugueseBrazil",
  ru: "languageRussian",
  tr: "languageTurkish",
  uk: "languageUkrainian",
  vi: "languageVietnamese",
  ar: "languageArabic",
  fa: "languagePersian",
  th: "languageThai",
  hi: "languageHindi",
  da: "languageDanish",
  ms: "languageMalay",
  ca: "languageCatalan",
  el: "languageGreek",
  hr: "languageCroatian",
  hu: "languageHungarian",
  no: "languageNorwegian",
  ro: "languageRomanian",
  sk: "languageSlovak",
  sv: "languageSwedish",
  fi: "languageFinnish",
  he: "languageHebrew",
  bn: "languageBengali",
  auto: "autoLabel",
};

/** A language's name in the language of the app. Only codes that are written exactly so have one. */
export function voiceInputLocaleName(code: string): string | undefined {
  // A plain object also inherits members, so without this check a code such as "constructor" would
  // yield a function instead of a key.
  const name = Object.hasOwn(names, code) ? names[code] : undefined;
  return name && text(name);
}
