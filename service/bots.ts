/*
 * Answers the app's calls about bots and the built-in persona. The bots are put together anew on
 * each call from fixed lists and the counts in the service's control, so what users change lives
 * apart from them, in the state's pins and its deletedBots table. A handler first picks bots, by
 * uid or from a list, and customBots then turns them into the wire's form for the signed-in user.
 * Deletion is only a mark: the user's list and the catalogue leave such bots out, while a lookup
 * by uid still finds them.
 */
import type { Call, Calls, LocalService } from "./Call";
import { envelope, ok, Refusal, refusalCode } from "./envelope";
import { flag, integer, text, texts } from "./fields";
import { botGroups, type LocalBot, localBots, ownBots } from "./localBots";
import { pictureAddress } from "./pictures";
import type { User } from "./State";
import { signedInUser } from "./sessions";
import { conversationsOf } from "./UserConversation";

const releasedAt = "2025-01-15T09:00:00.000Z";

/** Further bots for tests: the uid says which one it is. */
function furtherBots(kind: "offered" | "own", count = 0): Omit<LocalBot, "creator">[] {
  // The index starts at 0 and the uid at 1: a count of 2 gives own-1 with 0 chats and own-2 with
  // 1. A missing count falls back to 0 and gives an empty list.
  return Array.from({ length: count }, (_, index) => ({
    uid: `${kind}-${index + 1}`,
    name: `${kind === "own" ? "Own" : "Helper"} ${index + 1}`,
    group: "deep",
    description: `Number ${index + 1} of ${count}.`,
    welcome: `I am number ${index + 1}.`,
    examples: ["What can you do?"],
    chats: index,
    access: kind === "own" ? "owner" : undefined,
  }));
}

function offeredBots({ control }: LocalService): LocalBot[] {
  return [...localBots, ...furtherBots("offered", control.bots.offered).map((bot) => ({ ...bot, creator: "Tessor" }))];
}

/** The bots that the user has made, the deleted ones too. */
function botsOf({ control }: LocalService, user: User): LocalBot[] {
  const bots = [...ownBots, ...furtherBots("own", control.bots.own)];
  // The user's uid is appended because every user gets the same list: own-1 becomes own-1-u7 for
  // the user u7. Without it, findBot would return the first user's copy for everybody, and one
  // deletion mark would hit all copies.
  return bots.map((bot) => ({ ...bot, uid: `${bot.uid}-${user.uid}`, creator: user.name ?? "", owner: user }));
}

/**
 * Holds the bots of every user and the deleted ones too, so that a uid alone is enough to find a
 * bot.
 */
function allBots(service: LocalService): LocalBot[] {
  const users = service.state.users.entries().map(([, user]) => user);
  return [...offeredBots(service), ...users.flatMap((user) => botsOf(service, user))];
}

/**
 * The mark belongs to the bot's uid alone, so a deleted bot is deleted for everybody. A uid
 * without a mark counts as not deleted.
 */
function isDeleted({ state }: LocalService, { uid }: LocalBot): boolean {
  return state.table<true>("deletedBots").get(uid) === true;
}

/** The catalogue, and in it what the user has published. */
function publicBots(call: Call): LocalBot[] {
  const published = botsOf(call.service, signedInUser(call)).filter(({ access }) => access === "everyone");
  return [...offeredBots(call.service), ...published].filter((bot) => !isDeleted(call.service, bot));
}

export function findBot(service: LocalService, uid: string): LocalBot | undefined {
  return allBots(service).find((bot) => bot.uid === uid);
}

/** The names and pictures under which a conversation's bot is listed. */
export function botLabel(service: LocalService, uid: string) {
  const name = findBot(service, uid)?.name ?? "Tessor";
  return { chat_bot_uid: uid, chat_bot_name: name, chat_bot_logo_url: pictureAddress(service.appOrigin, name) };
}

/**
 * Throws instead of returning undefined, so a handler that goes on has a bot. The field can be
 * chosen because gen_bot_sample sends its uid as bot_uid.
 */
