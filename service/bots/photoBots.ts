import { type Answer, streamed } from "../Answer";
import { lookingSteps } from "../answers/steps";
import type { LocalService } from "../Call";
import { type Fields, text } from "../fields";
import { photoAt } from "../images/photoAt";
import { startThread } from "../startThread";
import type { LocalBot } from "./localBots";

/** A bot that knows about what a photo shows. The catalogue doesn't have it. */
export interface PhotoBot extends LocalBot {
  /** What it offers to do. */
  readonly offer: string;
  /** The name of its icon. */
  readonly icon: string;
  /** What it sees in everything. */
  readonly sees: string;
}

const common = { group: "home", creator: "Tessor", examples: [] };

export const photoBots: readonly PhotoBot[] = [
  {
    ...common,
    uid: "plant-friend",
    name: "Plant Friend",
    description: "Knows plants by their leaves.",
    welcome: "Show me a plant, and ask me anything about it.",
    offer: "Which plant is this?",
    icon: "plant",
    sees: "a plant",
    chats: 51_200,
  },
  {
    ...common,
    uid: "dish-reader",
    name: "Dish Reader",
    description: "Tells what is on the plate, and how it is made.",
    welcome: "Show me a dish, and ask me how it is made.",
    offer: "What is on my plate?",
    icon: "dish",
    sees: "a dish",
    chats: 38_700,
  },
  {
    ...common,
    uid: "thing-finder",
    name: "Thing Finder",
    description: "Names things that you have no word for.",
    welcome: "Show me a thing, and ask me what it is for.",
    offer: "What is this thing called?",
    icon: "thing",
    sees: "a thing",
    chats: 12_900,
  },
];

export const readColours = startThread<typeof import("./colours.thread").default>(
  new URL("colours.thread.ts", import.meta.url),
);

/** What a bot for photos says about the last one it got. Undefined for other bots, and for files of other kinds. */
export async function answerAboutPhoto(
  service: LocalService,
  botUid: string,
  files: readonly Fields[],
  words: string,
): Promise<Answer | undefined> {
  const bot = photoBots.find(({ uid }) => uid === botUid);
  const photo = files.at(-1);
  if (!bot || !photo) return undefined;
  const colours = await photoAt(service, text(photo, "file_url")).then(readColours, () => []);
  if (colours.length === 0) return undefined;
  const question = words.trim() && `\n\nYou asked: “${words.trim()}”. The local service knows colours, and no more.`;
  const answer = `I see ${bot.sees}. It is mostly **${colours[0]}**, with some **${colours[1] ?? "shade"}**.${question}`;
  return { parts: [...lookingSteps(1), ...streamed(answer), { text: "", finished: true }] };
}
