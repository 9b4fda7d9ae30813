/*
 * Fetches the details of several bots in one call. A bot that can't be read drops out of the list,
 * and the others stay.
 */
import { list, optional, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { CustomBot } from "../records/CustomBot";
import { listById } from "../records/listById";

export const getBotsDetail = serviceCall("POST", "/custom_bot/get_bots_detail", {
  fields: { botUids: list(text) },
  reply: record("BotsDetail", { bots: optional(listById("uid", CustomBot)) }),
  inBackground: true,
});