function namedBot(call: Call, field = "uid"): LocalBot {
  const bot = findBot(call.service, text(call.body, field));
  if (!bot) throw new Refusal(refusalCode.notFound, "This bot doesn't exist");
  return bot;
}

/** Describes bots as the signed-in user sees them. */
function customBots(call: Call, bots: readonly LocalBot[]) {
  const { state } = call.service;
  const user = signedInUser(call);
  const lastUses = new Map<string, number>();
  // A later set overwrites an earlier one, so after the reversal the conversation that
  // conversationsOf lists first decides. If it lists times 30 and 20 for one bot, 20 is set first
  // and 30 replaces it.
  for (const { record } of conversationsOf(state, user).reverse()) {
    lastUses.set(record.chat_bot_uid, record.lastItemAt);
  }
  return bots.map((bot) => customBot(call.service, user, bot, lastUses.get(bot.uid)));
}

function customBot(service: LocalService, user: User, bot: LocalBot, lastUse: number | undefined) {
  const { owner, access = "everyone" } = bot;
  // The key must have the form that pin_bot writes, user before bot. The value is the time of
  // pinning, or undefined without a pin.
  const pinnedAt = service.state.pins.get(`${user.uid}/${bot.uid}`);
  return {
    uid: bot.uid,
    name: bot.name,
    type: "chat",
    description: bot.description,
    logo_url: pictureAddress(service.appOrigin, bot.name),
    welcome_message: bot.welcome,
    enable_example: true,
    example_list: bot.examples.map((example) => ({ label: example, content: example })),
    access_by_link: access === "link",
    is_public: access === "everyone",
    deleted: isDeleted(service, bot),
    has_knowledge_base: false,
    has_user_skill: false,
    created_at: releasedAt,
    updated_at: releasedAt,
    user_id: owner?.id,
    creator_info: { name: bot.creator, user_id: owner?.id },
    statisticians_info: { chat_count: bot.chats },
    last_message_info:
      lastUse === undefined ? undefined : { bot_uid: bot.uid, last_message_time: new Date(lastUse).toISOString() },
    user_action: {
      action_added: false,
      action_like: false,
      action_pinned: pinnedAt !== undefined,
      action_pinned_time: pinnedAt,
      action_used: lastUse !== undefined,
    },
    tool_data: { sys_skill_list: [{ uid: "web_access", enable: true, allow_user_modify: true }] },
    bot_config: {
      home_view_options: { welcome_msg: bot.welcome, welcome_msg_stream_time: 2 },
      model_options: { usage_module: "custom_bot", allow_gpt4: true },
      ui_options: {
        allow_at: true,
        allow_chat_file: true,
        allow_chat_image: true,
        allow_chat_pdf: true,
        allow_compare: bot.canCompare ?? false,
        allow_share_chat: true,
        allow_voice_response: true,
      },
    },
  };
}

