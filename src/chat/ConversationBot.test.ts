/*
 * Checks how a ConversationBot becomes ready and fills in missing first words, with the bot
 * manager and the API client replaced by fakes. The fake manager shares one stream with the tests:
 * whatever saveChatBot puts there reaches each open ConversationBot through its subscription.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { builtInPersonaBot } from "../data/records/builtInPersonaBot";
import type { ChatBot } from "../data/records/ChatBot";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { ConversationBot } from "./ConversationBot";

const starters = [{ label: "Own" }];
const sample = { welcome_msg: "Made up", example_list: [{ label: "Made up" }] };
/**
 * Runs the caller's own convert on the raw sample, so the real parsing is covered too.
 */
const executeRequest = vi.fn(async (_method, _path, { convert }) => ({ code: 0, data: convert({ data: sample }) }));

/** What the account's bots know, and what the service would tell of them. */
const userBots = new ValueStream({ botsByUid: new Map<string, ChatBot>() });
const findChatBotByUid = vi.fn(async (_uid: string): Promise<ChatBot | undefined> => undefined);

function saveChatBot(bot: ChatBot): void {
  userBots.set({ botsByUid: new Map([[bot.uid, bot]]) });
}

beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  const manager = { userBots, ready: Promise.resolve(), findChatBotByUid, saveChatBot };
  replaceService("userBotsManager", () => manager as never);
  userBots.set({ botsByUid: new Map() });
  executeRequest.mockClear();
});

/**
 * The uid is replaced because no sample is requested under the persona's own uid.
 */
const bot = (fields: Partial<ChatBot>): ChatBot => ({ ...builtInPersonaBot(), uid: "b", ...fields });

test("a known bot is there while the service is silent, an unknown one is waited for", async () => {
  // Never settles, so the known bot can only become ready through the manager's ready promise.
  const silence = new Promise<undefined>(() => {});
  findChatBotByUid.mockReturnValue(silence);
  saveChatBot(bot({ name: "Known" }));
  const known = new ConversationBot("b");
  await known.ready;
  expect([known.bot?.name, known.isBotLoading]).toEqual(["Known", false]);

  const unknown = new ConversationBot("other");
  // The timer yields undefined after 20 ms, which here means that ready is still pending.
  const isReady = await Promise.race([
    unknown.ready.then(() => true),
    new Promise((resolve) => setTimeout(resolve, 20)),
  ]);
  expect([unknown.isBotLoading, isReady]).toEqual([true, undefined]);
});

// A sample replaces the greeting even if only starters were lacking. With starters switched off,
// it leaves the bot's own ones alone.
test.each<[string, bot: Partial<ChatBot>, greeting: string, starters: string[]]>([
  ["everything", { welcomeMessage: "Own", exampleList: starters }, "Own", ["Own"]],
  ["no greeting", { exampleList: [] }, "Made up", ["Made up"]],
  ["no starters", { welcomeMessage: "Own" }, "Made up", ["Made up"]],
  ["no starters, switched off", { welcomeMessage: "Own", enableExample: false }, "Own", []],
  ["no greeting, starters switched off", { exampleList: starters, enableExample: false }, "Made up", ["Own"]],
])("a bot with %s has these first words", async (_, fields, greeting, labels) => {
  // Saves before returning, because a sample is dropped if the bot is still unknown when it
  // arrives.
  findChatBotByUid.mockImplementation(async () => {
    saveChatBot(bot(fields));
    return bot(fields);
  });
  const opened = new ConversationBot("b");
  await opened.ready;
  // Being ready doesn't include the sample. Once this flag falls, the sample is saved in the same
  // synchronous run.
  await vi.waitFor(() => expect(opened.isSampleLoading).toBe(false));
  expect(opened.bot?.welcomeMessage).toBe(greeting);
  expect((opened.bot?.exampleList ?? []).map(({ label }) => label)).toEqual(labels);
  expect(executeRequest).toHaveBeenCalledTimes(greeting === "Made up" ? 1 : 0);
});
