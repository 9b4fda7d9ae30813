import { lifeCycle } from "../../platform/lifeCycle";

/** So long a page may keep somebody from the app, since the last tap in it. In ms. */
const longestHold = 60_000;
/** A page without an open dialog answers sooner. */
const usualTime = 200;
/** Between two questions. */
const turn = 1000;

/**
 * While a page shows one of the browser's dialogs nobody gets to the app, and it can show one after the other. The app
 * isn't told, but the page answers nothing meanwhile. So it's asked on and on whether it's there, and the time counts.
 */
export class DialogPatience {
  /** The page may show no more until somebody taps in it. */
  isOver = false;
  readonly #ask: () => void;
  readonly #onChange: () => void;
  #held = 0;
  #askedAt: number | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  /** `onChange` looks whether it's over. */
  constructor(ask: () => void, onChange: () => void) {
    this.#ask = ask;
    this.#onChange = onChange;
  }

  /** The page can show dialogs from now on. */
  begin(): void {
    if (this.#timer === undefined && !this.isOver) this.#askNow();
  }

  end(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#askedAt = undefined;
  }

  /** The page has said something. */
  hear(): void {
    if (this.#askedAt === undefined) return;
    const time = performance.now() - this.#askedAt;
    const isHeld = time > usualTime;
    if (isHeld) this.#held += time;
    this.end();
    this.#timer = setTimeout(() => this.#askNow(), isHeld ? 0 : turn);
  }

  /** Somebody has tapped in the page. */
  renew(): void {
    this.#held = 0;
    if (!this.isOver) return;
    this.isOver = false;
    this.#onChange();
  }

  #askNow(): void {
    this.#askedAt = performance.now();
    this.#timer = setTimeout(() => this.#giveUp(), longestHold - this.#held);
    this.#ask();
  }

  #giveUp(): void {
    this.end();
    if (lifeCycle.state.value !== "resumed") {
      this.#askNow(); // somebody looks up in another app what the dialog asks for
      return;
    }
    this.isOver = true;
    this.#onChange();
  }
}
