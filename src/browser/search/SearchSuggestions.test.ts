/*
 * Runs `SearchSuggestions` on a real `VisitHistory` over a database in memory, while completions
 * stay open until the test settles them. That lets one test answer queries in the wrong order, or
 * fail one, and watch which answers are kept.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../../data/memoryConnection";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService, services } from "../../foundation/services";
import { VisitHistory } from "../history/VisitHistory";
import { SearchSuggestions } from "./SearchSuggestions";

vi.mock("../../foundation/requests/hosts", () => ({
  searchHost: () => "search.example",
  searchHostUrl: () => "https://search.example",
  webBaseUrl: () => "https://web.example",
}));
/**
 * Holds one function per query that settles its promise: a list makes it succeed, `undefined`
 * makes it fail. It has to be hoisted because `vi.mock` is moved above ordinary declarations.
 */
const replies = vi.hoisted(() => new Map<string, (terms: readonly string[] | undefined) => void>());
vi.mock("./completeQuery", () => ({
  completeQuery: ({ query }: { query: string }) =>
    new Promise((resolve) =>
      replies.set(query, (queryTerms) =>
        resolve(queryTerms ? { data: { queryTerms } } : { code: 0, msg: "", error: new Error("offline") }),
      ),
    ),
}));

beforeEach(async () => {
  registerFakeServices();
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  const database = await memoryCoreDatabase();
  // In place before any `SearchSuggestions` is made, since that takes its history from the
  // services as it is constructed.
  replaceService("visitHistory", () => new VisitHistory(database) as never);
});

test("the device answers at once, and only the newest text's completions count", async () => {
  const { visitHistory } = services;
  await visitHistory.updateVisit("https://чай.test/", { title: "Чай" });
  for (const text of ["чай зелёный", "ЧАЙ чёрный", "Кофе"]) await visitHistory.recordVisit(text, text);
  const suggestions = new SearchSuggestions();
  suggestions.suggest("");
  // Empty text lists all three recorded searches, well under the limit of 20 for recent ones.
  await expect.poll(() => suggestions.searches.length).toBe(3);
  expect(suggestions.visits).toEqual([]);

  suggestions.suggest("ча");
  suggestions.suggest("чай");
  // "чай" matches "чай зелёный" and "ЧАЙ чёрный" whatever their case, but not "Кофе", and the one
  // visit by its title.
  await expect.poll(() => [suggestions.searches.length, suggestions.visits.length]).toEqual([2, 1]);
  replies.get("чай")!(["чай с лимоном", "чайник"]);
  // The older query answers last. Its number is no longer the current one, so "часы" is dropped.
  replies.get("ча")!(["часы"]);
  await expect.poll(() => suggestions.completions).toEqual(["чай с лимоном", "чайник"]);

  // A failed query falls back on the completions already shown: "чайник" contains "чайн" and
  // stays, "чай с лимоном" doesn't.
  suggestions.suggest("чайн");
  replies.get("чайн")!(undefined);
  await expect.poll(() => suggestions.completions).toEqual(["чайник"]);
});
