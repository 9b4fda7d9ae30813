/*
 * Checks which pair comes out of the stored choices and the app's language, and how choosing and
 * swapping change what is stored. Fresh fake services before each test keep one test's choices out
 * of the next.
 */
import { beforeEach, expect, test } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { services } from "../../foundation/services";
import { writeSetting } from "../../foundation/storage/readSetting";
import { chooseLanguage, currentPair, swapLanguages, translatorLanguages } from "./languages";

beforeEach(() => void registerFakeServices());

const codes = () => [currentPair().source.code, currentPair().target.code];
const choose = (side: "source" | "target", code: string) =>
  chooseLanguage(side, translatorLanguages.find((language) => language.code === code)!);

// "es_419" is found once its underscore has become a hyphen. "pl" isn't in the list, so English
// steps in as the source, and Chinese as its target.
test.each([
  ["en", "en", "zh_CN"],
  ["ja", "ja", "en"],
  ["es_419", "es-419", "en"],
  ["pl", "en", "zh_CN"],
])("an app in %s begins with %s into %s", async (locale, source, target) => {
  await services.keyValueStore.writeString("locale", locale, false);
  expect(codes()).toEqual([source, target]);
});

test("the other side's language swaps the two, and a code that nobody knows counts as none", async () => {
  choose("target", "en");
  expect(codes()).toEqual(["zh_CN", "en"]);
  choose("source", "en");
  expect(codes()).toEqual(["en", "zh_CN"]);
  choose("target", "fr");
  choose("source", "en");
  expect(codes()).toEqual(["en", "fr"]);
  swapLanguages();
  expect(codes()).toEqual(["fr", "en"]);
  // The unknown code hides the stored target, so the source "fr" gets the default target, English.
  await writeSetting("voiceTranslateTargetLanguage", "tlh");
  expect(codes()).toEqual(["fr", "en"]);
});

// Just the target is stored here, so the source still follows the app's language and meets the
// target at "fr".
test("an app that changes to the chosen target's language doesn't translate into itself", async () => {
  choose("target", "fr");
  await services.keyValueStore.writeString("locale", "fr", false);
  expect(codes()).toEqual(["fr", "en"]);
});
