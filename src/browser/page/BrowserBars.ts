import { logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import type { BrowserPageComponent, PageScroll, PageTouch } from "./BrowserPageComponent";

const tag = "BrowserAnimationController";
/** How far the finger goes up before the bars hide, in px. */
const hidingDistance = 50;
/** How fast it goes down to bring them back, in px a second. */
const showingSpeed = 500;
/** What counts for the speed, in ms, and the point before that: while a page scrolls, browsers tell of few moves. */
const trackedTime = 100;
/** Time to read whose page it is, and to leave it, in ms. */
const heldTime = 3000;

/**
 * Whether address bar and toolbar are on the screen. They make room when somebody reads on, and come back at the page's
 * top, when one wants to go up quickly, and with each new page.
 */
export class BrowserBars extends Notifier implements BrowserPageComponent {
  visible = true;
  #scroll: PageScroll = { y: 0, canScroll: false };
  #isDown = false;
  #hasScrolled = false;
  #distance = 0;
  #heldUntil = 0;
  #track: { y: number; time: number }[] = [];

  show(): void {
    this.#set(true);
  }

  hide(): void {
    this.#set(false);
  }

  /** Brings them back for a while, whatever the page says of touches: it could hide them by itself, and draw its own. */
  hold(): void {
    this.#heldUntil = performance.now() + heldTime;
    this.show();
  }

  uriChanged(): void {
    this.show();
  }

  progressChanged(progress: number): void {
    if (progress < 40) this.show(); // it tells of the progress
  }

  scrolled(scroll: PageScroll): void {
    if (this.#isDown && scroll.y !== this.#scroll.y) this.#hasScrolled = true;
    this.#scroll = scroll;
    if (!this.#isDown && !scroll.canScroll) this.show();
  }

  touched({ phase, y, time }: PageTouch): void {
    if (phase === "down") {
      this.#isDown = true;
      this.#hasScrolled = false;
      this.#distance = 0;
      this.#track = [{ y, time }];
      return;
    }
    const moved = y - (this.#track.at(-1)?.y ?? y);
    const first = this.#track.findLastIndex((point) => time - point.time > trackedTime);
    this.#track = [...this.#track.slice(Math.max(first, 0)), { y, time }];
    if (phase === "move") this.#follow(moved);
    else this.#end();
  }

  #follow(moved: number): void {
    this.#distance += moved;
    if (!this.#hasScrolled || moved >= 0 || this.#distance > -hidingDistance || !this.visible) return;
    logInfo(tag, "onScrollChanged hide address bar");
    this.#set(false);
  }

  #end(): void {
    this.#isDown = false;
    const { y, canScroll } = this.#scroll;
    const isWanted = this.#hasScrolled ? this.#speed > showingSpeed : y === 0;
    if (isWanted || !canScroll) this.show();
  }

  /** Downwards. */
  get #speed(): number {
    const [first, last] = [this.#track[0]!, this.#track.at(-1)!];
    return last.time > first.time ? ((last.y - first.y) / (last.time - first.time)) * 1000 : 0;
  }

  #set(visible: boolean): void {
    if (visible === this.visible || (!visible && performance.now() < this.#heldUntil)) return;
    this.visible = visible;
    this.notifyListenersSafely();
  }
}
