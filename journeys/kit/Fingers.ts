import type { CDPSession, Page } from "@playwright/test";

interface Point {
  readonly x: number;
  readonly y: number;
}

const steps = 12;
const longPress = 600;

/** Real touches: the browser scrolls by them, sends pointer events and ends taps that become something else. */
export class Fingers {
  readonly #page: Page;
  readonly #browser: CDPSession;

  private constructor(page: Page, browser: CDPSession) {
    this.#page = page;
    this.#browser = browser;
  }

  static async on(page: Page): Promise<Fingers> {
    return new Fingers(page, await page.context().newCDPSession(page));
  }

  async touch(type: "touchStart" | "touchMove" | "touchEnd", ...points: Point[]): Promise<void> {
    await this.#browser.send("Input.dispatchTouchEvent", {
      type,
      touchPoints: points.map(({ x, y }, id) => ({ x, y, id })),
    });
  }

  /** Rests a finger on a place for a long press. */
  async hold(point: Point): Promise<void> {
    await this.touch("touchStart", point);
    await this.#page.waitForTimeout(longPress);
    await this.touch("touchEnd");
  }

  /**
   * Moves each finger on its way, given as its start and its end, and lifts them unless they `stay`. Those that `rest`
   * before leave nothing running on: while something does, the browser takes no tap.
   */
  async move(
    ways: readonly (readonly [Point, Point])[],
    { stay = false, rest = false, pause = 16 } = {},
  ): Promise<void> {
    await this.touch("touchStart", ...ways.map(([from]) => from));
    for (let step = 1; step <= steps; step++) {
      const between = (from: number, to: number) => from + ((to - from) * step) / steps;
      await this.touch(
        "touchMove",
        ...ways.map(([from, to]) => ({ x: between(from.x, to.x), y: between(from.y, to.y) })),
      );
      await this.#page.waitForTimeout(pause);
    }
    if (rest) await this.#page.waitForTimeout(100);
    if (!stay) await this.touch("touchEnd");
  }

  drag(from: Point, to: Point, { rest = false } = {}): Promise<void> {
    return this.move([[from, to]], { rest });
  }
}
