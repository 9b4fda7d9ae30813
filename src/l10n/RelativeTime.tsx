import { relativeTimeText } from "./relativeTime";
import { usePresent } from "./usePresent";

/** How long ago something was, also when it has stood on the screen for hours. */
export function RelativeTime({ timeMs }: { timeMs: number }) {
  return usePresent(() => relativeTimeText(timeMs));
}
