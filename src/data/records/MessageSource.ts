import { ChatSourceType } from "../../foundation/enumerations";
import { closedEnum, type RecordOf, record, text } from "../../foundation/record";

/** A source that a reply cites. For web pages and articles its text is a markdown link line. */
export const MessageSource = record("MessageSource", {
  key: text,
  sourceType: closedEnum(ChatSourceType, ChatSourceType.unknown),
  data: record("MessageSourceData", { text }),
});
export type MessageSource = RecordOf<typeof MessageSource>;
