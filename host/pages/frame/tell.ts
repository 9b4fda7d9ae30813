import type { LeaveMessage, PageMessage } from "../../../src/ui/web/frameMessages";
import { facts } from "./facts";

/** What the page is in: the app's window, or another page's. The page itself doesn't get to see the former. */
export const around = parent;

/** False for a page within another page, which has nothing to say but where it wants to go. */
export const isMain = around === top;

/** The app learns whether somebody has just tapped in the page. */
const toApp: WindowPostMessageOptions & { readonly includeUserActivation: true } = {
  targetOrigin: facts.app,
  includeUserActivation: true,
};

export function tell(message: PageMessage): void {
  if (isMain) around.postMessage(message, toApp);
}

export const tellLeaving = (message: LeaveMessage) => top!.postMessage(message, toApp);
