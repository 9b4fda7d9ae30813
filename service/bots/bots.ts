/*
 * Answers the app's calls about bots, both those that come with the service and those that users
 * make. Offered bots start as LocalBot and made ones come from madeBots; offeredBot and seenBy
 * bring both to the Bot type, and seenBy settles what a given user gets of a made bot. From there
 * one path serves both: customBots adds the signed-in user's pins and last uses and gives the
 * wire's form. Deletion is a mark by uid, which the lists heed and findBot doesn't.
 */
import type { Call, Calls, LocalService } from "../Call";
import { conversationsOf } from "../chat/UserConversation";
import { pictureAddress } from "../drawings/pictures";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { flag, integer, text, texts } from "../fields";
import type { User } from "../State";
import { signedInUser } from "../sessions";
import { type Bot, botConfig, fieldsOf, releasedAt } from "./Bot";
import { BotScript, furtherBots } from "./BotScript";
import { botGroups, type LocalBot, localBots, pictureBotUid } from "./localBots";
import { findMadeBot, madeBotsOf, savedBots, seenBy } from "./madeBots";
import { photoBots } from "./photoBots";

function offeredBots({ control }: LocalService): LocalBot[] {
  const further = furtherBots("offered", control.of(BotScript).offered);
  return [...localBots, ...further.map((bot) => ({ ...bot, creator: "Tessor" }))];
}

function offeredBot({ appOrigin }: LocalService, bot: LocalBot): Bot {
  const { uid, group, creator, chats } = bot;
  return { uid, fields: fieldsOf(appOrigin, bot), group, creator, chats, access: "every_one", changedAt: releasedAt };
}

function ownBots(service: LocalService, user: User): Bot[] {
  const bots = madeBotsOf(service, user).flatMap((made) => seenBy(service, user, made) ?? []);
  return bots.filter((bot) => !isDeleted(service, bot));
}

/** The catalogue, and in it what people have published. */
function publicBots(call: Call): Bot[] {
  const { service } = call;
  const user = signedInUser(call);
  // The user's own bots are skipped here because ownBots brings them below; otherwise each
  // published one would be listed twice.
  const shared = savedBots(service)
    .entries()
    .flatMap(([, made]) => (made.ownerUid === user.uid ? [] : (seenBy(service, user, made) ?? [])));
  // A bot that is open only through its link can be fetched by uid, but mustn't turn up in the
  // catalogue or the search.
  const published = [...ownBots(service, user), ...shared].filter(({ access }) => access === "every_one");
  return [...offeredBots(service).map((bot) => offeredBot(service, bot)), ...published].filter(
    (bot) => !isDeleted(service, bot),
  );
}

export function isDeleted({ state }: LocalService, { uid }: Bot): boolean {
  return state.table<true>("deletedBots").get(uid) === true;
}

/** The bot as this user has it. Without a user, as everybody has it through its link. */
export function findBot(service: LocalService, uid: string, viewer?: User): Bot | undefined {
  // The photoBots are found by uid here, although publicBots doesn't add them to the catalogue.
  // Offered bots come first, so a made bot with the same uid would not be reached.
  const offered = [...offeredBots(service), ...photoBots].find((bot) => bot.uid === uid);
  if (offered) return offeredBot(service, offered);
  const made = findMadeBot(service, uid);
  return made && seenBy(service, viewer, made);
}

/** The names and pictures under which a conversation's bot is listed. */
export function botLabel(service: LocalService, uid: string) {
  // Without a viewer, findBot may give nothing for a made bot that its maker keeps. The fields
  // under published step in then, so that a conversation in somebody's list doesn't lose its bot's
  // name.
  const fields = findBot(service, uid)?.fields ?? findMadeBot(service, uid)?.published.fields;
  // The defaults are filled from left to right, so the picture's can use the name, which may
  // itself be the default. A made bot without a picture gets the one that goes with its name.
  const { name = "Tessor", logo_url = pictureAddress(service.appOrigin, name) } = fields ?? {};
  return { chat_bot_uid: uid, chat_bot_name: name, chat_bot_logo_url: logo_url };
}

function namedBot(call: Call, field = "uid"): Bot {
  // The viewer matters, since a maker may have a bot that others don't get. A bot that doesn't
  // exist and one that is kept back end in the same refusal.
  const bot = findBot(call.service, text(call.body, field), signedInUser(call));
  if (!bot) throw new Refusal(refusalCode.notFound, "This bot doesn't exist, or its maker keeps it");
  return bot;
}

/** Describes bots as the signed-in user sees them. */
function customBots(call: Call, bots: readonly Bot[]) {
  const { state } = call.service;
  const user = signedInUser(call);
  const lastUses = new Map<string, number>();
  // Reversed because the map keeps the value that is set last: for each bot, that is now the
  // conversation which conversationsOf lists first.
  for (const { record } of conversationsOf(state, user).reverse()) {
    lastUses.set(record.chat_bot_uid, record.lastItemAt);
  }
  return bots.map((bot) => customBot(call.service, user, bot, lastUses.get(bot.uid)));
}

