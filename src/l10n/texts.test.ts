/*
 * Checks how a locale finds its texts, how loading swaps them and how values are put in, then
 * holds each translation against the English one. The loading tests replace loaders in the shared
 * catalogues and change the app-wide currentTexts, so a hook puts both back after each test. The
 * last block runs the real loaders once more for each locale except English.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { en } from "./en";
import { quoted, quotedParts } from "./quoted";
import {
  type AppLocale,
  type Catalogue,
  catalogues,
  currentTexts,
  findAppLocale,
  isSupportedAppLanguage,
  loadTexts,
  type MessageKey,
  text,
  textsOf,
} from "./texts";

const german: Catalogue = { ...en, commonShare: "Teilen", daysAgo: "Vor {count} Tagen" };
const french: Catalogue = { ...en, commonShare: "Partager" };

describe("the locale whose texts are shown", () => {
  // Language with region is tried first, then the language alone. "in_ID" becomes "id" while it is
  // parsed. A script is ignored: "zh-Hant-TW" matches zh_TW by its region, but "zh-Hant" has none
  // and falls to zh.
  test.each([
    ["en_GB", "en"],
    ["de", "de"],
    ["in_ID", "id"],
    ["es_419", "es_419"],
    ["es-MX", "es"],
    ["pt_BR", "pt"],
    ["pt_PT", "pt_PT"],
    ["pt_TP", "pt"],
    ["zh_HK", "zh_HK"],
    ["zh-Hant-TW", "zh_TW"],
    ["zh_MO", "zh"],
    ["zh-Hant", "zh"],
  ])("%s shows %s", (locale, shown) => {
    expect(findAppLocale(locale)).toBe(shown);
    expect(isSupportedAppLanguage(locale)).toBe(true);
  });

  // "iw_IL" parses as Hebrew, which has no texts, while "no locale" doesn't parse at all. Both
  // must end in the same error.
  test.each(["iw_IL", "sv", "", "no locale"])("%j has none", (locale) => {
    expect(isSupportedAppLanguage(locale)).toBe(false);
    expect(() => findAppLocale(locale)).toThrow("AppLocalizations.delegate failed to load unsupported locale");
  });
});

describe("loading", () => {
  const real = { ...catalogues };
  // The loaders go back first, because loadTexts calls the English one. This load also outdates
  // any that a test left under way.
  afterEach(async () => {
    Object.assign(catalogues, real);
    vi.unstubAllGlobals();
    await loadTexts("en");
  });

  test("changes the texts and tells the listeners", async () => {
    catalogues.de = async () => german;
    const listener = vi.fn();
    const stop = currentTexts.subscribe(listener);
    await loadTexts("de_AT");
    stop();
    expect(listener).toHaveBeenCalledOnce();
    expect(text("commonShare")).toBe("Teilen");
    // The number stays ungrouped: 1000, not 1.000 as German would write it.
    expect(text("daysAgo", { count: 1000 })).toBe("Vor 1000 Tagen");
  });

  test("keeps a name's signs in their places between words that run to the left", async () => {
    await loadTexts("ar");
    // "C++" ends in a sign that is no letter, so in a text from right to left it is wrapped in the
    // marks U+2068 and U+2069.
    expect(text("botByCreator", { name: "C++" })).toBe("بواسطة \u2068C++\u2069");
    // What goes to the service has no invisible marks.
    expect(text("voiceOf", { name: "Mira2" })).toBe("صوت Mira2");
    // The language's name ends in a bracket and would be wrapped too, if translateTo weren't among
    // the sent texts.
    expect(text("translateTo", { language: text("languageChineseTaiwan") })).toBe("ترجم إلى الصينية (تايوان)");
  });

  test("reads another locale without a change of the app's language", async () => {
    catalogues.de = async () => german;
    expect((await textsOf("de"))("commonShare")).toBe("Teilen");
    expect((await textsOf("sv"))("commonShare")).toBe("Share");
    expect(text("commonShare")).toBe("Share");
  });

  test("the language chosen last wins, even when an earlier one arrives later", async () => {
    let deliver = (_: Catalogue) => {};
    catalogues.de = () => new Promise((resolve) => (deliver = resolve));
    catalogues.fr = async () => french;
    // The loader runs before loadTexts first waits, so deliver is already the real resolve
    // function when it is called below. By then the French load has taken a higher number, and the
    // German texts are dropped.
    const slow = loadTexts("de");
    await loadTexts("fr");
    deliver(german);
    await slow;
    expect(text("commonShare")).toBe("Partager");
  });

  test("a file that can't be fetched leaves the texts as they were, until the next try brings it", async () => {
    catalogues.de = async () => german;
    catalogues.fr = vi.fn(async () => french).mockRejectedValueOnce(new Error("offline"));
    await loadTexts("de");
    await expect(loadTexts("fr")).rejects.toThrow("offline");
    expect(text("commonShare")).toBe("Teilen");
    await loadTexts("fr");
    expect(text("commonShare")).toBe("Partager");
  });

  test("without any texts the words of a failed start are there", async () => {
    // A fresh copy of the module starts again with firstWords. The text imported above belongs to
    // the old copy, which has English loaded.
    vi.resetModules();
    const { text } = await import("./texts");
    expect(text("serviceUnreachable")).toBe(en.serviceUnreachable);
    expect(text("newChat")).toBe("");
  });

  test("turns the document with the language, and back for an unknown one", async () => {
    const documentElement = { lang: "", dir: "" };
    vi.stubGlobal("document", { documentElement });
    // English words will do here, since the direction follows from the locale and not from the
    // texts.
    catalogues.fa = async () => en;
    await loadTexts("fa_IR");
    expect(documentElement).toEqual({ lang: "fa", dir: "rtl" });
    await loadTexts("sv");
    expect(documentElement).toEqual({ lang: "en", dir: "ltr" });
  });
});

/** What a translation carries over unchanged: placeholders, tags, the language marker, line feeds and names. */
const fixedPieces = (words: string) =>
  (words.match(/\{\w+\}|<\/?\w+>|\$\[lang\]|\n|GPT-5|Claude 4\.5 Sonnet|ChatScreenshot|MiniMax/g) ?? []).sort();

const givenFor = (locale: string, table: typeof quoted) =>
  Object.entries(table).flatMap(([key, words]) => {
    const given = words[locale as AppLocale];
    return given === undefined ? [] : [[key as MessageKey, given] as const];
  });

describe.each(Object.entries(catalogues).filter(([locale]) => locale !== "en"))("%s", (locale, load) => {
  test("holds every given translation letter for letter", async () => {
    const catalogue = await load();
    const given = givenFor(locale, quoted);
    expect(Object.fromEntries(given.map(([key]) => [key, catalogue[key]]))).toEqual(Object.fromEntries(given));
    for (const [key, words] of givenFor(locale, quotedParts)) expect(catalogue[key], key).toContain(words);
  });

  test("is complete and lost no placeholder, tag, line or name", async () => {
    const catalogue = await load();
    // Compares arrays, so the keys must also stand in the same order as in English.
    expect(Object.keys(catalogue)).toEqual(Object.keys(en));
    for (const [key, words] of Object.entries(catalogue)) {
      expect(words.trim(), key).not.toBe("");
      expect(fixedPieces(words), key).toEqual(fixedPieces(en[key as MessageKey]));
      // The lookahead lets 0 to 9 pass, so only decimal digits of other scripts match.
      expect(words, `${key}: numbers stand in ASCII digits`).not.toMatch(/(?![0-9])\p{Nd}/u);
    }
  });
});
