import { ValueStream } from "../platform/ValueStream";
import type { en } from "./en";
import { firstWords } from "./firstWords";

export type MessageKey = keyof typeof en;
export type Catalogue = Readonly<Record<MessageKey, string>>;

/** In the order in which the app offers them. */
export const supportedAppLocales = [
  "en",
  "ar",
  "cs",
  "de",
  "es",
  "es_419",
  "fa",
  "fr",
  "hi",
  "id",
  "it",
  "ja",
  "ko",
  "nl",
  "pl",
  "pt",
  "pt_PT",
  "ru",
  "th",
  "tr",
  "uk",
  "vi",
  "zh",
  "zh_HK",
  "zh_TW",
] as const;
export type AppLocale = (typeof supportedAppLocales)[number];

/** Each locale's texts are a file of their own, so that nobody loads another language's. */
export const catalogues: Record<AppLocale, () => Promise<Catalogue>> = {
  en: async () => (await import("./en")).en,
  ar: async () => (await import("./locales/ar")).ar,
  cs: async () => (await import("./locales/cs")).cs,
  de: async () => (await import("./locales/de")).de,
  es: async () => (await import("./locales/es")).es,
  es_419: async () => (await import("./locales/es_419")).es_419,
  fa: async () => (await import("./locales/fa")).fa,
  fr: async () => (await import("./locales/fr")).fr,
  hi: async () => (await import("./locales/hi")).hi,
  id: async () => (await import("./locales/id")).id,
  it: async () => (await import("./locales/it")).it,
  ja: async () => (await import("./locales/ja")).ja,
  ko: async () => (await import("./locales/ko")).ko,
  nl: async () => (await import("./locales/nl")).nl,
  pl: async () => (await import("./locales/pl")).pl,
  pt: async () => (await import("./locales/pt")).pt,
  pt_PT: async () => (await import("./locales/pt_PT")).pt_PT,
  ru: async () => (await import("./locales/ru")).ru,
  th: async () => (await import("./locales/th")).th,
  tr: async () => (await import("./locales/tr")).tr,
  uk: async () => (await import("./locales/uk")).uk,
  vi: async () => (await import("./locales/vi")).vi,
  zh: async () => (await import("./locales/zh")).zh,
  zh_HK: async () => (await import("./locales/zh_HK")).zh_HK,
  zh_TW: async () => (await import("./locales/zh_TW")).zh_TW,
};

export type TextValues = Readonly<Record<string, string | number>>;

type ArgumentName<Text extends string> = Text extends `${string}{${infer Name}}${infer Rest}`
  ? Name | ArgumentName<Rest>
  : never;
type NameIn<Key extends MessageKey> = ArgumentName<(typeof en)[Key]>;

/** What a text demands beside its key: one value for each placeholder of the English text, or nothing. */
export type TextArguments<Key extends MessageKey> = [NameIn<Key>] extends [never]
  ? []
  : [values: Readonly<Record<NameIn<Key>, string | number>>];
/** The keys of texts without arguments, for tables of labels. */
export type PlainMessageKey = { [Key in MessageKey]: [NameIn<Key>] extends [never] ? Key : never }[MessageKey];
export type TextLookup = <Key extends MessageKey>(key: Key, ...values: TextArguments<Key>) => string;

/** Values go in as they are: no grouping of digits, no digits of the language, no escaping. */
export function insertValues(pattern: string, values: TextValues = {}): string {
  return pattern.replace(/\{(\w+)\}/g, (placeholder, name) => String(values[name] ?? placeholder));
}

/**
 * Between words that run to the left "C++" would show as "++C", and "3 Voices" as "Voices 3". Invisible marks keep such
 * a value as it is written.
 */
function isolated(values: TextValues): TextValues {
  const isDisturbed = (value: string | number) => typeof value === "string" && /^\P{Letter}|\P{Letter}$/u.test(value);
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, isDisturbed(value) ? `\u2068${value}\u2069` : value]),
  );
}

