import type { PlainMessageKey } from "../../../l10n/texts";

/** Last words between the user and the AI. A new film has the first ones. */
export const endingPresets: readonly (readonly [you: PlainMessageKey, answer: PlainMessageKey])[] = [
  ["endingLikeStory", "endingDream"],
  ["endingStoryteller", "endingStopStories"],
  ["endingHumorous", "endingStopTelling"],
  ["endingContinue", "endingDontWant"],
  ["endingEvenMore", "endingNothingLeft"],
];
