import { logWarning } from "../../foundation/log/logger";
import { Allowance } from "../../foundation/values/Allowance";
import type { LeaveMessage, PageMessage, PageQuestion } from "./frameMessages";
import { askForPage, siteOf } from "./frameRequests";
import { isFocusInPage } from "./livingFrames";
import type { PageIframe } from "./PageIframe";
import { isLeaveMessage, isUnprovenMessage, readPageMessage } from "./readPageMessage";
import { renewProof } from "./renewProof";

const tag = "TsWebView";
/**
 * How often all pages and the frames within them may lead on in ten seconds. Each time takes one of the app's few
 * connections.
 */
const mostLeads = 200;
/**
 * How many messages may come in five seconds from frames that are gone: nobody can tell whose they were. The last words
 * of a page that was ended are among them.
 */
const mostLate = 8000;

interface PageListener {
  pages(): readonly (PageIframe | undefined)[];
  take(page: PageIframe, message: PageMessage, origin: string, site: string): void;
  /** The page goes on to another one. `from` is its origin. */
  lead(page: PageIframe, message: LeaveMessage, from: string): void;
  /** The page sends messages without end. Without `page`, nobody knows which one does. */
  endTalker(page?: PageIframe): void;
}

/** What a frame's pages say: in their order, and with the site that the host names for each. */
export class PageMessages {
  readonly #listener: PageListener;
  readonly #leads = new Allowance(mostLeads, 10_000);
  #late = new Allowance(mostLate, 5000);
  #turn = Promise.resolve();

  constructor(listener: PageListener) {
    this.#listener = listener;
  }

  readonly hear = (event: MessageEvent): void => {
    const { origin } = event;
    const source = event.source as Window | null;
    if (!source && !this.#late.take()) {
      this.#late = new Allowance(mostLate, 5000);
      this.#listener.endTalker();
    }
    const page = this.#listener.pages().find((each) => each && isWithin(source, each.window));
    if (!page) return;
    if (source === page.window) page.isTapped = comesWithTap(event);
    const start = performance.now();
    const { data } = event; // the browser reads it only now
    if (!page.mayTalk(performance.now() - start)) {
      this.#listener.endTalker(page);
      return;
    }
    if (isUnprovenMessage(data)) {
      renewProof();
      return;
    }
    const take = async () => {
      if (isLeaveMessage(data) && this.#leads.take()) this.#lead(page, data, source!, origin);
      const message = source === page.window && readPageMessage(data);
      const site = message && (await siteOf(origin));
      if (site) this.#listener.take(page, message, origin, site);
    };
    this.#turn = this.#turn.then(take).catch((error) => logWarning(tag, "a page's message is lost", error));
  };

  /** A page goes on to another one, or a frame within it does. The app leads all of them: an address works once. */
  #lead(page: PageIframe, message: LeaveMessage, source: Window, from: string): void {
    const { embedded } = message;
    const inner = source !== page.window;
    if (!inner && embedded === undefined) {
      this.#listener.lead(page, message, from);
      return;
    }
    // Not by any name: that could be the app's own window.
    const target = embedded === undefined ? source : Number.isInteger(embedded) && source[embedded];
    if (target) void leadInnerFrame(target, { leave: message, from, inner });
  }
}

/** Whether somebody has just tapped in the page that says something. Taps in the app don't count. */
function comesWithTap({ userActivation }: MessageEvent & { readonly userActivation?: UserActivation | null }): boolean {
  if (userActivation !== undefined) return userActivation?.isActive ?? false;
  return navigator.userActivation.isActive && isFocusInPage(); // where browsers don't tell it of the page alone
}

function isWithin(source: Window | null, frame: Window | null): boolean {
  for (let window = source; window && window !== top; window = window.parent) if (window === frame) return true;
  return false;
}

async function leadInnerFrame(frame: Window, question: PageQuestion): Promise<void> {
  try {
    frame.location.replace((await askForPage(question)).address);
  } catch (error) {
    logWarning(tag, "a page's frame stays empty", error);
  }
}
