import type { Settings } from "./settings";

/** What a page's texts are asked to be, by the codes that the app has for languages. */
export interface TranslationWish {
  readonly from: string;
  readonly to: string;
  readonly texts: readonly string[];
}

/** Nobody has a book translated by one request. */
const most = { texts: 200, signs: 40_000 };
/** In bytes. */
export const longestWish = 2 ** 18;
const patience = 20_000;

/** What translators call languages that the app has another code for, the nearest first. */
const otherNames: Readonly<Record<string, readonly string[]>> = {
  "auto-detect": ["auto"],
  "zh-Hans": ["zh-Hans", "zh"],
  "zh-Hant": ["zh-Hant", "zt", "zh"],
  yue: ["yue", "zh-Hant", "zt", "zh"],
  "Bahasa Indonesia": ["id"],
  pt_PT: ["pt-PT", "pt"],
  pt: ["pt-BR", "pt", "pb"],
};

export function isTranslationWish(body: unknown): body is TranslationWish {
  const { from, to, texts } = (body ?? {}) as Partial<TranslationWish>;
  const areTexts = Array.isArray(texts) && texts.length <= most.texts && texts.every((it) => typeof it === "string");
  return typeof from === "string" && typeof to === "string" && areTexts && texts.join("").length <= most.signs;
}

const languages = new Map<string, Promise<ReadonlySet<string>>>();

async function ask(translator: URL, path: string, body?: object): Promise<unknown> {
  const options = body && {
    method: "POST",
    body: JSON.stringify(body),
    headers: { "content-type": "application/json" },
  };
  const answer = await fetch(new URL(path, translator), { ...options, signal: AbortSignal.timeout(patience) });
  if (!answer.ok) throw new Error(`The translator answered with ${answer.status}.`);
  return answer.json();
}

async function askLanguages(translator: URL): Promise<ReadonlySet<string>> {
  const list = (await ask(translator, "/languages")) as readonly { readonly code: string }[];
  return new Set(["auto", ...list.map(({ code }) => code)]);
}

/** The translator's own code for a language. */
async function codeFor(translator: URL, language: string): Promise<string> {
  const known = languages.get(translator.href) ?? askLanguages(translator);
  languages.set(translator.href, known);
  known.catch(() => languages.delete(translator.href));
  const codes = await known;
  return (otherNames[language] ?? [language]).find((code) => codes.has(code)) ?? language;
}

/** Has the operator's translator turn a page's texts into another language. It speaks LibreTranslate's interface. */
export async function translateTexts(
  { translator }: Pick<Settings, "translator">,
  { from, to, texts }: TranslationWish,
): Promise<{ texts: readonly string[] } | undefined> {
  if (!translator) return undefined;
  const { address, key } = translator;
  const [source, target] = [await codeFor(address, from || "auto-detect"), await codeFor(address, to)];
  const body = { q: texts, source, target, format: "text", ...(key && { api_key: key }) };
  const { translatedText } = (await ask(address, "/translate", body)) as { translatedText?: readonly string[] };
  if (translatedText?.length !== texts.length) throw new Error("The translator left something out.");
  return { texts: translatedText };
}
