import type { ReactNode } from "react";
import { ValueStream } from "../../platform/ValueStream";
import type { BackLayer } from "./BackOrder";
import type { MatchedPage } from "./matchRoute";
import type { PageTransition } from "./transitions";

/** What a page or a sheet can do with its own place in the stack. */
export interface PageHandle {
  /** False while another page lies above this one, and once it is closed. Sheets and overlays cover nothing. */
  readonly onTop: ValueStream<boolean>;
  /** Closes it, wherever it lies, and gives the result to whoever opened it. */
  close(result?: unknown): void;
  /** "Back": closes it unless it wants to stay. */
  back(): void;
  /** Asks before "back" closes it. The handler that came last is asked first; true means that it stays. */
  onBack(handler: () => boolean): () => void;
  /** Stores JSON that the route's `restore` gets after a reload. */
  keep(value: unknown): void;
}

interface Place {
  remove(entry: StackEntry, shown: boolean): void;
  keptChanged(): void;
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
  kept: unknown;
  readonly #place: Place;
  readonly #page: MatchedPage | undefined;
  readonly #answer: (result: unknown) => void;
  #backHandlers: (() => boolean)[] = [];

  constructor(place: Place, transition: PageTransition, draw: (handle: PageHandle) => ReactNode, page?: MatchedPage) {
    let answer: (result: unknown) => void;
    this.result = new Promise((resolve) => {
      answer = resolve;
    });
    this.#answer = answer!;
    this.#place = place;
    this.#page = page;
    this.path = page?.path;
    this.location = page?.location;
    this.kept = page?.kept;
    this.transition = transition;
    this.content = draw(this);
  }

  /** Whether this is the wanted page already. Who brings something along gets a new one. */
  shows({ location, identity, route }: MatchedPage): boolean {
    return location === this.location && identity === this.#page?.identity && !route.restore;
  }

  /** Only the first answer counts. */
  answer(result: unknown): void {
    this.#answer(result);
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
    this.kept = value;
    this.#place.keptChanged();
  }
}
