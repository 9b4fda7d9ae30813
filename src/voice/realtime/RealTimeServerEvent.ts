import { list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";

/** Who speaks. */
export const Role = { user: "user", assistant: "assistant", system: "system", unknown: "" } as const;

export const ContentType = {
  text: "text",
  audio: "audio",
  inputText: "input_text",
  inputAudio: "input_audio",
} as const;

const RealtimeConversationItem = record("RealtimeConversationItem", {
  id: optional(text),
  role: optional(openEnum(Role)),
  content: optional(
    list(
      record("RealtimeContentPart", {
        type: optional(openEnum(ContentType)),
        text: optional(text),
        transcript: optional(text),
      }),
    ),
  ),
});
export type RealtimeConversationItem = RecordOf<typeof RealtimeConversationItem>;

/** An event that the service sends in a live talk. Each type has some of the fields. */
export const RealtimeServerEvent = record("RealtimeServerEvent", {
  type: text,
  itemId: optional(text),
  /** Sound in Base64 or a piece of text, depending on the type. */
  delta: optional(text),
  transcript: optional(text),
  item: optional(RealtimeConversationItem),
});
export type RealtimeServerEvent = RecordOf<typeof RealtimeServerEvent>;

/** The words with which an item begins, if it has any already. */
export function firstWordsOf({ content = [] }: RealtimeConversationItem): string {
  const [first] = content;
  return (first?.type?.endsWith("audio") ? first.transcript : first?.text) ?? "";
}
