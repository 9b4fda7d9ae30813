/*
 * Runs UserBotsManager against a scripted service and an in-memory database, and checks the lists,
 * the persona, the stars and the requests that result. A test sets `replies`, acts on a manager,
 * then reads back through `pinned`, `recent`, `find` and `sent`. The table is looked up when a
 * request goes out, so the order in which a test swaps answers and starts calls is part of what it
 * checks. Toasts, calls and answers are shared by the whole module and are put back before each
 * test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryCoreDatabase } from "../data/memoryConnection";
import type { ChatBot } from "../data/records/ChatBot";
import { withSkill } from "../data/records/withSkill";
import type { SysSkillUidEnum } from "../foundation/enumerations";
import { registerFakeServices } from "../foundation/fakeServices";
import { replaceService } from "../foundation/services";
import { uidsOf } from "./UserBots";
import { UserBotsManager } from "./UserBotsManager";

const toasts: string[] = [];
// Vitest moves this call above the imports, so the factory may run before `toasts` has its value.
// That works because only the inner function touches the array, and it runs later, when a toast is
// shown.
vi.mock("../ui/overlay/showToast", () => ({ showToast: (message: string) => toasts.push(message) }));

/** A bot as the service describes it, with the time of its star. */
const bot = (uid: string, pinnedAt?: string) => ({
  ...{ uid, name: uid.toUpperCase(), type: "chat", has_knowledge_base: false, has_user_skill: false, creator_info: {} },
  ...{ created_at: "2025-01-02T03:04:05.000Z", updated_at: "2025-01-02T03:04:05.000Z" },
  bot_config: {
    home_view_options: { welcome_msg_stream_time: 2 },
    model_options: { usage_module: "m" },
    ui_options: {},
  },
  user_action: {
    ...{ action_added: false, action_like: false, action_pinned: pinnedAt !== undefined, action_used: false },
    action_pinned_time: pinnedAt,
  },
});

/**
 * An empty object is still an answer, as for `pin_bot`; only undefined makes a call fail.
 */
type Reply = object | undefined;
/** What the service answers, by the last part of a call's path. A call without an answer fails. */
let replies: Record<string, Reply | Promise<Reply> | ((parameters: never) => Reply | Promise<Reply>)>;
/**
 * Stands in for the API client. The answer passes through the request's own `convert`, so tests
 * write the service's snake_case fields and the code under test gets converted ones.
 */
const executeRequest = vi.fn(async (_method: string, path: string, { parameters, convert }) => {
  const found = replies[path.split("/").at(-1)!];
  // Awaiting here lets an answer be a promise that the test resolves later, which keeps the
  // request under way until then.
  const data = await (typeof found === "function" ? found(parameters as never) : found);
  if (!data) return { code: -1, msg: "None", error: new Error("no answer") };
  return { code: 0, msg: "", data: convert({ data }) };
});
/**
 * Gives the parameters of the calls to a path, in the order in which they were made, failed calls
 * included.
 */
const sent = (path: string) =>
  executeRequest.mock.calls.filter((call) => call[1].endsWith(path)).map(([, , { parameters }]) => parameters);

beforeEach(async () => {
  registerFakeServices();
  const database = await memoryCoreDatabase();
  // Managers made in the same test get the same database, so a second manager can play the app
  // after a restart.
  replaceService("coreDatabase", () => database);
  replaceService("apiClient", () => ({ executeRequest }) as never);
  // Forgets the recorded calls but keeps the implementation, so `sent` counts from zero in each
  // test.
  executeRequest.mockClear();
  toasts.length = 0;
  // The pins come with the later star first, so a right order proves the sorting. `recent` holds
  // "z" twice and an entry with nothing but a uid; what should remain is z, tessor, a.
  replies = {
    list_my_pined_bot: {
      pin_bots: [bot("late", "2025-02-02T00:00:00.000Z"), bot("early", "2025-01-01T00:00:00.000Z")],
      recent: [bot("z"), { uid: "unreadable" }, bot("tessor"), bot("a"), bot("z")],
    },
    get_tessor_config: { tessor_knowledge_list: [{ uid: "house-rules" }] },
    pin_bot: {},
  };
});

/**
 * Makes an answer that arrives when the test calls `resolve`. The promise runs its callback at
 * once, so the real `resolve` is in place before it's returned.
 */
