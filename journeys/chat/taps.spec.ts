/*
 * Tries quick second taps on buttons that change their meaning under the finger, and on the star
 * while its first request is open. A watcher inside the page clicks a button in the moment it
 * appears, faster than a tap sent from the test could. What counts afterwards is what did not
 * happen: no stopped answer, no draft sent, no button moved sideways.
 */
import type { Page } from "@playwright/test";
import { expect, test } from "../fixtures";
import { Chat } from "./Chat";

/** Taps the button in the input bar in the moment in which it comes up, as the second tap of two does. */
function tapAsItComes(page: Page, name: string): Promise<void> {
  return page.evaluate(
    (name) =>
      new Promise<void>((resolve) => {
        // Watching attributes as well as children finds the button whether it is newly inserted or
        // an existing one gets another label or becomes enabled.
        const observer = new MutationObserver(() => {
          const button = document.querySelector<HTMLElement>(`button[aria-label="${name}"]:enabled`);
          if (!button) return;
          // Disconnecting comes before the click, because the click itself changes the page and
          // could set off a second one.
          observer.disconnect();
          button.click();
          resolve();
        });
        observer.observe(document.body, { attributes: true, childList: true, subtree: true });
      }),
    name,
  );
}

test("a tap never does what the button beneath it has only just begun to mean", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  control.answerNext({ text: "Hello!" });
  await chat.send("Hello");
  await chat.answered("Hello");

  control.answerNext({ text: "One word after the other. ".repeat(20), pace: 50 });
  await chat.input.fill("Count");
  // This isn't awaited yet: Stop appears after Send is tapped, so waiting here would never end.
  const stopped = tapAsItComes(page, "Stop");
  await chat.button("Send").tap();
  await stopped;
  await expect(chat.messages.last()).toContainText("One word after the other. One word");
  await chat.input.fill("half a thought");
  // Send comes up when the answer is complete. The click at that moment must leave the draft
  // alone, so the chat keeps its two questions and two answers.
  await tapAsItComes(page, "Send");
  await expect(chat.button("Answer again")).toBeVisible();
  await expect(chat.input).toHaveValue("half a thought");
  await expect(chat.messages).toHaveCount(4);

  // While another version is written, the older one can be read, but not asked for once more.
  const copyStands = await chat.button("Copy").boundingBox();
  control.answerNext({ text: "Another one. ".repeat(500), pace: 50 });
  await chat.button("Answer again").tap();
  await expect(chat.messages.last()).toContainText("Another one.");
  await chat.button("Previous version").tap();
  await expect(chat.messages.last()).toContainText("One word after the other.");
  await expect(chat.button("Copy")).toBeVisible();
  await expect(chat.button("Answer again")).toBeHidden();
  expect((await chat.button("Copy").boundingBox())?.x).toBe(copyStands?.x); // not under a second quick tap
});

test("a second tap on the star takes it back, also while the service still answers the first one", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Hello");
  await chat.answered("Hello");

  control.failNext("/task/collect_conversation", { latency: 1000 });
  await chat.button("Favorite").tap();
  // The pause is shorter than the latency of 1000 set above, so the second tap comes while the
  // first request is open.
  await page.waitForTimeout(500); // it isn't a double tap
  await chat.button("Favorite").tap();
  const wishes = () =>
    control.requests.filter(({ path }) => path === "/task/collect_conversation").map(({ body }) => body);
  await expect.poll(wishes).toMatchObject([{ action: true }, { action: false }]);
  await expect(chat.button("Favorite")).toBeVisible();
});