function customBot(service: LocalService, user: User, bot: Bot, lastUse: number | undefined) {
  const { uid, fields, owner, access, creator, chats, changedAt } = bot;
  const pinnedAt = service.state.pins.get(`${user.uid}/${uid}`);
  // The spread must come first. The lines after it overwrite what the fields bring, above all the
  // prompt, which only the bot's owner gets back; with the spread below them, it would reach
  // everybody who may see the bot.
  return {
    ...fields,
    prompt: owner?.uid === user.uid ? fields.prompt : undefined,
    uid,
    type: uid === pictureBotUid ? pictureBotUid : "chat",
    access_by_link: access === "access_by_link",
    is_public: access === "every_one",
    deleted: isDeleted(service, bot),
    has_knowledge_base: false,
    has_user_skill: false,
    created_at: releasedAt,
    updated_at: changedAt,
    user_id: owner?.id,
    creator_info: { name: creator, user_id: owner?.id },
    statisticians_info: { chat_count: chats },
    last_message_info:
      lastUse === undefined ? undefined : { bot_uid: uid, last_message_time: new Date(lastUse).toISOString() },
    user_action: {
      action_added: false,
      action_like: false,
      action_pinned: pinnedAt !== undefined,
      action_pinned_time: pinnedAt,
      action_used: lastUse !== undefined,
    },
    bot_config: {
      ...botConfig(localBots.some((local) => local.uid === uid && local.canCompare)),
      ...(uid === pictureBotUid && { ui_options: {} }),
    },
  };
}

export const botCalls: Calls = {
  /** A deleted bot is still described: its chats stay. */
  "POST /custom_bot/get_bot_detail": (call) => envelope(customBots(call, [namedBot(call)])[0]),

  "POST /custom_bot/get_bots_detail": (call) => {
    const user = signedInUser(call);
    const bots = texts(call.body, "bot_uids").flatMap((uid) => findBot(call.service, uid, user) ?? []);
    return envelope({ bots: customBots(call, bots) });
  },

  "POST /custom_bot/list_my_pined_bot": (call) => {
    const { service } = call;
    const user = signedInUser(call);
    // Cuts the user's uid and the slash off the key: for the user u7, u7/genius becomes genius.
    // The slash in the prefix keeps the pins of a user u70 out.
    const pinned = service.state.pins.entries(`${user.uid}/`).map(([key]) => key.slice(user.uid.length + 1));
    const used = conversationsOf(service.state, user).map(({ record }) => record.chat_bot_uid);
    // Only these bots can land in one of the three lists below, so no others are described. The
    // set drops repeats: a bot that is both pinned and used would otherwise come twice.
    const listed = [...new Set(["genius", "trip-planner", ...pinned, ...used])];
    const bots = customBots(
      call,
      listed.flatMap((uid) => findBot(service, uid, user) ?? []),
    ).filter(({ deleted }) => !deleted);
    const lastUse = (bot: (typeof bots)[number]) => bot.last_message_info?.last_message_time ?? "";
    return envelope({
      featured: bots.filter(({ uid }) => uid === "genius" || uid === "trip-planner"),
      pin_bots: bots.filter(({ user_action }) => user_action.action_pinned),
      recent: bots.filter(lastUse).sort((a, b) => lastUse(b).localeCompare(lastUse(a))),
    });
  },

  "POST /custom_bot/list_my_bots": (call) => {
    const [limit, offset] = [integer(call.body, "limit"), integer(call.body, "offset")];
    const bots = ownBots(call.service, signedInUser(call));
    const items = customBots(call, bots.slice(offset, offset + limit)).map((bot) => ({
      ...bot,
      is_published: bot.is_public || bot.access_by_link,
      draft_has_updated: false,
    }));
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
    if (owner?.uid !== signedInUser(call).uid) throw new Refusal(refusalCode.notFound, "This bot isn't yours");
    // The saved bot itself stays in place, so it can still be looked up for the chats that were
    // held with it.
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
    // A made bot may lack a description. Without the default, the text would hold the word
    // undefined, and a search for that word would find the bot.
    const found = publicBots(call).filter(({ fields: { name, description = "" } }) =>
      `${name}\n${description}`.toLowerCase().includes(keyword),
    );
    return envelope({ items: customBots(call, found), total: found.length, has_next: false });
  },

  /** Makes up what the bot's maker hasn't written. */
  "POST /custom_bot/gen_bot_sample": (call) => {
    const {
      name,
      description = "",
      welcome_message: welcome,
      example_list: written,
    } = namedBot(call, "bot_uid").fields;
    const examples = ["What can you do for me?", "Show me an example", "Where do we begin?"];
    // An undefined entry means that the bot already has this part. An empty welcome or an empty
    // list of examples counts as not written.
    return envelope({
      welcome_msg: welcome ? undefined : `Hello, I am ${name}. ${description}`,
      example_list: written?.length ? undefined : examples.map((example) => ({ label: example, content: example })),
    });
  },

  "POST /recognize_image/explore_bots": (call) => {
    const bots = customBots(
      call,
      photoBots.map((bot) => offeredBot(call.service, bot)),
    );
    const looks = photoBots.map(({ offer, icon }) => ({
      display_text: offer,
      icon_url: `${call.service.appOrigin}/assets/icon/${icon}.png`,
    }));
    // Joined by position, which holds because customBots returns one entry for each bot in the
    // given order; filtering just one of the two lists would give bots the wrong looks.
    return envelope({ bots: bots.map((bot, index) => ({ ...bot, ...looks[index] })) });
  },

  "POST /custom_bot/list_compare_bot": (call) => {
    const bots = localBots.filter((bot) => bot.canCompare).map((bot) => offeredBot(call.service, bot));
    return envelope({ items: customBots(call, bots), total: bots.length });
  },
};
