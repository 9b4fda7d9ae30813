import { anyOf, until } from "../../foundation/until";
import { overlays } from "../../ui/overlay/showOverlay";
import { pages } from "../../ui/pages/pages";
import type { HomePageViewModel } from "../home/HomePageViewModel";

/** Whether a sheet or a question would interrupt nobody: the user sees the home page and has begun nothing there. */
export function isFree({ chat }: HomePageViewModel): boolean {
  const { text, mentionedBot, attachments, isWriting, isAttaching } = chat.input;
  const isIdle = !text && !mentionedBot && attachments.tasks.length === 0 && !isWriting && !isAttaching;
  return isIdle && chat.canSend && pages.top?.path === "/home" && !pages.isOpening && overlays.modal.length === 0;
}

/** Resolves when `isFree` returns true, or when the home page is gone. */
export function untilFree(home: HomePageViewModel): Promise<void> {
  return until(anyOf(pages, overlays, home.chat, home.chat.input), () => isFree(home), home.lifetime);
}
