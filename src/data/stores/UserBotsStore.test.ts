/*
 * Writes a user's bot lists to a storage in memory and reads them back, checking their order, what
 * is left out, and that a failed write changes nothing. The lists are built by `createUserBots`,
 * which also fills the map of known bots that the store has to return.
 */
import { expect, test } from "vitest";
import { memoryStorageManager } from "../memoryConnection";
import type { ChatBotEntity } from "../tables/coreTables";
import { createUserBots, describeUserBots } from "./UserBots";
import { UserBotsStore } from "./UserBotsStore";

/**
 * Without `pinnedAt` the bot has no `userAction` at all, hence no time to sort by.
 */
function bot(botUid: string, pinnedAt?: number): ChatBotEntity {
  const action = { actionAdded: false, actionLike: false, actionPinned: true, actionUsed: false };
  const botConfig = {
    homeViewOptions: { welcomeMsgStreamTime: 2 },
    modelOptions: { usageModule: "chat" },
    uiOptions: {},
  };
  const userAction = pinnedAt === undefined ? undefined : { ...action, actionPinnedTime: pinnedAt };
  return { botUid, visitAt: 1, json: { uid: botUid, name: botUid, hasKnowledgeBase: false, botConfig, userAction } };
}

test("the bot lists come back, the pinned ones by the time of their pin", async () => {
  const store = new UserBotsStore(await memoryStorageManager());
  const uidsOf = (bots: readonly ChatBotEntity[]) => bots.map(({ botUid }) => botUid);
  const bots = createUserBots({
    pinned: [bot("late", 2000), bot("never"), bot("early", 1000)],
    recent: [bot("late", 2000), bot("tessor")],
    featured: [],
    botsByUid: new Map([["seen", bot("seen")]]),
  });
  // The description keeps the given order, as sorting happens only on the way through the store.
  expect(describeUserBots(bots)).toBe("UserBots{pinned: [late,never,early], recent: late,tessor, featured: ");
  await store.writeUserBots(bots);
  const read = await store.readUserBots();
  // A pin without a time comes first, then 1000 before 2000.
  expect(uidsOf(read.pinned)).toEqual(["never", "early", "late"]);
  expect(uidsOf(read.recent)).toEqual(["late"]); // the persona comes with the app and isn't stored
  expect([...read.botsByUid.keys()].sort()).toEqual(["early", "late", "never", "seen"]);

  // A list that can't be stored leaves the former ones.
  await expect(store.writeUserBots({ ...bots, recent: [bot("late"), bot("late")] })).rejects.toThrow("UNIQUE");
  // The repeated bot breaks a uniqueness rule, and the pinned list must survive that.
  expect(uidsOf((await store.readUserBots()).pinned)).toEqual(["never", "early", "late"]);
});
