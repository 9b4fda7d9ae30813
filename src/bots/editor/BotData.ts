import { BotExample, BotToolData } from "../../data/records/botParts";
import { flag, list, longId, optional, type RecordOf, record, text } from "../../foundation/record";

/** Who may use a bot. */
export const PublishStateEnum = {
  onlyMe: "only_me",
  accessByLink: "access_by_link",
  everyOne: "every_one",
} as const;
export type PublishStateEnum = (typeof PublishStateEnum)[keyof typeof PublishStateEnum];

/** A bot as the editor sends it. A `ChatBot` or a `BotEditDetail` fits without any change. */
export const BotData = record("BotData", {
  accessByLink: optional(flag),
  classification: optional(text),
  copyFromUid: optional(text),
  deleted: optional(flag),
  description: optional(text),
  enableExample: optional(flag),
  exampleList: optional(list(BotExample)),
  isPublic: optional(flag),
  logoUrl: optional(text),
  name: text,
  prompt: optional(text),
  toolData: optional(BotToolData),
  type: optional(text),
  /** Absent for a bot that was never saved. */
  uid: optional(text),
  userId: optional(longId),
  voice: optional(text),
  voiceName: optional(text),
  welcomeMessage: optional(text),
});
export type BotData = RecordOf<typeof BotData>;

export function publishStateOf({ isPublic, accessByLink }: Pick<BotData, "isPublic" | "accessByLink">) {
  if (isPublic) return PublishStateEnum.everyOne;
  return accessByLink ? PublishStateEnum.accessByLink : PublishStateEnum.onlyMe;
}
