/*
 * Plays conversations in a browser against a service whose answers the tests script beforehand
 * through `running.service.control`. Each test begins with `askHowToJuggle`, which signs in and
 * finishes one exchange, so what follows happens in a conversation that already exists. An answer
 * has to be queued before the message or tap that asks for it. The checks then read the page, and
 * for the choice of a model also the requests that the control has recorded.
 */
import type { Page } from "@playwright/test";
import { streamed } from "../../service/Answer";
import { CompareScript } from "../../service/chat/compare";
import type { RunningService } from "../../service/startService";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

test.slow();
test.use({ allowedErrors: [/ERR_INCOMPLETE_CHUNKED_ENCODING/] }); // a bot whose connection breaks

/**
 * The last part adds no text and only marks the end. The lists of `parts` below that lack it end
 * in an error, a cut connection or silence instead.
 */
const answerOf = (text: string) => ({ parts: [...streamed(text), { text: "", finished: true }], pace: 200 });

async function choose(page: Page, pill: string, option: string): Promise<void> {
  await page.getByRole("button", { name: pill }).tap();
  await page.getByRole("radio", { name: option }).tap();
  await expect(page.getByRole("dialog")).toHaveCount(0);
}

/** Signs in and begins a conversation. */
async function askHowToJuggle(page: Page, { control }: RunningService): Promise<Chat> {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  control.answerNext(answerOf("Begin with one ball."));
  await chat.send("How do I juggle?");
  await chat.answered("How do I juggle?");
  return chat;
}

test("the chosen model answers the persona's questions, and no other bot's", async ({ page, running }) => {
  const { control } = running.service;
  const chat = await askHowToJuggle(page, running.service);
  await choose(page, "Models: Basic", "Tessor Sage");
  // After a reload the choice can't come from the memory of the old page, so it must have been
  // kept.
  await page.reload();
  await expect(chat.button("Models: Sage")).toBeVisible();

  control.answerNext(answerOf("Then take a second one."));
  await chat.send("And then?");
  await chat.answered("And then?");
  await expect(chat.messages.last()).toContainText("TessorTessor Sage");
  control.answerNext(answerOf("Throw them one after the other."));
  await page.getByRole("button", { name: "@Genius" }).tap();
  await expect(chat.messages.last()).toContainText("GeniusThrow them");
  const asked = control.requests
    .filter(({ path }) => path === "/custom_bot/chat")
    .map(({ body }) => JSON.stringify(body));
  expect(asked.map((body) => body.includes('"chat_model":"sage"'))).toEqual([false, true, false]);
});

test("a screen reader hears an answer part by part", async ({ page, running }) => {
  // Has to be added before `askHowToJuggle` opens the page, since an init script runs only in
  // documents that load after it.
  await page.addInitScript(() => {
    const { attachShadow } = Element.prototype;
    Element.prototype.attachShadow = function () {
      return attachShadow.call(this, { mode: "open" }); // or the test can't look into it
    };
  });
  const chat = await askHowToJuggle(page, running.service);
  running.service.control.answerNext({ text: "Take a **second** ball.\n\nThrow both.", pace: 20 });
  await chat.send("And then?");
  const heard = page.getByRole("log");
  await expect(heard).toContainText("Take a second ball.");
  await expect(heard).toContainText("Throw both.");
  // The log has to be emptied after the last part, while the two checks before it pass as soon as
  // their part turns up.
  await expect(heard).toBeEmpty();
});

test("bots answer side by side, each by itself; the next question and another device find all of it", async ({
  page,
  browser,
  running,
}) => {
  const { control } = running.service;
  const chat = await askHowToJuggle(page, running.service);
  // Four ways for an answer to go: finished, an error after some text, a connection cut before any
  // text, and silence after some text.
  control.of(CompareScript).answers = {
    genius: answerOf("Watch the highest point."),
    "quick-notes": {
      parts: [...streamed("Three balls"), { text: "", error: { code: 30502, msg: "Too many people" } }],
    },
    "code-companion": { parts: [], ending: "cut" },
    "language-partner": { parts: streamed("Jonglieren"), ending: "silence" },
  };
  await chat.button("Compare all").tap();
  // Only direct children count as cards; a list inside an answer would otherwise add its own
  // items.
  const cards = (chat: Chat) => chat.messages.last().getByRole("list", { name: "Compare to" }).locator("> li");
  await expect(cards(chat).nth(3)).toContainText("Jonglieren");
  await expect(cards(chat).nth(4)).toContainText("where is lunch?", { timeout: 30_000 });
  // The fourth bot went silent without finishing, so its answer is stopped by hand, and what it
  // had said must remain.
  await chat.stop();
  const texts = ["the highest point.", "Three balls(30502) Too many people", "Network error", "Jonglieren", "lunch?"];
  await expect(cards(chat)).toContainText(texts);

  control.answerNext(answerOf("Ten minutes a day."));
  await chat.send("How long does it take?");
  await chat.answered("How long does it take?");

  // A page opened from the browser itself gets its own context, without the first one's storage,
  // so what it shows has to come from the service.
  const other = await browser.newPage();
  const elsewhere = new Chat(other);
  await other.goto("/");
  await elsewhere.signIn();
  await elsewhere.button("Chat History").tap();
  await other.getByRole("button", { name: "Juggle" }).first().tap({ timeout: 10_000 });
  await expect(elsewhere.messages.last()).toContainText("Ten minutes a day.");
  await expect(other.getByRole("article").filter({ hasText: "Watch the highest point." }).last()).toBeAttached();
  await other.close();
});
