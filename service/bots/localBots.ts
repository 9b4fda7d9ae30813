/*
 * Holds the fixed data for the bots that the service brings along: the groups of the catalogue,
 * the bots that stand in it, and the bots that each user starts out with as their own. A bot's
 * group has to be the uid of a subgroup in botGroups, not of a main group. Since group is a plain
 * string, the compiler doesn't notice a misspelt one. The entries of firstOwnBots are templates:
 * firstBotsOf in madeBots.ts turns them into one set for each user, with the access given here,
 * until the user saves a changed bot in place of one.
 */
import type { Access } from "./Bot";

/** A bot that comes with the service. */
export interface LocalBot {
  /**
   * In firstOwnBots this is just the front part. firstBotsOf appends the owner's uid, so for a
   * user u7 reading-diary becomes reading-diary-u7. Saved changes are stored under that longer
   * uid, so renaming a template cuts them off: madeBotsOf would then list the saved bot and,
   * beside it, a fresh one under the new name.
   */
  readonly uid: string;
  /**
   * For a bot in firstOwnBots the name also goes into its prompt, as in You are “Plant Doctor”,
   * with the description right after it.
   */
  readonly name: string;
  /** The subgroup of the catalogue in which it stands. */
  readonly group: string;
  /**
   * For the templates in firstOwnBots this is the second half of the prompt, so it should read
   * well after the name. They are built anew on each call, so a change here reaches the bots that
   * nobody has saved, while a saved bot keeps its stored fields.
   */
  readonly description: string;
  /** Without one the service has to make up a greeting. */
  readonly welcome?: string;
  /**
   * It can't be left out, but it may be empty, as for Plant Doctor and the photo bots. Code that
   * shows examples can't count on a first one.
   */
  readonly examples: readonly string[];
  /**
   * The entries either set this to true or leave it out; none of them says false. Undefined
   * therefore has to be read like false.
   */
  readonly canCompare?: boolean;
  /**
   * A name to show, not the uid of an account. The templates in firstOwnBots have none, because
   * seenBy takes the creator of a made bot from its owner's name, or an empty text if the owner
   * has no name.
   */
  readonly creator: string;
  /** How many chats people have had with it. */
  readonly chats: number;
}

/** The catalogue's main groups and their subgroups. */
export const botGroups = [
  {
    uid: "assistants",
    name: "Assistants",
    parts: [
      { uid: "deep", name: "For hard questions" },
      { uid: "quick", name: "On the move" },
    ],
  },
  { uid: "writing", name: "Writing", parts: [{ uid: "letters", name: "Letters and drafts" }] },
  {
    uid: "learning",
    name: "Learning",
    parts: [
      { uid: "code", name: "Code" },
      { uid: "languages", name: "Languages" },
      { uid: "school", name: "School" },
    ],
  },
  {
    uid: "daily_life",
    name: "Daily life",
    parts: [
      { uid: "home", name: "At home" },
      { uid: "travel", name: "On the road" },
    ],
  },
] as const;

/** It answers with pictures. */
export const pictureBotUid = "artist";

