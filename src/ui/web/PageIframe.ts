import { Allowance } from "../../foundation/values/Allowance";
import { dialogFrame } from "./dialogFrame";
import type { AppMessage } from "./frameMessages";
import { PageCalls } from "./PageCalls";

/** How many messages a page may send in a second. One that sends them on and on would take all of the app's time. */
const mostMessages = 500;
/** How long reading them may take, in ms. A single one can be so large that the app stands still. */
const longestReading = 300;

/**
 * One page in an iframe of its own, which never shows another one. Each entry of the browser's history knows what its
 * frames showed: "back" would lead a frame that has gone on to another page back to the former one, and the history
 * would lose count.
 */
export class PageIframe {
  readonly calls = new PageCalls((message) => this.tell(message));
  /** By which the browser knows the page, from its first word on. */
  origin = "";
  /** Somebody had just tapped in the page when it said its last word. */
  isTapped = false;
  readonly #element = document.createElement("iframe");
  #dialogs: HTMLIFrameElement | undefined;
  readonly #messages = new Allowance(mostMessages, 1000);
  readonly #reading = new Allowance(longestReading, 1000);

  constructor(address: string) {
    this.#element.part.add("page");
    this.#element.name = crypto.randomUUID(); // for the browser's history; frames without a name share theirs
    this.#element.referrerPolicy = "no-referrer";
    // Nothing leads the app itself away, or opens windows: they would show the host's names for the sites.
    this.#element.setAttribute("sandbox", "allow-downloads allow-forms allow-same-origin allow-scripts");
    // Films, and no page but the one that somebody has touched: it would hear what is typed elsewhere.
    this.#element.allow = "fullscreen *; focus-without-user-activation 'none'";
    this.#element.src = address;
    this.#element.inert = true;
  }

  /** Names it for a screen reader. */
  set title(title: string) {
    this.#element.title = title;
  }

  get window(): Window | null {
    return this.#element.contentWindow;
  }

  tell(message: AppMessage): void {
    if (this.origin) this.window?.postMessage(message, this.origin);
  }

  /** Counts a message, and how long it took to read it. Returns false when there are too many. */
  mayTalk(time: number): boolean {
    return this.#messages.take() && this.#reading.take(time);
  }

  /**
   * Puts the page into a box, above the one that is there. Until it has something to show it's clear and out of reach:
   * were it hidden, the browser would get ready to draw it only then. Pages of other sites don't find it in there: they
   * could hand it the focus, and with that what the person types.
   */
  putInto(box: Element): void {
    (box.shadowRoot ?? box.attachShadow({ mode: "open" })).append(this.#element);
  }

  /**
   * Lays the page out for this many pixels and draws it as wide as the frame. With 0 it's laid out for the frame's own
   * width.
   */
  fit(width: number): void {
    const isFitted = width >= 200 && width <= 10_000;
    this.#element.part.toggle("fitted", isFitted);
    this.#element.style.setProperty("--pageWidth", isFitted ? `${width}px` : null);
  }

  expectMove(by: number): void {
    const { offsetWidth } = this.#element;
    this.tell({ type: "moves", by: (by * offsetWidth) / (this.#box.offsetWidth || offsetWidth) });
  }

  /** Whether the page may show the browser's dialogs. */
  letAsk(may: boolean): void {
    if (may === (this.#dialogs !== undefined)) return;
    this.#dialogs?.remove();
    this.#dialogs = may ? dialogFrame(this.origin) : undefined;
    if (this.#dialogs) this.#box.append(this.#dialogs); // outside of the root, where the page finds it
  }

  get #box(): HTMLElement {
    return (this.#element.getRootNode() as ShadowRoot).host as HTMLElement;
  }

  reveal(): void {
    this.#element.part.add("revealed");
    this.#element.inert = false;
  }

  remove(): void {
    this.calls.end();
    this.letAsk(false);
    this.#element.remove();
  }

  focus(): void {
    this.#element.focus();
  }

  /** Closes the keyboard, too. */
  blur(): void {
    this.#element.blur();
  }
}
