/*
 * Checks which bots the picker offers, in which section and in which order. One set of bots serves
 * all the cases, and only the chat and the keyword change.
 */
import { expect, test } from "vitest";
import { builtInPersonaBot } from "../../data/records/builtInPersonaBot";
import type { ChatBot } from "../../data/records/ChatBot";
import { createUserBots } from "../UserBots";
import { pickerSections } from "./pickerSections";

const persona = builtInPersonaBot();
const { botConfig } = persona;
const starred = { actionAdded: false, actionLike: false, actionPinned: true, actionUsed: false };
/**
 * Each bot copies the persona, including its `botConfig`, and differs only in uid, name and the
 * given fields.
 */
const bot = (uid: string, fields: Partial<ChatBot> = {}): ChatBot => ({ ...persona, uid, name: uid, ...fields });

const used = Array.from({ length: 12 }, (_, index) => `used ${index}`);
/**
 * Twelve used bots go beyond the limit of ten. "silent" has a star but lacks `allowAt`, so no case
 * may find it.
 */
const bots = createUserBots(
  [
    persona,
    ...used.map((uid) => bot(uid, ["used 1", "used 11"].includes(uid) ? { userAction: starred } : {})),
    bot("Kept", { userAction: starred }),
    bot("silent", { userAction: starred, botConfig: { ...botConfig, uiOptions: {} } }),
  ],
  { recent: ["tessor", ...used], featured: [] },
);

// "used 1" has a star but is already among the ten recent bots, so it is not repeated; "used 11"
// falls outside them and comes back as a favourite.
test.each<[chat: string, keyword: string, sections: string[][]]>([
  ["tessor", "", [used.slice(0, 10), ["used 11", "Kept"]]],
  ["Kept", "", [used.slice(0, 10), ["tessor", "used 11"]]],
  ["used 0", "SS", [["tessor"]]],
  ["used 0", "kep", [["Kept"]]],
  ["tessor", "tessor", []],
])("in the chat with %s, %j finds the bots that can be addressed, each once", (chat, keyword, sections) => {
  const found = pickerSections(bots, chat, keyword);
  expect(found.map((section) => section.bots.map(({ uid }) => uid))).toEqual(sections);
});