export const botCalls: Calls = {
  /** A deleted bot is still described: its chats stay. */
  "POST /custom_bot/get_bot_detail": (call) => envelope(customBots(call, [namedBot(call)])[0]),

  "POST /custom_bot/get_bots_detail": (call) => {
    // A uid without a bot becomes an empty list, which flatMap drops: an unknown uid shortens the
    // answer and doesn't refuse the whole call.
    const bots = texts(call.body, "bot_uids").flatMap((uid) => findBot(call.service, uid) ?? []);
    return envelope({ bots: customBots(call, bots) });
  },

  "POST /custom_bot/list_my_pined_bot": (call) => {
    const bots = customBots(call, allBots(call.service)).filter(({ deleted }) => !deleted);
    // An unused bot gives an empty text, which is falsy, so this function also serves as the
    // filter for the recent ones. The times come from toISOString, whose texts sort in the order
    // of time; comparing b with a puts the latest first.
    const lastUse = (bot: (typeof bots)[number]) => bot.last_message_info?.last_message_time ?? "";
    return envelope({
      featured: bots.filter(({ uid }) => uid === "genius" || uid === "trip-planner"),
      pin_bots: bots.filter(({ user_action }) => user_action.action_pinned),
      recent: bots.filter(lastUse).sort((a, b) => lastUse(b).localeCompare(lastUse(a))),
    });
  },

  "POST /custom_bot/list_my_bots": (call) => {
    const { service, body } = call;
    const [limit, offset] = [integer(body, "limit"), integer(body, "offset")];
    // Deleted bots go before the page is cut, or pages would come out short and the total would
    // count them.
    const bots = botsOf(service, signedInUser(call)).filter((bot) => !isDeleted(service, bot));
    const items = customBots(call, bots.slice(offset, offset + limit)).map((bot) => ({
      ...bot,
      is_published: bot.is_public || bot.access_by_link,
      draft_has_updated: false,
    }));
    // With 45 bots and a limit of 20, offset 20 has a next page, since 40 is below 45, and offset
    // 40 has none.
    return envelope({ items, total: bots.length, has_next: offset + limit < bots.length });
  },

  "POST /custom_bot/pin_bot": (call) => {
    const { pins } = call.service.state;
    const key = `${signedInUser(call).uid}/${namedBot(call).uid}`;
    if (flag(call.body, "pin")) pins.set(key, new Date().toISOString());
    else pins.delete(key);
    return ok;
  },

  "POST /custom_bot/delete_bot": (call) => {
    const { owner, uid } = namedBot(call);
    // A bot without an owner gives undefined here, which matches no user's uid, so it can't be
    // deleted.
    if (owner?.uid !== signedInUser(call).uid) throw new Refusal(refusalCode.notFound, "This bot isn't yours");
    // Taking the bot out of a list wouldn't last, since botsOf builds the list anew on each call;
    // the mark does.
    call.service.state.table<true>("deletedBots").set(uid, true);
    return ok;
  },

  "POST /custom_bot/explore_chat_bots": (call) => {
    const bots = publicBots(call);
    return envelope({
      groups: botGroups.map(({ uid, name }) => ({ uid, name })),
      bot_group_relation: botGroups.flatMap(({ uid, name, parts }) =>
        parts.map((group) => ({
          group,
          parent_group: { uid, name },
          bot_list: customBots(
            call,
            bots.filter((bot) => bot.group === group.uid),
          ),
        })),
      ),
    });
  },

  "POST /custom_bot/search_chat_bots": (call) => {
    const keyword = text(call.body, "keyword").toLowerCase();
    // The line break keeps a keyword from matching the end of the name run together with the start
    // of the description. An empty keyword would match every bot.
    const found = publicBots(call).filter(({ name, description }) =>
      `${name}\n${description}`.toLowerCase().includes(keyword),
    );
    return envelope({ items: customBots(call, found), total: found.length, has_next: false });
  },

  "POST /custom_bot/gen_bot_sample": (call) => {
    const { name, description } = namedBot(call, "bot_uid");
    const examples = ["What can you do for me?", "Show me an example", "Where do we begin?"];
    return envelope({
      welcome_msg: `Hello, I am ${name}. ${description}`,
      example_list: examples.map((example) => ({ label: example, content: example })),
    });
  },

  "POST /custom_bot/list_compare_bot": (call) => {
    const bots = localBots.filter((bot) => bot.canCompare);
    return envelope({ items: customBots(call, bots), total: bots.length });
  },

  /** The skills and the knowledge that the user has given the built-in persona. */
  "POST /user_client_config/get_tessor_config": (call) => {
    // Its result is dropped, so it is called for its effect alone: the answer below is the same
    // for whoever asks.
    signedInUser(call);
    const skills = ["web_access", "url_reading", "memory", "use_custom_memory"];
    return envelope({
      tessor_gpt4_prompt: "",
      tessor_sys_skill_list: skills.map((uid) => ({ uid, enable: true, allow_user_modify: true })),
      tessor_user_skill_list: [{ uid: "meeting-minutes" }],
      tessor_knowledge_list: [{ uid: "house-rules" }],
    });
  },
};
