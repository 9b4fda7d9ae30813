import { BotExample } from "../../data/records/botParts";
import { list, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";

/** Has the service make up a greeting and conversation starters for a bot that lacks them. */
export const genBotSample = serviceCall("POST", "/custom_bot/gen_bot_sample", {
  fields: { botUid: text },
  reply: record("BotSample", { exampleList: optional(list(BotExample)), welcomeMsg: optional(text) }),
});
