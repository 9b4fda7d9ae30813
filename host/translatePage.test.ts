/*
 * Runs translatePage against a fake translator that lists four languages, notes the codes it is
 * asked with and answers in capitals. The notes show how the app's codes were turned into the
 * translator's, and the capitals show that the answer came back in order.
 */
import { expect, test } from "vitest";
import { listen } from "./testHost";
import { isTranslationWish, translatePage } from "./translatePage";

test("the translator is asked by its own codes, and nobody without one", async () => {
  const asked: unknown[] = [];
  const { url } = await listen(async (request, response) => {
    if (request.url === "/languages") {
      response.end(JSON.stringify(["en", "id", "pt", "zt"].map((code) => ({ code }))));
      return;
    }
    let body = "";
    for await (const chunk of request) body += chunk;
    const { q, source, target, api_key } = JSON.parse(body);
    asked.push([source, target, api_key]);
    response.end(JSON.stringify({ translatedText: q.map((text: string) => text.toUpperCase()) }));
  });
  const translator = { address: new URL(url), key: "k" };
  const wish = { from: "auto-detect", to: "yue", texts: ["a", "b"] };
  expect(await translatePage({ translator }, wish)).toEqual({ texts: ["A", "B"] });
  await translatePage({ translator }, { ...wish, from: "pt_PT", to: "Bahasa Indonesia" });
  // The list has no "yue", so the nearest listed code, "zt", is expected; "pt_PT" likewise ends at
  // "pt".
  expect(asked).toEqual([
    ["auto", "zt", "k"],
    ["pt", "id", "k"],
  ]);
  expect(await translatePage({ translator: undefined }, wish)).toBeUndefined();
  // A single text can be too long, however few there are.
  expect(isTranslationWish({ ...wish, texts: ["a".repeat(50_000)] })).toBe(false);
});
