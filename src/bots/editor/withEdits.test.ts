/*
 * Checks that withEdits lays the user's edits over a saved bot and leaves the rest alone. Each
 * case names the edits and the fields that should differ, and one test body compares the whole
 * bot, so a stray change elsewhere fails too.
 */
import { expect, test } from "vitest";
import type { BotData } from "./BotData";
import { mindMapSkillUid } from "./capabilities";
import { type BotEdits, withEdits } from "./withEdits";

/**
 * Contains memory but not draw_image, so one case can switch off a listed skill and add an
 * unlisted one.
 */
const skills = ["web_access", "url_reading", "code_interpreter", "memory"].map((uid) => ({ uid, enable: true }));
/**
 * Prompt, enableExample and isPublic are left out so that edits equal to their defaults can be
 * tested as no change.
 */
const bot: BotData = {
  uid: "b",
  name: "Old",
  description: "Words",
  exampleList: ["1", "2", "3", "4", "5", "6"].map((content) => ({ content })),
  toolData: { useModel: "gone", knowledgeList: [{ uid: "k" }], sysSkillList: skills, userSkillList: [{ uid: "own" }] },
};

test.each<[string, BotEdits, Partial<BotData>]>([
  ["a new name changes nothing else", { name: "New" }, { name: "New" }],
  ["an emptied text is told as empty", { description: "", exampleList: [] }, { description: "", exampleList: [] }],
  [
    "what was typed and taken back is no change",
    { name: "Old", prompt: "", enableExample: true, isPublic: false, capabilities: { draw_image: false } },
    {},
  ],
  [
    "a switched skill leaves the others",
    { useModel: "sage", capabilities: { draw_image: true, memory: false, [mindMapSkillUid]: true } },
    {
      toolData: {
        useModel: "sage",
        knowledgeList: [{ uid: "k" }],
        sysSkillList: [...skills.slice(0, 3), { uid: "draw_image", enable: true }, { uid: "memory", enable: false }],
        userSkillList: [{ uid: "own" }, { uid: mindMapSkillUid }],
      },
    },
  ],
])("%s", (_case, edits, changes) => {
  // The spread replaces toolData as a whole, which is why the skill case repeats its untouched
  // lists.
  expect(withEdits(bot, edits)).toEqual({ ...bot, ...changes });
});
