/*
 * Checks translateTexts alone against a fake translator, then the host's /translation with a limit
 * for each person. The first test reads the codes that reach the translator, the second counts
 * refusals among many requests at once.
 */
import { expect, test } from "vitest";
import { markOf } from "./sessions";
import { listen, startTestHost } from "./testHost";
import { isTranslationWish, translateTexts } from "./translateTexts";

test("the translator is asked by its own codes, and nobody without one", async () => {
  const asked: unknown[] = [];
  const { url } = await listen(async (request, response) => {
    if (request.url === "/languages") {
      // For "yue" the names are tried in the order yue, zh-Hant, zt, zh, and "zt" is the first
      // that this list has. "auto" isn't listed, since askLanguages adds it.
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
  expect(await translateTexts({ translator }, wish)).toEqual({ texts: ["A", "B"] });
  await translateTexts({ translator }, { ...wish, from: "pt_PT", to: "Bahasa Indonesia" });
  expect(asked).toEqual([
    ["auto", "zt", "k"],
    ["pt", "id", "k"],
  ]);
  expect(await translateTexts({ translator: undefined }, wish)).toBeUndefined();
  // All texts together may have 40,000 characters, and this one has 50,000.
  expect(isTranslationWish({ ...wish, texts: ["a".repeat(50_000)] })).toBe(false);
});

test("one person's pages have no more translated than some books", async () => {
  const { url } = await listen(async (request, response) => {
    let body = "";
    for await (const chunk of request) body += chunk;
    // One server plays both the service and the translator. The cookie serves as uid, so each
    // session counts as a person of its own.
    if (request.url === "/api/user/me")
      response.end(JSON.stringify({ code: 0, user: { uid: request.headers.cookie } }));
    else response.end(request.url === "/languages" ? "[]" : JSON.stringify({ translatedText: JSON.parse(body).q }));
  });
  const host = await startTestHost(url, { TRANSLATOR_URL: url });
  // As long as a single wish may be, so no request is refused for its own length.
  const body = JSON.stringify({ from: "en", to: "de", texts: ["a".repeat(40_000)] });
  const ask = async (session: string) => {
    const headers = { "content-type": "application/json", cookie: `s_${markOf(session)}=${session}` };
    return (await host.fetch("/translation", { method: "POST", headers, body })).status;
  };
  const answers = await Promise.all(Array.from({ length: 80 }, () => ask("greedy")));
  // 75 requests of 40,000 characters pass, 3,000,000 in all, and the other five are refused.
  expect(answers.filter((status) => status === 429)).toHaveLength(5);
  // The limit that the first person has used up doesn't hold for the next.
  expect(await ask("other")).toBe(200);
});
