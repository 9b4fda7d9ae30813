import { anyJson, optional, type RecordOf, record, text } from "../../foundation/record";

/** What the list of notes shows of one. */
export const NoteDescriptionCo = record("NoteDescriptionCo", {
  type: text,
  title: text,
  summary: text,
  bannerImgUrl: optional(text),
  /** Where the note came from. */
  meta: optional(anyJson),
});
export type NoteDescriptionCo = RecordOf<typeof NoteDescriptionCo>;
