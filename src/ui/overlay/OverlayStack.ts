import type { ReactNode } from "react";
import { Notifier } from "../../foundation/Notifier";
import type { BackLayer } from "../pages/BackOrder";
import type { PageHandle } from "../pages/StackEntry";
import { expectOtherLayer } from "../touch/press";
import { OverlayEntry, type OverlayOptions } from "./OverlayEntry";

export interface DrawnOverlay {
  readonly entry: OverlayEntry;
  /** On its way out. */
  readonly closed: boolean;
}

export const defaultDuration = 200;
/** The browser begins a movement a little after it was asked to. */
const movementMargin = 50;

/** All that lies above the pages, each entry above those that were there before. */
export class OverlayStack extends Notifier {
  readonly #setBackLayers: (layers: readonly BackLayer[]) => void;
  readonly #answers = new Map<OverlayEntry, (result: unknown) => void>();

  /** What the screen shows. A new list after each change. */
  drawn: readonly DrawnOverlay[] = [];

  constructor(setBackLayers: (layers: readonly BackLayer[]) => void) {
    super();
    this.#setBackLayers = setBackLayers;
  }

  get open(): readonly OverlayEntry[] {
    return this.drawn.filter(({ closed }) => !closed).map(({ entry }) => entry);
  }

  /** Those that keep touches or "back" from what lies below. */
  get modal(): readonly OverlayEntry[] {
    return this.open.filter(({ options }) => !options.touchThrough || options.takesBack);
  }

  /** Returns what the entry is closed with. */
  show(content: ReactNode, options: OverlayOptions): Promise<unknown> {
    const entry = new OverlayEntry(content, options, (closing, result) => this.#close(closing, result));
    const result = new Promise((answer) => this.#answers.set(entry, answer));
    if (!options.touchThrough) expectOtherLayer(true);
    this.#draw([...this.drawn, { entry, closed: false }]);
    if (options.closeAfter !== undefined) setTimeout(() => entry.close(), options.closeAfter);
    return result;
  }

  /** Closes the topmost entry with this tag, or the topmost one of all. */
  dismiss(tag?: string, result?: unknown): void {
    this.open.findLast(({ options }) => tag === undefined || options.tag === tag)?.close(result);
  }

  /**
   * Another page is on top. Whatever belongs to an element of the one before goes with it, at once. A question goes with
   * its page when that is closed, or the answer would come from another one.
   */
  leavePage(isOpen: (page: PageHandle) => boolean): void {
    for (const entry of this.open) {
      const { page, keepsOnBack, touchThrough } = entry.options;
      if (page && !isOpen(page) && !keepsOnBack && !touchThrough) entry.close();
    }
    if (!this.drawn.some(({ entry }) => entry.options.anchor)) return;
    for (const entry of this.open) if (entry.options.anchor) entry.close();
    this.#draw(this.drawn.filter(({ entry }) => !entry.options.anchor));
  }

  #close(entry: OverlayEntry, result: unknown): void {
    const answer = this.#answers.get(entry);
    if (!answer) return;
    this.#answers.delete(entry);
    if (!entry.options.touchThrough) expectOtherLayer(false);
    this.#draw(this.drawn.map((drawn) => (drawn.entry === entry ? { entry, closed: true } : drawn)));
    setTimeout(
      () => this.#draw(this.drawn.filter((drawn) => drawn.entry !== entry)),
      (entry.options.duration ?? defaultDuration) + movementMargin,
    );
    answer(result);
    entry.options.onDismiss?.();
  }

  #draw(drawn: readonly DrawnOverlay[]): void {
    this.drawn = drawn;
    this.#setBackLayers(this.modal);
    this.notifyListenersSafely();
  }
}
