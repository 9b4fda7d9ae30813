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

  stop(): Promise<void> {
    return this.#tapUntilGone("Stop");
  }

  dictate(): Promise<void> {
    return this.#tapUntilGone("Dictate");
  }

  /** A tap right after the one that has brought the button up counts as its second half, so it may take another. */
  async #tapUntilGone(name: string): Promise<void> {
    const button = this.button(name);
    await button.waitFor();
    await expect(async () => {
      if (await button.isVisible()) await button.tap({ timeout: 1000 });
      await expect(button).toHaveCount(0, { timeout: 500 });
    }).toPass();
  }

  /** Waits until the newest message is a complete answer to this question. */
  async answered(question: string): Promise<void> {
    await this.messages.filter({ hasText: question }).last().waitFor();
    await this.button("Answer again").waitFor();
  }
}
