import type { PlainMessageKey } from "../../../l10n/texts";

/** Ready endings for a film: the user's line and the AI's answer. A new film has the first one. */
export const endingPresets: readonly (readonly [you: PlainMessageKey, answer: PlainMessageKey])[] = [
  ["endingLikeStory", "endingDream"],
  ["endingStoryteller", "endingStopStories"],
  ["endingHumorous", "endingStopTelling"],
  ["endingContinue", "endingDontWant"],
  ["endingPictures", "endingMasterpiece"],
];