/** The bots that the local service offers beside the app's own persona. */
export const localBots: readonly LocalBot[] = [
  {
    uid: "genius",
    name: "Genius",
    group: "deep",
    description: "Takes its time for hard questions and shows how it got there.",
    welcome: "Bring me something difficult. I will work through it with you, step by step.",
    examples: ["Show me the steps to plan a data migration", "Explain compound interest with a formula"],
    canCompare: true,
    creator: "Tessor",
    chats: 2_480_000,
  },
  {
    uid: "quick-notes",
    name: "Quick Notes",
    group: "quick",
    description: "Answers in a few lines, for when you are on the move.",
    welcome: "Short question, short answer. What do you need?",
    examples: ["Give me a list for a weekend trip", "Sum up the idea of a budget"],
    canCompare: true,
    creator: "Tessor",
    chats: 91_300,
  },
  {
    uid: "plain-words",
    name: "Plain Words",
    group: "letters",
    description: "Turns stiff drafts into clear, friendly text.",
    welcome: "Paste a draft and tell me who will read it.",
    examples: ["Make this e-mail friendlier", "Write a table of formal and plain phrases"],
    creator: "Nora Lindqvist",
    chats: 12_345,
  },
  {
    uid: "code-companion",
    name: "Code Companion",
    group: "code",
    description: "Reads code with you, explains it and suggests the next small step.",
    welcome: "Show me some code, or tell me what you would like to build.",
    examples: ["Show me code that groups a list", "What does a promise do?"],
    canCompare: true,
    creator: "Tessor",
    chats: 640_000,
  },
  {
    uid: "language-partner",
    name: "Language Partner",
    group: "languages",
    description: "Chats with you in the language you learn and corrects kindly.",
    welcome: "Hello! Which language shall we practise today?",
    examples: ["Practise ordering coffee with me", "Give me a table of greetings"],
    canCompare: true,
    creator: "Yusuf Demir",
    chats: 8_210,
  },
  {
    uid: "kitchen-friend",
    name: "Kitchen Friend",
    group: "home",
    description: "Finds dinner in what your fridge already holds.",
    welcome: "Tell me three things from your fridge and how much time you have.",
    examples: ["Dinner with eggs, spinach and rice", "A shopping list for three days"],
    creator: "Marta Ruiz",
    chats: 345,
  },
  {
    uid: "trip-planner",
    name: "Trip Planner",
    group: "travel",
    description: "Plans days that leave room for a long lunch.",
    welcome: "Where are you going, and what should the trip feel like?",
    examples: ["Search for quiet towns by the sea", "Plan two days in the mountains"],
    canCompare: true,
    creator: "Elif Aydin",
    chats: 57,
  },
  {
    // The app offers this one to people who haven't talked to a bot yet.
    uid: "KRunybCz",
    name: "Idea Garden",
    group: "letters",
    description: "Grows a loose thought into a handful of ideas.",
    welcome: "What would you like ideas for?",
    examples: ["Ideas for a rainy Sunday", "Names for a small bakery"],
    creator: "Tessor",
    chats: 310_000,
  },
  {
    uid: pictureBotUid,
    name: "Artist",
    group: "quick",
    description: "Draws four pictures of what you describe.",
    welcome: "What would you like to see?",
    examples: ["A castle in the fog", "Three boats at sunset"],
    creator: "Tessor",
    chats: 640_000,
  },
  // Photographed questions go to these three.
  {
    uid: "all_subjects",
    name: "Homework Helper",
    group: "school",
    description: "Answers questions of every subject and explains the way there.",
    welcome: "What are you working on?",
    examples: ["Why is the sky blue?", "When did the Middle Ages end?"],
    creator: "Tessor",
    chats: 870_000,
  },
  {
    uid: "math",
    name: "Math Helper",
    group: "school",
    description: "Solves equations step by step.",
    welcome: "Which task shall we solve?",
    examples: ["Solve 2x + 6 = 22", "Show me the formula for compound interest"],
    creator: "Tessor",
    chats: 1_130_000,
  },
  {
    uid: "geometry",
    name: "Geometry Helper",
    group: "school",
    description: "Knows its way around angles, areas and proofs.",
    welcome: "Which figure is it about?",
    examples: ["The area of a circle with radius 3", "Prove that the angles of a triangle make 180°"],
    creator: "Tessor",
    chats: 410_000,
  },
];

/** The bots that every user has made before the first sign-in. */
export const firstOwnBots: readonly (Omit<LocalBot, "creator"> & { readonly access: Access })[] = [
  {
    uid: "reading-diary",
    name: "Reading Diary",
    group: "letters",
    description: "Remembers what you read and asks what you thought of it.",
    welcome: "Which book is on your table right now?",
    examples: ["I finished a novel today", "What should I read next?"],
    chats: 9,
    access: "only_me",
  },
  {
    uid: "family-calendar",
    name: "Family Calendar",
    group: "home",
    description: "Finds an hour in which everybody is free.",
    welcome: "Who is coming, and what are you planning?",
    examples: ["Find an evening for a board game"],
    chats: 23,
    access: "access_by_link",
  },
  {
    uid: "haiku-of-the-day",
    name: "Haiku of the Day",
    group: "letters",
    description: "Three lines about whatever you saw this morning.",
    welcome: "What did you see on your way today?",
    examples: ["Rain on the bus window", "The first warm evening"],
    chats: 1_204,
    access: "every_one",
  },
  {
    uid: "plant-doctor",
    name: "Plant Doctor",
    group: "home",
    description: "Tells you why your plant looks sad, and what helps.",
    examples: [],
    chats: 4,
    access: "only_me",
  },
];
