import type { LeaveMessage, PageMessage } from "../../../src/ui/web/frameMessages";
import { facts } from "./facts";

/** False for a page within another page, which has nothing to say but where it wants to go. */
export const isMain = parent === top;

export function tell(message: PageMessage): void {
  if (isMain) parent.postMessage(message, facts.app);
}

export const tellLeaving = (message: LeaveMessage) => top!.postMessage(message, facts.app);