function lateReply() {
  let resolve: (reply: Reply) => void = () => {};
  const promise = new Promise<Reply>((resolveReply) => {
    resolve = resolveReply;
  });
  return { promise, resolve };
}

const pinned = ({ userBots }: UserBotsManager) => uidsOf(userBots.value.pinned);
const recent = ({ userBots }: UserBotsManager) => uidsOf(userBots.value.recent);
/**
 * The cast hides a missing bot: for an unknown uid this gives undefined, and a test fails only
 * when it reads a field.
 */
const find = ({ userBots }: UserBotsManager, uid: string) => userBots.value.botsByUid.get(uid) as ChatBot;

/**
 * Waits for the service's lists but not for `ready`, so the stored bots may still be unread when
 * this returns.
 */
async function openedManager(): Promise<UserBotsManager> {
  const manager = new UserBotsManager();
  await manager.refreshFromRemote();
  return manager;
}

test("everything is there again after a restart without a network, and the service's later word replaces it", async () => {
  replies.get_bot_detail = { ...bot("seen"), welcome_message: "Hi" };
  const first = await openedManager();
  // Both look-ups start before either is answered, so the second joins the promise in `#lookUps`
  // and one request goes out.
  await Promise.all([first.findChatBotByUid("seen"), first.findChatBotByUid("seen")]);
  expect(sent("get_bot_detail")).toHaveLength(1);
  // The manager writes to the database without anybody waiting for it, so a new manager reads the
  // store again on each try until all is there.
  await vi.waitFor(async () => {
    const stored = new UserBotsManager();
    await stored.ready;
    expect([pinned(stored), recent(stored)]).toEqual([
      ["early", "late"],
      ["z", "tessor", "a"],
    ]);
    expect(find(stored, "tessor").toolData?.knowledgeList).toEqual([{ uid: "house-rules" }]);
    expect((await stored.findChatBotByUid("seen", true))?.welcomeMessage).toBe("Hi");
  }, 8000);
  expect(sent("get_bot_detail")).toHaveLength(1);

  replies.list_my_pined_bot = { pin_bots: [bot("late", "2025-02-02T00:00:00.000Z")], recent: [bot("a")] };
  // "early" must lose its star in either order. If the stored bots come first, `#loadLists` finds
  // it among the former pins; if the answer comes first, `#restore` takes the star off the stored
  // copy.
  const next = await openedManager(); // perhaps before the device's bots have been read
  await next.ready;
  expect([pinned(next), recent(next), find(next, "seen").welcomeMessage]).toEqual([["late"], ["a"], "Hi"]);
});

test("of quick changes to the persona each is made from the service's last answer, and a refused one goes back", async () => {
  const skill = (uid: string, enable = true) => ({ uid, enable });
  const skills = [skill("memory"), skill("web_access"), skill("draw_image")];
  replies.get_tessor_config = { tessor_gpt4_prompt: "Old", tessor_sys_skill_list: skills };
  const manager = await openedManager();
  const shown = () => {
    const { prompt, toolData } = find(manager, "tessor");
    return [prompt, toolData!.sysSkillList!.filter(({ enable }) => enable).map(({ uid }) => uid)];
  };
  const switchOff = (uid: SysSkillUidEnum) =>
    manager.changePersona(({ sysSkillList }) => ({ sysSkillList: withSkill(sysSkillList, uid, false) }));
  const answer = lateReply();
  replies.update_tessor_skill_config = answer.promise;
  replies.save_tessor_config = (saved: object) => saved;

  // Holds back both the refresh below and the read that the first change makes before it's sent.
  // Its old settings must not hide the three changes that already show.
  const older = lateReply();
  replies.get_tessor_config = older.promise;
  const refreshed = manager.findChatBotByUid("tessor");
  const changes = [switchOff("memory"), manager.changePersona(() => ({ prompt: "New" })), switchOff("web_access")];
  await vi.waitFor(() => expect(shown()).toEqual(["New", ["draw_image"]]));
  older.resolve({ tessor_gpt4_prompt: "Old", tessor_sys_skill_list: skills });
  await refreshed;
  answer.resolve({ sys_skill_list: [skill("memory", false), skill("web_access"), skill("new")] });
  // The first change has to be answered before its reply is taken away, and the reply has to be
  // gone before the third change, which uses the same path, is sent.
  await changes[0];
  replies.update_tessor_skill_config = undefined;

  expect(await Promise.all(changes)).toEqual([true, true, false]);
  // The second change went out with the skills from the first answer, so "new" is kept. The third
  // is refused, so "web_access" is on again, with one toast.
  expect([shown(), toasts.length]).toEqual([["New", ["web_access", "new"]], 1]);
  expect(sent("save_tessor_config")).toMatchObject([
    { tessor_gpt3_prompt: "New", tessor_sys_skill_list: [{ uid: "memory", enable: false }, {}, { uid: "new" }] },
  ]);
});

