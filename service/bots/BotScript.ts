import type { LocalBot } from "./localBots";

/** How many further bots stand in the first group of the catalogue, and among each user's own. */
export class BotScript {
  offered = 0;
  own = 0;
}

/** Further bots for tests: the uid says which one it is. */
export function furtherBots(kind: "offered" | "own", count: number): Omit<LocalBot, "creator">[] {
  return Array.from({ length: count }, (_, index) => ({
    uid: `${kind}-${index + 1}`,
    name: `${kind === "own" ? "Own" : "Helper"} ${index + 1}`,
    group: "deep",
    description: `Number ${index + 1} of ${count}.`,
    welcome: `I am number ${index + 1}.`,
    examples: ["What can you do?"],
    chats: index,
  }));
}
