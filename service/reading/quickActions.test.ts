/*
 * Calls the quick action directly, without a service, and checks how it tells a translation from
 * an explanation.
 */
import { expect, test } from "vitest";
import type { StreamItem } from "../Answer";
import type { Call } from "../Call";
import type { User } from "../State";
import { quickActionGenerations } from "./quickActions";

// Only the first wish contains "English", the value of action_lang, so it gets the translation;
// the second gets the word count.
test.each([
  ["Übersetze diesen Text auf English.", "[English] Guten Tag"],
  ["Erläutere diesen Text und erkläre alle Fachbegriffe.", "“Guten Tag” are 2 words from the page."],
])("the wish “%s” is understood in the app's language", (wish, answer) => {
  const data = { action_type: "selection", action_prompt: wish, action_lang: "English", reference: "Guten Tag" };
  const { parts } = quickActionGenerations.quick_action!(
    { body: { language: "Auto", data } } as unknown as Call,
    {} as User,
  );
  expect(parts.map((part) => (part as StreamItem).text).join("")).toContain(answer);
});
