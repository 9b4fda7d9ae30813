import { openEnum, type RecordOf, record, text } from "../../foundation/record";

export const KnowledgeSourceKey = {
  academic: "academic",
  developer: "developer",
  myMemo: "my_memo",
  news: "news",
  web: "web",
} as const;

/** Where a chat can look for knowledge. Its key tells it from the others. */
export const KnowledgeSource = record("KnowledgeSource", {
  description: text,
  iconUrl: text,
  key: openEnum(KnowledgeSourceKey),
  name: text,
  selectIconUrl: text,
  /** The skill that serves it. */
  skillUid: text,
});
export type KnowledgeSource = RecordOf<typeof KnowledgeSource>;
