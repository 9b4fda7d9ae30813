import { BotEditDetail } from "../../data/records/CustomBot";
import { list, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { BotData } from "./BotData";

/** The bot as its owner saved it last, also when nobody else may use it. */
export const getBotEditDetail = serviceCall("POST", "/custom_bot/get_bot_edit_detail", {
  fields: { uid: text },
  reply: BotEditDetail,
  hasLongIds: true,
});

export const genBotPrompt = serviceCall("POST", "/custom_bot/gen_prompt", {
  fields: { introduction: text, name: text },
  reply: record("GeneratedPrompt", {
    description: optional(text),
    exampleList: optional(list(text)),
    prompt: optional(text),
    welcomeMsg: optional(text),
  }),
});

export const genBotAvatar = serviceCall("POST", "/custom_bot/gen_avatar", {
  fields: { description: text, name: text },
  reply: record("GeneratedAvatar", { imageUrl: text }),
  timeout: 60_000,
});

/** Saves the bot for its owner. Fields that are left out are emptied. */
export const saveBot = serviceCall("POST", "/custom_bot/save_bot", {
  fields: { botData: BotData },
  reply: BotEditDetail,
  hasLongIds: true,
});

/** Lets others use the bot as it is now, or no longer. `publishState` says who. */
export const publishBot = serviceCall("POST", "/custom_bot/publish_bot", {
  fields: { botData: BotData, publishState: text },
});
