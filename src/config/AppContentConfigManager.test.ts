/*
 * Checks that AppContentConfigManager keeps home page content through failed or empty replies,
 * restarts, a change of user and damaged storage. One fake request function serves both the
 * content and the bots' details, and `shown` reduces a manager to the values that are compared. A
 * new manager stands for a restart, because it reads what the former one stored.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type FakeAccountSession, registerFakeServices } from "../foundation/fakeServices";
import { addLogListener } from "../foundation/log/logger";
import { replaceService, services } from "../foundation/services";
import { AppContentConfigManager } from "./AppContentConfigManager";

// Throws instead of recording, so a refresh that fails with a toast breaks the test at once.
vi.mock("../ui/overlay/showToast", () => ({
  showToast: () => {
    throw new Error("nobody is to hear of it");
  },
}));
vi.mock("../foundation/requests/hosts", () => ({ webBaseUrl: () => "https://web.example" }));

/**
 * Carries a user's own data in `user_action` and `last_message_info`, so a test can check that
 * none of it reaches the shared list of popular bots.
 */
const bot = (uid: string) => ({
  ...{ uid, name: uid, type: "chat", has_knowledge_base: false, has_user_skill: false, creator_info: {} },
  ...{ created_at: "2024-01-02T03:04:05.000Z", updated_at: "2024-01-02T03:04:05.000Z" },
  bot_config: {
    home_view_options: { welcome_msg_stream_time: 2 },
    model_options: { usage_module: "m" },
    ui_options: {},
  },
  user_action: { action_added: true, action_like: true, action_pinned: true, action_used: true },
  last_message_info: { bot_uid: uid, last_message_time: "2024-01-02T03:04:05.000Z" },
});
/**
 * The bots are listed as "b", "a" to show that the order of the service is kept, not an
 * alphabetical one. Of the two recommended entries, "Read" alone is expected as a card.
 */
const content = {
  banners: { operation_ad: [{ text: "Hello" }] },
  tool_list: { popular_tool_list: [{ key: "memo" }] },
  popular_bot_list: ["b", "a"],
  discover_recommend_list: [{ key: "web_browsing_with_ai" }, { title: "Read" }],
  image_tool_home_page_config: { image_tool_style_list: [{ key: "ink", name: "Ink" }] },
  workflow_config_list: [{ template: "sky", name: "Sky", thumb_url: "", args_option: {} }],
};

/** What the service answers; undefined when it can't be reached. */
let answer: object | undefined;
/**
 * Details are made up for whichever bots are asked for, whatever `answer` holds; other paths get
 * `answer` itself.
 */
const executeRequest = vi.fn(async (_method: string, path: string, { parameters, convert }) => {
  const data = path.endsWith("get_bots_detail") ? { bots: parameters.bot_uids.map(bot) } : answer;
  if (!data) return { code: -1, msg: "None", error: new Error("no answer") };
  return { code: 0, msg: "", data: convert({ data }) };
});

let account: FakeAccountSession;
beforeEach(() => {
  account = registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  executeRequest.mockClear();
  answer = content;
});

const shown = (manager: AppContentConfigManager) => ({
  banners: manager.bannerConfig.value?.operationAd?.map(({ text }) => text),
  tools: manager.toolListConfig.value?.popularToolList?.map(({ key }) => key),
  bots: manager.popularBots.value,
  cards: manager.discoverRecommendList.value?.map(({ title }) => title),
  styles: manager.imageToolHomePageConfig.value?.imageToolStyleList?.length,
  workflow: manager.findWorkflowConfig("sky")?.name,
});

test("content survives failures, empty replies, restarts and a change of user, without a user's own data", async () => {
  const manager = new AppContentConfigManager();
  // Before anything was loaded there are already ten tools, so the single "memo" below proves that
  // the reply replaced them.
  expect(shown(manager).tools).toHaveLength(10);
  await manager.refreshHomeContentConfigs();
  const all = shown(manager);
  expect(all).toMatchObject({
    ...{ banners: ["Hello"], tools: ["memo"], bots: [{ uid: "b" }, { uid: "a" }], cards: ["Read"] },
    ...{ styles: 1, workflow: "Sky" },
  });
  expect(JSON.stringify(all.bots)).not.toMatch(/pinned|last/i);

  // No reply at all, a reply without fields and one with empty lists have to leave everything as
  // it was.
  for (const reply of [
    undefined,
    {},
    { popular_bot_list: [], discover_recommend_list: [], workflow_config_list: [] },
  ]) {
    answer = reply;
    await manager.refreshHomeContentConfigs();
    expect(shown(manager)).toEqual(all);
  }
  // Content isn't tied to an account: a manager built for the second user shows what was loaded
  // for the first.
  account.activeUserUid = "u2";
  expect(shown(new AppContentConfigManager())).toEqual(all);

  // Unlike an empty list, this one has an entry, so it replaces the old cards even though no card
  // comes of it. The banners aren't empty as a whole either, so their inner empty list counts.
  answer = { discover_recommend_list: [{ key: "double_tap_keep_the_chat!" }], banners: { operation_ad: [] } };
  await manager.refreshHomeContentConfigs();
  expect(shown(new AppContentConfigManager())).toEqual({ ...all, cards: [], banners: [] });
});

test("a refresh for another user doesn't wait for the former one's, which counts no more", async () => {
  const manager = new AppContentConfigManager();
  // Not awaited here, so the user changes while this refresh is still running.
  const former = manager.refreshHomeContentConfigs();
  account.activeUserUid = "u2";
  answer = { banners: { operation_ad: [{ text: "New" }] } };
  await Promise.all([former, manager.refreshHomeContentConfigs()]);
  expect(shown(manager).banners).toEqual(["New"]);
  // One request for each refresh; a lookup of bots by the former one would add a third.
  expect(executeRequest).toHaveBeenCalledTimes(2);
});

// The number says how many log lines about restoring are expected. Unreadable banners leave
// nothing to show, not even the standard tools, while damage to one of the other two entries
// spares the rest.
test.each([
  ["app_banner_config_key", {}, 1],
  ["app_tool_config_Key", { banners: ["Hello"], workflow: "Sky" }, 0],
  ["workflow_list_config_key", { banners: ["Hello"], tools: ["memo"] }, 0],
])("an unreadable %s", async (key, expected, warnings) => {
  await new AppContentConfigManager().refreshHomeContentConfigs();
  await services.keyValueStore.writeString(key, "{", false);
  const log: string[] = [];
  // Listens just while the new manager is built and read, so messages from the refresh above
  // aren't counted.
  const stop = addLogListener(({ message }) => log.push(message));
  const left = shown(new AppContentConfigManager());
  stop();
  expect(log.filter((line) => line.includes("restoreFromCache"))).toHaveLength(warnings);
  expect(left).toMatchObject(expected);
  if (warnings) expect(Object.values(left).filter(Boolean)).toEqual([]);
  // The damaged workflow entry is also removed from the store, so the next start doesn't meet it
  // again.
  if (key.startsWith("workflow")) expect(services.keyValueStore.readString(key, false)).toBeUndefined();
});
