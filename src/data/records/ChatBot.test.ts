/*
 * Checks how the forms of a bot are read, written and turned into each other. The samples build on
 * one another: the stored bot has the least that ChatBot accepts, and the sent one adds what the
 * service's forms require. The conversions are then judged by which fields they drop, fill in or
 * keep.
 */
import { expect, test } from "vitest";
import { ChatBot, chatBotAcceptsFiles, chatBotFromMyBotItem, copyChatBot, customBotFromChatBot } from "./ChatBot";
import { CustomBot, MyBotItem } from "./CustomBot";

const config = {
  home_view_options: { welcome_msg_stream_time: 2 },
  model_options: { usage_module: "m" },
  ui_options: {},
};
const stored = { uid: "b", name: "Bot", bot_config: config };
const action = { action_added: true, action_like: false, action_pinned: true, action_used: false };
const sent = {
  ...{
    ...stored,
    type: "chat",
    has_knowledge_base: true,
    has_user_skill: false,
    user_action: action,
    creator_info: {},
  },
  ...{ created_at: "2024-01-02T03:04:05.000Z", updated_at: "2024-01-02T03:04:05.000Z", voice_name: "Ann" },
};

test("a stored bot needs less than one of the service, and keeps what it doesn't know", () => {
  // Neither the model nor the skill is a known one, yet both must come out of reading and writing
  // unchanged.
  const toolData = { use_model: "model-of-tomorrow", sys_skill_list: [{ uid: "skill_of_tomorrow" }] };
  expect(ChatBot.write(ChatBot.read({ ...stored, tool_data: toolData }))).toEqual({
    ...stored,
    tool_data: toolData,
    has_knowledge_base: false,
  });
  // The stored bot has no dates, which ChatBot allows and CustomBot doesn't. The error names the
  // field as the code spells it, not as the JSON does.
  expect(() => CustomBot.read(stored)).toThrow("CustomBot.createdAt");
  expect(() => ChatBot.read({ ...stored, bot_config: { ...config, home_view_options: {} } })).toThrow(
    "welcomeMsgStreamTime",
  );
  expect(() => ChatBot.read({ ...stored, tool_data: { sys_skill_list: [{}] } })).toThrow("uid");
});

test("each form of a bot passes on what the others rely on", () => {
  const own = chatBotFromMyBotItem(MyBotItem.read({ ...sent, is_published: true, draft_has_updated: true }));
  expect(own).toMatchObject({ uid: "b", isPublished: true });
  for (const field of ["userAction", "creatorInfo", "voiceName", "draftHasUpdated"])
    expect(own).not.toHaveProperty(field);

  // The type annotation is a check too: it compiles as long as a CustomBot can be used as a
  // ChatBot without conversion.
  const pinned: ChatBot = CustomBot.read(sent);
  // The sent bot was pinned, but the request form resets all user actions.
  expect(customBotFromChatBot(pinned).userAction.actionPinned).toBe(false);
  // Missing dates become 0 and a missing type becomes an empty text, and both must survive being
  // written and read again.
  expect(CustomBot.read(CustomBot.write(customBotFromChatBot(ChatBot.read(stored))))).toMatchObject({
    createdAt: 0,
    type: "",
  });
  // An undefined change counts as no change, so the old prompt stays.
  const copy = copyChatBot({ ...pinned, prompt: "old" }, { welcomeMessage: "Hi", prompt: undefined });
  expect(copy).toMatchObject({ welcomeMessage: "Hi", prompt: "old" });
  expect(copy).not.toHaveProperty("voiceName");
});

test.each([
  [{ allowChatFile: false, allowChatPdf: true }, true],
  [{ allowChatFile: true }, true],
  [{}, false],
])("with %j a bot accepts files: %s", (uiOptions, accepts) => {
  const bot = ChatBot.read(stored);
  expect(chatBotAcceptsFiles({ ...bot, botConfig: { ...bot.botConfig, uiOptions } })).toBe(accepts);
});
