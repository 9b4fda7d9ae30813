import type { Page } from "@playwright/test";

/** Follows what the page plays, and lets it pass quickly. */
export async function hearSounds(page: Page) {
  await page.addInitScript(() => {
    const lengths: number[] = [];
    const elements = new Set<HTMLMediaElement>();
    const { play } = HTMLMediaElement.prototype;
    HTMLMediaElement.prototype.play = async function () {
      this.playbackRate = 4;
      elements.add(this);
      await play.call(this);
      lengths.push(this.duration);
    };
    const isSounding = () => [...elements].some(({ paused }) => !paused);
    const interrupt = () => {
      for (const element of elements) element.pause();
    };
    Object.assign(globalThis, { heard: { lengths, isSounding, interrupt } });
  });
  type Page = { heard: { lengths: number[]; isSounding(): boolean; interrupt(): void } };
  return {
    /** Of each sound that began, in s */
    lengths: () => page.evaluate(() => (globalThis as unknown as Page).heard.lengths),
    isSounding: () => page.evaluate(() => (globalThis as unknown as Page).heard.isSounding()),
    /** As the phone does for a call, or without its headphones. */
    interrupt: () => page.evaluate(() => (globalThis as unknown as Page).heard.interrupt()),
  };
}
