import type { Call, Calls } from "./Call";
import { envelope, ok, Refusal, refusalCode } from "./envelope";
import { flag, text, texts } from "./fields";
import { botGroups, type LocalBot, localBots } from "./localBots";
import { pictureAddress } from "./pictures";
import { signedInUser } from "./sessions";
import { conversationsOf } from "./UserConversation";

const releasedAt = "2025-01-15T09:00:00.000Z";

export function findBot(uid: string): LocalBot | undefined {
  return localBots.find((bot) => bot.uid === uid);
}

/** The names and pictures under which a conversation's bot is listed. */
export function botLabel(appOrigin: string, uid: string) {
  const name = findBot(uid)?.name ?? "Tessor";
  return { chat_bot_uid: uid, chat_bot_name: name, chat_bot_logo_url: pictureAddress(appOrigin, name) };
}

function customBot(call: Call, bot: LocalBot) {
  const { state, appOrigin } = call.service;
  const user = signedInUser(call);
  const pinnedAt = state.pins.get(`${user.uid}/${bot.uid}`);
  const lastUse = conversationsOf(state, user).find(({ record }) => record.chat_bot_uid === bot.uid);
  const lastMessageTime = lastUse && new Date(lastUse.record.lastItemAt).toISOString();
  return {
    uid: bot.uid,
    name: bot.name,
    type: "chat",
    description: bot.description,
    logo_url: pictureAddress(appOrigin, bot.name),
    welcome_message: bot.welcome,
    enable_example: true,
    example_list: bot.examples.map((example) => ({ label: example, content: example })),
    is_public: true,
    has_knowledge_base: false,
    has_user_skill: false,
    created_at: releasedAt,
    updated_at: releasedAt,
    creator_info: { name: "Tessor" },
    last_message_info: lastMessageTime ? { bot_uid: bot.uid, last_message_time: lastMessageTime } : undefined,
    user_action: {
      action_added: false,
      action_like: false,
      action_pinned: pinnedAt !== undefined,
      action_pinned_time: pinnedAt,
      action_used: lastMessageTime !== undefined,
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
  "POST /custom_bot/get_bot_detail": (call) => {
    const bot = findBot(text(call.body, "uid"));
    if (!bot) throw new Refusal(refusalCode.notFound, "This bot doesn't exist");
    return envelope(customBot(call, bot));
  },

  "POST /custom_bot/get_bots_detail": (call) => {
    const bots = texts(call.body, "bot_uids").flatMap((uid) => findBot(uid) ?? []);
    return envelope({ bots: bots.map((bot) => customBot(call, bot)) });
  },

  "POST /custom_bot/list_my_pined_bot": (call) => {
    const bots = localBots.map((bot) => customBot(call, bot));
    const lastUse = (bot: (typeof bots)[number]) => bot.last_message_info?.last_message_time ?? "";
    return envelope({
      featured: bots.filter(({ uid }) => uid === "genius" || uid === "trip-planner"),
      pin_bots: bots.filter(({ user_action }) => user_action.action_pinned),
      recent: bots.filter(lastUse).sort((a, b) => lastUse(b).localeCompare(lastUse(a))),
    });
  },

  "POST /custom_bot/pin_bot": (call) => {
    const { pins } = call.service.state;
    const key = `${signedInUser(call).uid}/${text(call.body, "uid")}`;
    if (flag(call.body, "pin")) pins.set(key, new Date().toISOString());
    else pins.delete(key);
    return ok;
  },

  "POST /custom_bot/explore_chat_bots": (call) =>
    envelope({
      groups: botGroups,
      bot_group_relation: botGroups.map((group) => ({
        group,
        parent_group: group,
        bot_list: localBots.filter((bot) => bot.group === group.uid).map((bot) => customBot(call, bot)),
      })),
    }),

  "POST /custom_bot/list_compare_bot": (call) => {
    const bots = localBots.filter((bot) => bot.canCompare);
    return envelope({ items: bots.map((bot) => customBot(call, bot)), total: bots.length });
  },

  /** The built-in persona's skills. */
  "POST /user_client_config/get_tessor_config": (call) => {
    signedInUser(call);
    const skills = ["web_access", "url_reading", "memory", "use_custom_memory"];
    return envelope({
      tessor_sys_skill_list: skills.map((uid) => ({ uid, enable: true, allow_user_modify: true })),
      tessor_user_skill_list: [],
      tessor_knowledge_list: [],
    });
  },
};
