import { anyJson, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";

/** What a note was made from. */
export const NoteDescriptionCoType = {
  common: "common",
  searchEnhance: "searchEnhance",
  quickAction: "quickAction",
  readingSummary: "readingSummary",
  pdfReading: "pdfReading",
  videoSummary: "videoSummary",
  imageSummary: "imageSummary",
  mark: "mark",
  chat: "chat",
  twitter: "twitter",
  translate: "translate",
} as const;

/** What the list of notes shows of one. */
export const NoteDescriptionCo = record("NoteDescriptionCo", {
  type: openEnum(NoteDescriptionCoType),
  title: text,
  summary: text,
  bannerImgUrl: optional(text),
  /** Where the note came from. */
  meta: optional(anyJson),
});
export type NoteDescriptionCo = RecordOf<typeof NoteDescriptionCo>;
