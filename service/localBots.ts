/**
 * Holds the fixed catalogue of bots and the groups they are sorted into, as plain data without any
 * logic. A bot names its group by uid, and the group list gives that uid a name to show. The texts
 * are complete as they stand: a description, a welcome and example questions for each bot.
 */
export interface LocalBot {
  /**
   * Must differ from the others in the list; the compiler doesn't check this.
   */
  readonly uid: string;
  readonly name: string;
  /**
   * These names repeat the uids of botGroups. The type isn't derived from that list, so a new
   * group has to be added in both places.
   */
  readonly group: "assistants" | "writing" | "learning" | "daily_life";
  readonly description: string;
  readonly welcome: string;
  readonly examples: readonly string[];
  /**
   * Left out, rather than false, where it doesn't apply, so test whether it is true instead of
   * comparing it with false.
   */
  readonly canCompare?: boolean;
}

/**
 * The const assertion keeps each uid as an exact literal and makes the list readonly. Renaming a
 * uid here without changing the bots would leave them pointing at a group that isn't in the list.
 */
export const botGroups = [
  { uid: "assistants", name: "Assistants" },
  { uid: "writing", name: "Writing" },
  { uid: "learning", name: "Learning" },
  { uid: "daily_life", name: "Daily life" },
] as const;

/** The bots that the local service offers beside the app's own persona. */
export const localBots: readonly LocalBot[] = [
  {
    uid: "genius",
    name: "Genius",
    group: "assistants",
    description: "Takes its time for hard questions and shows how it got there.",
    welcome: "Bring me something difficult. I will work through it with you, step by step.",
    examples: ["Show me the steps to plan a data migration", "Explain compound interest with a formula"],
    canCompare: true,
  },
  {
    uid: "quick-notes",
    name: "Quick Notes",
    group: "assistants",
    description: "Answers in a few lines, for when you are on the move.",
    welcome: "Short question, short answer. What do you need?",
    examples: ["Give me a list for a weekend trip", "Sum up the idea of a budget"],
    canCompare: true,
  },
  {
    uid: "plain-words",
    name: "Plain Words",
    group: "writing",
    description: "Turns stiff drafts into clear, friendly text.",
    welcome: "Paste a draft and tell me who will read it.",
    examples: ["Make this e-mail friendlier", "Write a table of formal and plain phrases"],
  },
  {
    uid: "code-companion",
    name: "Code Companion",
    group: "learning",
    description: "Reads code with you, explains it and suggests the next small step.",
    welcome: "Show me some code, or tell me what you would like to build.",
    examples: ["Show me code that groups a list", "What does a promise do?"],
    canCompare: true,
  },
  {
    uid: "language-partner",
    name: "Language Partner",
    group: "learning",
    description: "Chats with you in the language you learn and corrects kindly.",
    welcome: "Hello! Which language shall we practise today?",
    examples: ["Practise ordering coffee with me", "Give me a table of greetings"],
  },
  {
    uid: "kitchen-friend",
    name: "Kitchen Friend",
    group: "daily_life",
    description: "Finds dinner in what your fridge already holds.",
    welcome: "Tell me three things from your fridge and how much time you have.",
    examples: ["Dinner with eggs, spinach and rice", "A shopping list for three days"],
  },
  {
    uid: "trip-planner",
    name: "Trip Planner",
    group: "daily_life",
    description: "Plans days that leave room for a long lunch.",
    welcome: "Where are you going, and what should the trip feel like?",
    examples: ["Search for quiet towns by the sea", "Plan two days in the mountains"],
  },
];
