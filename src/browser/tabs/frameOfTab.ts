import type { TabEntity } from "../../data/tables/coreTables";
import { deepEquals } from "../../foundation/deepEquals";
import { services } from "../../foundation/services";
import type { FrameEntry } from "../../ui/web/FrameHistory";
import { keptFrames } from "../../ui/web/keptFrames";
import { WebFrame } from "../../ui/web/WebFrame";
import { frameKeyOf } from "./BrowserTabManager";
import { framePagesOf } from "./tabPages";

/** The frame that shows a tab. While it lives the tab keeps the pages that it goes through, also when nobody looks. */
export function frameOfTab(tab: TabEntity, index: number): WebFrame {
  const { browserTabs } = services;
  return keptFrames.of(frameKeyOf(tab), () => {
    const frame = new WebFrame(framePagesOf(tab), Math.min(index, tab.pages.length - 1));
    keepPages(frame, (pages, current) => browserTabs.updatePagesFromHistory(tab, pages, current));
    forgetTemporaryPages(frame, tab);
    return frame;
  });
}

/** A tab that stays when a temporary chat ends is then where it was before. */
function forgetTemporaryPages(frame: WebFrame, tab: TabEntity): void {
  const { browserTabs, temporaryChat } = services;
  let { pages, index } = frame;
  const stopWatching = temporaryChat.subscribe(() => {
    const isThere = index === frame.index && deepEquals(pages.map(addressOf), frame.pages.map(addressOf));
    if (temporaryChat.isOn) ({ pages, index } = frame);
    else if (!isThere && !browserTabs.hasEnded(tab)) frame.rewind(pages, index);
  });
  frame.onDispose(stopWatching);
}

const addressOf = ({ address }: FrameEntry) => address;

/** One write at a time. What changes meanwhile goes with the next. */
function keepPages(frame: WebFrame, write: (pages: readonly FrameEntry[], index: number) => Promise<unknown>): void {
  let kept: unknown;
  let isWriting = false;
  frame.subscribe(async () => {
    if (isWriting) return;
    isWriting = true;
    for (;;) {
      const { index } = frame;
      const pages = frame.pages.map(({ asked, address, title, icon, ledBy }) => ({
        asked,
        address,
        title,
        icon,
        ledBy,
      }));
      if (deepEquals(kept, { pages, index })) break;
      kept = { pages, index };
      await write(pages, index);
    }
    isWriting = false;
  });
}
