import { responseLanguages } from "../../l10n/responseLanguages";
import { voiceInputLocaleName } from "../../l10n/voiceInputLocaleName";
import type { UserInfo } from "../UserInfo";

/** A language's name in the app's own language. Undefined when this version doesn't know the language. */
export function responseLanguageName(name: string): string | undefined {
  const language = responseLanguages[name];
  return language && voiceInputLocaleName(language[1]);
}

const names = Object.keys(responseLanguages);

/** The automatic choice, then the languages that the user chose last, then the others. */
export function orderResponseLanguages({ languagePreferences = [] }: Pick<UserInfo, "languagePreferences">): string[] {
  return [...new Set(["auto", ...languagePreferences.filter((name) => names.includes(name)), ...names])];
}
