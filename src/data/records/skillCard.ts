import { SkillCardType } from "../../foundation/enumerations";
import { type Codec, closedEnum } from "../../foundation/record";
import type { MessageData } from "./MessageContent";

/** What a question can ask for by itself. */
export type SentSkill = Exclude<SkillCardType, "">;

const members = Object.entries(SkillCardType).map(
  ([name, value]) => [`SkillCardType.${name}` as string, value] as const,
);
const value = closedEnum(SkillCardType, SkillCardType.unknown);

/** Questions name a skill in one way, and the service's items also in another. */
export const SkillCardName: Codec<SkillCardType> = {
  read: (json) => new Map(members).get(json as string) ?? value.read(json ?? ""),
  write: (skill) => members.find(([, value]) => value === skill)![0],
};

export function skillOf(question: MessageData): SentSkill | undefined {
  return ("skillCardType" in question && question.skillCardType) || undefined;
}
