import type { ReactNode } from "react";
import { currentAccount } from "../../foundation/account";
import { deepEquals } from "../../foundation/deepEquals";
import type { Notifier } from "../../foundation/Notifier";
import { ValueStream } from "../../platform/ValueStream";
import type { BackLayer } from "./BackOrder";
import type { MatchedPage } from "./matchRoute";
import type { PageTransition } from "./transitions";

/** A page's view model. What its `kept` gives reaches the route's `restore` after a reload. */
export type PageModel = Notifier & {
  readonly kept?: unknown;
  /** What the page above was closed with. Only after a reload, when the code that had opened that page is gone. */
  takeAnswer?(path: string | undefined, answer: unknown): void;
};

/** What a page or a sheet can do with its own place in the stack. */
export interface PageHandle {
  /** False while another page lies above this one, and once it is closed. Sheets and overlays cover nothing. */
  readonly onTop: ValueStream<boolean>;
  /** What the page keeps. Its model, when it is made, finds here what that had been before a reload. */
  readonly kept: { readonly value: unknown };
  /** Closes it, wherever it lies, and gives the result to the code that opened it. */
  close(result?: unknown): void;
  /** "Back": closes it unless it wants to stay. */
  back(): void;
  /** Asks before "back" closes it. The handler that came last is asked first; true means that it stays. */
  onBack(handler: () => boolean): () => void;
  /** Stores JSON that the route's `restore` gets after a reload. A page's model has `kept` for that. */
  keep(value: unknown): void;
}

interface Place {
  remove(entry: StackEntry, shown: boolean): void;
  keptChanged(): void;
}

/** What a page keeps, and whose it is. */
interface Kept {
  readonly uid: string;
  readonly value: unknown;
}

/** What another account's page had kept stays unknown. */
export function readOwnKept(stored: unknown): unknown {
  const kept = stored as Kept | undefined;
  return kept?.uid === currentAccount.value.uid ? kept.value : undefined;
}

let lastId = 0;

/** A page in the stack, or a sheet, which has no address. */
export class StackEntry implements PageHandle, BackLayer {
  readonly id = ++lastId;
  readonly onTop = new ValueStream(false);
  readonly path: string | undefined;
  readonly location: string | undefined;
  readonly transition: PageTransition;
  readonly content: ReactNode;
  readonly result: Promise<unknown>;
  readonly #uid = currentAccount.value.uid;
  readonly #place: Place;
  readonly #answer: (result: unknown) => void;
  #backHandlers: (() => boolean)[] = [];
  #model: PageModel | undefined;
  #kept: unknown;

  constructor(place: Place, transition: PageTransition, draw: (entry: StackEntry) => ReactNode, page?: MatchedPage) {
    let answer: (result: unknown) => void;
    this.result = new Promise((resolve) => {
      answer = resolve;
    });
    this.#answer = answer!;
    this.#place = place;
    this.path = page?.path;
    this.location = page?.location;
    this.#kept = page?.kept;
    this.transition = transition;
    this.content = draw(this);
  }

  get kept(): Kept {
    return { uid: this.#uid, value: this.#kept };
  }

  /** Whether this is the wanted page already. What brings something along gets a new one, and so does each account. */
  shows({ location, route }: MatchedPage): boolean {
    return location === this.location && this.#uid === currentAccount.value.uid && !route.restore;
  }

  /** From here on the model ends with the page, which keeps what the model wants to be kept. */
  takeModel(model: PageModel): void {
    this.#model = model;
    if (!("kept" in model)) return;
    this.#kept = model.kept;
    model.subscribe(() => this.keep(model.kept));
  }

  /** The page is off the screen for good. */
  end(): void {
    this.#model?.dispose();
  }

  /** Only the first answer counts. */
  answer(result: unknown): void {
    this.#answer(result);
  }

  /** After a reload: hands what the page above answers to this one's model. */
  async hear({ path, result }: StackEntry): Promise<void> {
    const answer = await result;
    if (answer !== undefined) this.#model?.takeAnswer?.(path, answer);
  }

  close(result?: unknown): void {
    this.#answer(result);
    this.#place.remove(this, false);
  }

  back(shown = false): void {
    if (!this.#backHandlers.some((handler) => handler())) this.#place.remove(this, shown);
  }

  onBack(handler: () => boolean): () => void {
    this.#backHandlers = [handler, ...this.#backHandlers];
    return () => {
      this.#backHandlers = this.#backHandlers.filter((other) => other !== handler);
    };
  }

  keep(value: unknown): void {
    if (deepEquals(value, this.#kept)) return;
    this.#kept = value;
    this.#place.keptChanged();
  }
}
