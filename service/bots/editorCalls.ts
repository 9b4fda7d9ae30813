/*
 * Lets a signed-in user make bots, change and publish them, and get a suggested prompt and picture
 * for one. Each bot is stored whole with two versions: saving replaces the draft, and publishing
 * copies the draft over the version that others get. Calls on an existing bot go through ownBot
 * first, so a change by anybody but its maker is refused before the table is written. The
 * suggestion calls store nothing.
 */
import { randomUUID } from "node:crypto";
import type { Call, Calls, LocalService } from "../Call";
import { sendDrawing } from "../drawings/sendDrawing";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { type Fields, flag, object, objects, optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { type Access, type BotFields, botConfig } from "./Bot";
import { drawFace } from "./drawFace";
import { findMadeBot, type MadeBot, savedBots } from "./madeBots";

/**
 * A uid that is unknown, deleted or owned by another user gets the same notFound refusal, so the
 * reply doesn't tell these cases apart. Deletion is looked up separately, because it is marked in
 * a table of its own and findMadeBot still returns the bot.
 */
function ownBot(call: Call, uid: string): MadeBot {
  const bot = findMadeBot(call.service, uid);
  const isDeleted = call.service.state.table<true>("deletedBots").get(uid) === true;
  if (!bot || isDeleted || bot.ownerUid !== signedInUser(call).uid) {
    throw new Refusal(refusalCode.notFound, "This bot isn't yours");
  }
  return bot;
}

/** What a maker sends. All that they leave out is gone. */
function writtenFields(data: Fields): BotFields {
  // Null counts as left out, like undefined, so the reader isn't run on it. False and an empty
  // list do reach the reader.
  const given = <T>(name: string, read: (fields: Fields, name: string) => T) =>
    data[name] === undefined || data[name] === null ? undefined : read(data, name);
  const name = text(data, "name").trim();
  if (!name) throw new Refusal(refusalCode.badRequest, "A bot needs a name");
  const logo = optionalText(data, "logo_url");
  if (logo && !/^https?:\/\//.test(logo)) throw new Refusal(refusalCode.badRequest, "The picture has no web address");
  return {
    name,
    prompt: optionalText(data, "prompt"),
    description: optionalText(data, "description"),
    welcome_message: optionalText(data, "welcome_message"),
    enable_example: given("enable_example", flag),
    example_list: given("example_list", objects),
    logo_url: logo,
    tool_data: given("tool_data", object),
    voice: optionalText(data, "voice"),
    voice_name: optionalText(data, "voice_name"),
  };
}

/**
 * The draft's fields are spread first, so the service's own values win over fields of the same
 * name. draft_has_updated compares times only: a first save and a publish leave both versions the
 * same, so it is false, and a later save gives the draft a new time.
 */
function editDetail(service: LocalService, { uid, ownerUid, draft, published, access }: MadeBot) {
  return {
    ...draft.fields,
    uid,
    type: "chat",
    user_id: service.state.users.get(ownerUid)?.id,
    access_by_link: access === "access_by_link",
    is_public: access === "every_one",
    is_published: access !== "only_me",
    draft_has_updated: draft.at !== published.at,
    updated_at: draft.at,
    bot_config: botConfig(),
  };
}

const accesses: readonly Access[] = ["only_me", "access_by_link", "every_one"];

/** How people make bots and change them. */
export const botEditorCalls: Calls = {
  "POST /custom_bot/get_bot_edit_detail": (call) =>
    envelope(editDetail(call.service, ownBot(call, text(call.body, "uid")))),

  /** Keeps the bot for its maker. Others have it as it was published last. */
  "POST /custom_bot/save_bot": (call) => {
    const { service, body } = call;
    const user = signedInUser(call);
    const data = object(body, "bot_data");
    const draft = { fields: writtenFields(data), at: new Date().toISOString() };
    const uid = optionalText(data, "uid") || `bot-${randomUUID()}`;
    const first = { uid, ownerUid: user.uid, published: draft, access: "only_me", group: "deep", chats: 0 } as const;
    // A sent uid has to name a bot of this user, so clients can't choose the uid of a new one. For
    // a known bot only the draft changes; access and the published version stay. A bot from
    // firstOwnBots enters the table here, and from then on findMadeBot takes the stored one.
    const known = data.uid ? ownBot(call, uid) : first;
    return envelope(editDetail(service, savedBots(service).set(uid, { ...known, draft })));
  },

  /** From now on others have the bot as it is now, or not at all. */
  "POST /custom_bot/publish_bot": (call) => {
    const bot = ownBot(call, text(object(call.body, "bot_data"), "uid"));
    const access = accesses.find((access) => access === call.body.publish_state);
    if (!access) throw new Refusal(refusalCode.badRequest, "Who may use the bot?");
    // Even with only_me the draft becomes the published version, and the two times are equal
    // again.
    savedBots(call.service).set(bot.uid, { ...bot, access, published: bot.draft });
    return ok;
  },

  "POST /custom_bot/gen_prompt": (call) => {
    signedInUser(call);
    const name = text(call.body, "name");
    const introduction = text(call.body, "introduction");
    const purpose = introduction || `Helps with everything that has to do with “${name}”.`;
    return envelope({
      prompt: `You are “${name}”. ${introduction || "You help with everything that your name promises."}\n\nAsk before you guess, keep your answers short, and end with one next step.`,
      description: purpose,
      welcome_msg: `Hello, I am ${name}. What shall we begin with?`,
      example_list: [`What can ${name} do?`, "Show me an example", "Where do we begin?"],
    });
  },

  "POST /custom_bot/gen_avatar": (call) => {
    signedInUser(call);
    const words = `${text(call.body, "name")} ${text(call.body, "description")}`.trim();
    const address = `${call.service.appOrigin}/api/bot_faces/${encodeURIComponent(words.slice(0, 60))}`;
    return envelope({ image_url: `${address}/${randomUUID()}.svg` });
  },

  "GET /bot_faces/*": ({ path, response }) => sendDrawing(response, drawFace(path)),
};
