import { expect, type Locator, type Page } from "@playwright/test";
import { chooseAccount } from "../start/chooseAccount";

/** What a user sees of a chat and does in it. */
export class Chat {
  readonly #page: Page;
  readonly input: Locator;
  readonly messages: Locator;

  constructor(page: Page) {
    this.#page = page;
    this.input = page.getByRole("textbox", { name: "Message" });
    this.messages = page.getByRole("list", { name: "Chat", exact: true }).getByRole("article");
  }

  button(name: string): Locator {
    return this.#page.getByRole("button", { name, exact: true });
  }

  async signIn(): Promise<void> {
    await chooseAccount(this.#page, "mira@example.com");
    await this.input.waitFor();
  }

  /** From the home page, whose drawer may still be open. Place 1 is the one before the latest. */
  async openLatestConversation(place = 0): Promise<void> {
    const drawer = this.#page.getByRole("dialog", { name: "Chat history", includeHidden: true });
    if ((await drawer.count()) === 0) await this.#page.getByRole("button", { name: "Chat history" }).tap();
    await drawer.getByRole("list", { name: "Chat history" }).getByRole("button").nth(place).tap();
  }

  async send(question: string): Promise<void> {
    await this.input.fill(question);
    await this.button("Send").tap();
  }

  /** A tap right after "Send" counts as its second half, so it may take another. */
  async stop(): Promise<void> {
    const stop = this.button("Stop");
    await stop.waitFor();
    await expect(async () => {
      if (await stop.isVisible()) await stop.tap({ timeout: 1000 });
      await expect(stop).toHaveCount(0, { timeout: 500 });
    }).toPass();
  }

  /** Waits until the newest message is a complete answer to this question. */
  async answered(question: string): Promise<void> {
    await this.messages.filter({ hasText: question }).last().waitFor();
    await this.button("Answer again").waitFor();
  }
}