test("what a maker has emptied is empty on other devices too, and a made-up greeting stays until then", async () => {
  const made = { ...bot("own"), description: "Old", welcome_message: "Hi", example_list: [{ content: "Go" }] };
  replies.get_bot_detail = made;
  const manager = await openedManager();
  await manager.findChatBotByUid("own");
  const texts = () => {
    const { description, welcomeMessage, exampleList } = find(manager, "own");
    return [description, welcomeMessage, exampleList?.length];
  };
  // `updated_at` is the same as before, so `mergeBot` takes the empty greeting and examples as not
  // sent and keeps the known ones.
  replies.get_bot_detail = { ...made, welcome_message: "", example_list: [] };
  await manager.findChatBotByUid("own");
  expect(texts()).toEqual(["Old", "Hi", 1]);
  // A later `updated_at` means that the bot was changed, so the texts are taken as they come: ""
  // empties the greeting, and the absent description and examples become undefined.
  replies.get_bot_detail = { ...bot("own"), updated_at: "2025-03-03T00:00:00.000Z", welcome_message: "" };
  await manager.findChatBotByUid("own");
  expect(texts()).toEqual([undefined, "", undefined]);
});

test("nothing is saved from a persona that hasn't been read", async () => {
  replies.get_tessor_config = undefined;
  const manager = new UserBotsManager();
  // The first change reads the settings before it saves. That read fails, so nothing is sent, and
  // the failed read accounts for the one toast.
  expect(await manager.changePersona(() => ({ prompt: "New" }))).toBe(false);
  expect([toasts.length, sent("save_tessor_config"), find(manager, "tessor").prompt]).toEqual([1, [], undefined]);
});

test("a change to the persona leaves what another device has changed", async () => {
  const manager = await openedManager();
  // Changed after the manager has read the settings. The save carries this prompt only because the
  // first change in a row reads them anew.
  replies.get_tessor_config = { tessor_gpt4_prompt: "Written elsewhere" };
  replies.save_tessor_config = (saved: object) => saved;
  await manager.changePersona(() => ({ userSkillList: [{ uid: "maps" }] }));
  expect(sent("save_tessor_config")).toMatchObject([
    { tessor_gpt4_prompt: "Written elsewhere", tessor_user_skill_list: [{ uid: "maps" }] },
  ]);
});

test("the bot that somebody wrote with last comes first before the service knows of it", async () => {
  const manager = await openedManager();
  await manager.updateBotLastMessage("a", Date.now());
  // The other two have no time of last use and count as 0, so the stable sort leaves them in the
  // service's order.
  expect(recent(manager)).toEqual(["a", "z", "tessor"]);
});

test("a star shows at once, and no older answer takes it back", async () => {
  const manager = await openedManager();
  const [older, answer] = [lateReply(), lateReply()];
  replies = { ...replies, list_my_pined_bot: older.promise, pin_bot: answer.promise };
  const refreshed = manager.refreshFromRemote();
  const pinning = manager.pinBot(find(manager, "a"), true);
  // Nothing is awaited since `pinBot` was called, so the star has to show before the service
  // answers.
  expect(pinned(manager)).toEqual(["early", "late", "a"]);
  older.resolve({ pin_bots: [bot("late", "2025-02-02T00:00:00.000Z")], recent: [bot("a")] });
  await refreshed;
  // The older answer lists "a" without a star and no longer pins "early". The star under way is
  // kept, while "early" loses its own.
  expect(pinned(manager)).toEqual(["late", "a"]);
  // A star that was accepted starts another refresh. Without an answer that one fails and leaves
  // the lists alone.
  replies.list_my_pined_bot = undefined;
  answer.resolve({});
  await pinning;
  expect([pinned(manager), toasts]).toEqual([["late", "a"], ["Collected"]]);
});

