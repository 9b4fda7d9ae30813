import type { Article } from "./daily";

/** What the chat's searches find, by path. It holds for any subject, since nobody knows what will be asked. */
export const guides: Readonly<Record<string, Article>> = {
  "/beginners": {
    title: "A practical guide for beginners",
    lead: "Where to start, what to skip, and which mistakes nearly everybody makes once.",
    paragraphs: [
      "Start with something small, and keep it up for a few weeks. A quarter of an hour a day is enough. Whoever begins with a whole weekend has often had enough of it on Monday.",
      "Buy nothing at first. Borrow what you need, or do without. After a month you know what you miss, and that is the list for the shop.",
      "The mistake that nearly everybody makes once is to compare. Others have been at it for years. Look at what you did last week instead.",
    ],
  },
  "/ten-years": {
    title: "What ten years of trying taught us",
    lead: "Small steps that were kept up did better than large ones that were not.",
    paragraphs: [
      "Forty readers wrote down for ten years what they had taken up and what became of it. Of the ambitious plans, few lasted a season.",
      "Those who began with small steps were still at it years later. They had no more time than the others. They had chosen something that also fitted into a bad day.",
    ],
  },
  "/questions": {
    title: "Questions and answers",
    lead: "Short answers to the questions that come up again and again.",
    paragraphs: [
      "Do I need good tools? One, from the start. A poor one spoils the fun, and a drawer full of them helps nobody.",
      "When do I know whether it's for me? After a month. Decide then, and not on the second day.",
      "What if I miss a week? Go on where you were. Nobody begins anew because of a week.",
    ],
  },
};
