import type { LocalService } from "../Call";
import { Refusal, refusalCode } from "../envelope";
import { type Fields, isFields } from "../fields";
import { knowledgeOf } from "../memory/learnFrom";
import type { User } from "../State";
import { findMadeBot, seenBy } from "./madeBots";
import { personaOf } from "./persona";

/** What somebody has made of a bot, as far as its answers show it. */
export interface Character {
  readonly instructions: string;
  readonly canDraw: boolean;
  /** What it knows about the user, as a list. */
  readonly known?: string;
}

/** Nothing for the bots that come with the service. */
export function characterOf(service: LocalService, user: User, botUid: string): Character | undefined {
  if (botUid === "tessor") {
    const { prompt, skills } = personaOf(service, user);
    const { known, wish } = knowledgeOf(service, user);
    return { instructions: prompt || wish, canDraw: canDraw(skills), known };
  }
  const made = findMadeBot(service, botUid);
  if (!made) return undefined;
  const fields = seenBy(service, user, made)?.fields;
  if (!fields) throw new Refusal(refusalCode.notFound, "This bot can't be used any more: its maker keeps it now.");
  const skills = fields.tool_data?.sys_skill_list;
  return { instructions: fields.prompt ?? "", canDraw: canDraw(Array.isArray(skills) ? skills.filter(isFields) : []) };
}

function canDraw(skills: readonly Fields[]): boolean {
  return skills.some(({ uid, enable }) => uid === "draw_image" && enable === true);
}
