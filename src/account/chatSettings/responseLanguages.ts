import { voiceInputLocaleName } from "../../l10n/voiceInputLocaleName";
import type { UserInfo } from "../UserInfo";

/** The languages in which the assistant can answer, by the names that the service knows. */
export const responseLanguages: Readonly<Record<string, readonly [ownName: string, code: string]>> = {
  auto: ["Auto", "auto"],
  Indonesian: ["Bahasa Indonesia", "id"],
  Malay: ["Bahasa Melayu", "ms"],
  Catalan: ["Català", "ca"],
  Czech: ["Čeština", "cs"],
  Danish: ["Dansk", "da"],
  German: ["Deutsch", "de"],
  English: ["English", "en"],
  Spanish: ["Español", "es"],
  "Spanish (Latin America and Caribbean)": ["Español (Latinoamérica y el Caribe)", "es_419"],
  Greek: ["Ελληνικά", "el"],
  French: ["Français", "fr"],
  Croatian: ["Hrvatski", "hr"],
  Italian: ["Italiano", "it"],
  Hungarian: ["Magyar", "hu"],
  Dutch: ["Nederlands", "nl"],
  Norwegian: ["Norsk", "no"],
  "Portuguese(Brasil)": ["Português(BR)", "pt_BR"],
  "Portuguese(Portugal)": ["Português(PT)", "pt_PT"],
  Russian: ["Русский", "ru"],
  Polish: ["Polski", "pl"],
  Romanian: ["Română", "ro"],
  Slovak: ["Slovenčina", "sk"],
  Swedish: ["Svenska", "sv"],
  Finnish: ["Suomi", "fi"],
  Turkish: ["Türkçe", "tr"],
  Vietnamese: ["Tiếng Việt", "vi"],
  Ukrainian: ["Українська", "uk"],
  "Chinese (Simplified)": ["中文（简体）", "zh_CN"],
  "Chinese (Taiwan)": ["繁體中文（台灣）", "zh_TW"],
  "Chinese (Hong Kong)": ["繁體中文（香港）", "zh_HK"],
  Japanese: ["日本語", "ja"],
  Korean: ["한국어", "ko"],
  Arabic: ["العربية", "ar"],
  Persian: ["فارسی", "fa"],
  Hebrew: ["עברית", "he"],
  Hindi: ["हिन्दी", "hi"],
  Thai: ["ภาษาไทย", "th"],
  Bengali: ["বাংলা", "bn"],
};

/** In the language of the app. Undefined for a name that this version doesn't know. */
export function responseLanguageName(name: string): string | undefined {
  const language = responseLanguages[name];
  return language && voiceInputLocaleName(language[1]);
}

const names = Object.keys(responseLanguages);

/** The automatic choice, then the languages that the user chose last, then the others. */
export function orderResponseLanguages({ languagePreferences = [] }: Pick<UserInfo, "languagePreferences">): string[] {
  return [...new Set(["auto", ...languagePreferences.filter((name) => names.includes(name)), ...names])];
}