test("what the service tells wrongly costs only itself: no star, and not the catalogue", async () => {
  const manager = await openedManager();
  // Two pins are sent but one can't be read. As 1 is less than 2, `#loadLists` can't tell which is
  // missing and takes no star away, so "late" stays.
  replies.list_my_pined_bot = { pin_bots: [{ ...bot("late"), name: 7 }, bot("early", "2025-01-01T00:00:00.000Z")] };
  await manager.refreshFromRemote();
  expect(pinned(manager)).toEqual(["early", "late"]);

  const group = { uid: "g", name: "Study" };
  const relation = { group, parent_group: group, bot_list: [bot("a")] };
  replies.explore_chat_bots = {
    groups: [group, {}],
    bot_group_relation: [{ ...relation, parent_group: null }, relation],
  };
  await manager.loadExploreBots();
  expect(manager.exploreGroups.value).toMatchObject({ groups: [group], botGroupRelation: [{ group }] });
});

test("a star that is refused returns to its place, and of quick taps the last one counts", async () => {
  const manager = await openedManager();
  replies.pin_bot = undefined;
  replies.list_my_pined_bot = undefined;
  await manager.pinBot(find(manager, "early"), false);
  expect([pinned(manager), toasts.length]).toEqual([["early", "late"], 1]);

  replies.pin_bot = {};
  await Promise.all([true, false, true].map((mark) => manager.pinBot(find(manager, "z"), mark)));
  // The slice skips the refused request for "early". Three taps that end with the star set cost a
  // single request.
  expect(sent("pin_bot").slice(1)).toEqual([{ pin: true, uid: "z" }]);
  expect(pinned(manager)).toEqual(["early", "late", "z"]);
});

test("a deleted bot leaves every list, also where the service's answer is older, and stays known as deleted", async () => {
  const group = { uid: "g", name: "Group" };
  const relation = { group, parent_group: group, bot_list: [bot("a"), bot("b")] };
  replies.explore_chat_bots = { groups: [group], bot_group_relation: [relation] };
  replies.list_my_bots = { items: [bot("a"), bot("b")] };
  const manager = await openedManager();
  await Promise.all([manager.loadExploreBots(), manager.ownBots.open()]);
  const everywhere = () => [
    recent(manager),
    uidsOf(manager.ownBots.rows!),
    uidsOf(manager.exploreGroups.value!.botGroupRelation[0]!.botList),
  ];
  // `delete_bot` has no answer yet, so the deletion is refused and the bot has to stay in the
  // lists.
  expect(await manager.deleteBot(find(manager, "a"))).toBe(false);
  expect(everywhere().flat()).toContain("a");

  replies.delete_bot = {};
  expect(await manager.deleteBot(find(manager, "a"))).toBe(true);
  // Both answers still contain "a". Merging keeps its `deleted` mark, since fields that are left
  // out stay as they were, and the lists leave out bots with that mark.
  await Promise.all([manager.loadExploreBots(), manager.refreshFromRemote()]);
  expect(everywhere()).toEqual([["z", "tessor"], ["b"], ["b"]]);
  expect(find(manager, "a").deleted).toBe(true);
});

test("own bots come page by page, each once, whatever fails or goes meanwhile", async () => {
  const all = Array.from({ length: 40 }, (_, index) => `own${index}`);
  // Reads `all` at the time of the call, so a bot removed from it also shifts the pages that are
  // asked for later.
  const page = ({ limit, offset }: { limit: number; offset: number }) => ({
    items: all.slice(offset, offset + limit).map((uid) => bot(uid)),
    has_next: offset + limit < all.length,
  });
  const { ownBots } = new UserBotsManager();
  await ownBots.open();
  expect(ownBots.state).toBe("failed");
  replies.list_my_bots = page;
  await ownBots.open();

  replies.list_my_bots = undefined;
  await ownBots.loadMore();
  expect([ownBots.rows?.length, ownBots.paging.footer]).toEqual([15, "failed"]);
  replies.list_my_bots = page;
  // Two calls at once load one page: 15 rows become 30, not 45.
  await Promise.all([ownBots.loadMore(), ownBots.loadMore()]);
  expect(ownBots.rows).toHaveLength(30);

  const last = ownBots.loadMore();
  // Without "own3" each later bot moves up a place: "own30" now stands at offset 29, where a page
  // from offset 30 would miss it. The list must still end up equal to the 39 that are left.
  all.splice(3, 1);
  ownBots.remove("own3");
  await last;
  await vi.waitFor(() => expect(ownBots.paging.footer).toBe("noMore"));
  expect(uidsOf(ownBots.rows!)).toEqual(all);
});
