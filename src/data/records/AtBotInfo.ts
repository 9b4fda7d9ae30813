import { optional, type RecordOf, record, text } from "../../foundation/record";

/** The bot that a message addresses or that answers it. */
export const AtBotInfo = record(
  "AtBotInfo",
  {
    uid: text,
    name: optional(text),
    logoUrl: optional(text),
    useMode: optional(text),
    usageModule: optional(text),
  },
  { emptyFields: "null" },
);
export type AtBotInfo = RecordOf<typeof AtBotInfo>;
