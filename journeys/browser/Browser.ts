import { expect, type FrameLocator, type Page } from "@playwright/test";

/** What a user sees of the browser and does in it. */
export class Browser {
  readonly #page: Page;

  constructor(page: Page) {
    this.#page = page;
  }

  /** Where service workers run, the app offers notifications. */
  declineNotifications(): Promise<void> {
    const offer = this.#page.getByRole("dialog", { name: "Turn on notifications?" });
    return this.#page.addLocatorHandler(offer, () => offer.getByRole("button", { name: "Not now" }).tap());
  }

  /** The web page on the screen. */
  get site(): FrameLocator {
    return this.#page.locator("main iframe").last().contentFrame();
  }

  tap(name: string | RegExp): Promise<void> {
    return this.#page.getByRole("button", { name }).last().tap();
  }

  async shows(heading: string, field: string): Promise<void> {
    await expect(this.site.getByRole("heading", { name: heading }).first()).toBeVisible({ timeout: 30_000 });
    await expect(this.#page.getByRole("banner").last()).toContainText(field);
    await expect(this.#page.getByRole("progressbar")).toHaveCount(0);
  }

  async enter(typed: string): Promise<void> {
    await this.#page.getByPlaceholder("Search or enter website").fill(typed);
    await this.#page.getByRole("button", { name: "Search", exact: true }).tap();
  }
}