/** These go to the service as questions and names, without any marks. */
const sentTexts: ReadonlySet<MessageKey> = new Set(["changeToneTo", "translateTo", "voiceOf"]);

interface Texts {
  readonly locale: AppLocale;
  /** A text as it is written, with its tags and the names of its values. */
  readonly patternOf: (key: MessageKey) => string;
  readonly text: TextLookup;
}

function textsIn(locale: AppLocale, catalogue: Partial<Catalogue>): Texts {
  const patternOf = (key: MessageKey) => catalogue[key] ?? "";
  const isMarked = (key: MessageKey) => textDirection(locale) === "rtl" && !sentTexts.has(key);
  const text: TextLookup = (key, ...[values = {}]) =>
    insertValues(patternOf(key), isMarked(key) ? isolated(values) : values);
  return { locale, patternOf, text };
}

/** The texts of the app's language. Only `firstWords` until `loadTexts` has brought them. */
export const currentTexts = new ValueStream(textsIn("en", firstWords));

/** For code outside React. Components take `useTexts`, which follows a change of the language. */
export const text: TextLookup = (key, ...values) => currentTexts.value.text(key, ...values);

function parseLocale(locale: string): Intl.Locale | undefined {
  try {
    return new Intl.Locale(locale.replaceAll("_", "-")); // also replaces outdated codes, such as "in" by "id"
  } catch {
    return undefined;
  }
}

function matchAppLocale(locale: string): AppLocale | undefined {
  const parsed = parseLocale(locale);
  const regional = supportedAppLocales.find((tag) => tag === `${parsed?.language}_${parsed?.region}`);
  return regional ?? supportedAppLocales.find((tag) => tag === parsed?.language);
}

/** Only the language counts, not the region. */
export function isSupportedAppLanguage(locale: string): boolean {
  return matchAppLocale(locale) !== undefined;
}

/** The locale whose texts are shown for "es_MX", "zh-Hant-TW" and the like. Fails for a language without texts. */
export function findAppLocale(locale: string): AppLocale {
  const found = matchAppLocale(locale);
  if (found) return found;
  const name = parseLocale(locale)?.baseName.replaceAll("-", "_") ?? locale;
  throw new Error(
    `AppLocalizations.delegate failed to load unsupported locale "${name}". This is likely an issue with the localizations generation tool. Please file an issue on GitHub with a reproducible sample app and the locale table configuration that was used.`,
  );
}

async function fetchTexts(locale: string): Promise<Texts> {
  const found = matchAppLocale(locale) ?? "en";
  return textsIn(found, await catalogues[found]());
}

/** The texts of another locale, English for an unknown one. The app's own language stays. */
export async function textsOf(locale: string): Promise<TextLookup> {
  return (await fetchTexts(locale)).text;
}

let latestLoad = 0;

/**
 * Makes a locale's texts the app's: every open screen changes at once. An unknown language gives English.
 * Fails when the file can't be fetched; the texts then stay as they were.
 */
export async function loadTexts(locale: string): Promise<void> {
  const load = ++latestLoad;
  const texts = await fetchTexts(locale);
  if (load !== latestLoad) return; // the user has chosen another language meanwhile
  if (typeof document !== "undefined") {
    document.documentElement.lang = texts.locale.replace("_", "-");
    document.documentElement.dir = textDirection(texts.locale);
  }
  currentTexts.set(texts);
}

export function textDirection(locale: AppLocale): "ltr" | "rtl" {
  return locale === "ar" || locale === "fa" ? "rtl" : "ltr";
}

// The common words of dialogs, toasts and lists, in the app's language.
export const networkErrorText = () => text("commonNetworkError");
export const requestFailedText = () => text("commonRequestFailed");
export const loadingText = () => text("commonLoading");
export const shareText = () => text("commonShare");
export const successText = () => text("commonSuccess");
export const deleteText = () => text("commonDelete");
export const cancelText = () => text("commonCancel");
export const changeText = () => text("commonChange");
export const okText = () => text("commonOk");
export const languageText = () => text("commonLanguage");
export const listSeparatorText = () => text("commonListSeparator");
