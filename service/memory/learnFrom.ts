/*
 * Turns what a user writes into suggestions for their memory, and gathers what is known of them
 * for the assistant. learnFrom matches a question against the patterns, compares the find with the
 * stored items and leaves a suggestion with UserMemory; it changes no item itself. knowledgeOf
 * reads the same store. Both ask the user's persona which skills are on.
 */
import { personaOf } from "../bots/persona";
import type { LocalService } from "../Call";
import type { User } from "../State";
import { UserMemory } from "./UserMemory";

const toRemember = /\bremember (?:that )?([^.!?\n]{3,80})/i;
const aboutOneself =
  /\b(?:i(?:'m| am| like| love| live| work| have| prefer| hate| speak)|my \w+ is|call me)\b[^.!?\n]{2,80}/i;
const toForget = /\bforget (?:that |about |my )?([^.!?\n]{3,80})/i;

function isOn({ skills }: ReturnType<typeof personaOf>, uid: string): boolean {
  return skills.some((skill) => skill.uid === uid && skill.enable === true);
}

/** Suggests what to keep of a question, or to forget. Returns whether there was something. */
export function learnFrom(service: LocalService, user: User, question: string): boolean {
  if (!isOn(personaOf(service, user), "memory")) return false;
  const memory = new UserMemory(service.state, user);
  const { items } = memory.all;
  const forgotten = toForget.exec(question)?.[1]?.toLowerCase();
  const told = forgotten ? undefined : (toRemember.exec(question)?.[1] ?? aboutOneself.exec(question)?.[0])?.trim();
  if (forgotten) {
    // Short words would match nearly any item. "i am in bergen" leaves "bergen", which finds
    // "Lives in Bergen".
    const words = forgotten.split(/\W+/).filter((word) => word.length > 3);
    const item = items.find(({ content }) => words.some((word) => content.toLowerCase().includes(word)));
    if (item) memory.suggest({ action: "delete", item_id: item.id, old_content: item.content });
    return item !== undefined;
  }
  if (!told) return false;
  // A person that says anew where they live has moved.
  const opening = (content: string) => content.toLowerCase().split(/\s+/).slice(0, 2).join(" ");
  const former = items.find(({ content }) => opening(content) === opening(told));
  memory.suggest(
    former
      ? { action: "update", item_id: former.id, old_content: former.content, new_content: told }
      : { action: "add", new_content: told },
  );
  return true;
}

/** What the assistant can say about the user, and how they like its answers. */
export function knowledgeOf(service: LocalService, user: User): { readonly known: string; readonly wish: string } {
  const { items, instruction = "", response = "" } = new UserMemory(service.state, user).all;
  const usesTexts = isOn(personaOf(service, user), "use_custom_memory");
  // The two texts count only with their own skill on, while the items are told in either case.
  // Empty texts would leave bare dashes.
  const texts = usesTexts ? [instruction, response].filter(Boolean) : [];
  const known = [...texts, ...items.map(({ content }) => content)].map((line) => `- ${line}`).join("\n");
  return { known, wish: usesTexts ? response : "" };
}
