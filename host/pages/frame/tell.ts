import type { LeaveMessage, PageMessage } from "../../../src/ui/web/frameMessages";
import { facts } from "./facts";

/** What the page is in: the app's window, or another page's. The page itself doesn't get to see the former. */
export const around = parent;

/** False for a page within another page, which has nothing to say but where it wants to go. */
export const isMain = around === top;

export function tell(message: PageMessage): void {
  if (isMain) around.postMessage(message, facts.app);
}

export const tellLeaving = (message: LeaveMessage) => top!.postMessage(message, facts.app);
