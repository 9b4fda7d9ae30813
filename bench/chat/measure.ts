/*
 * Measures the chat in the running app: how fast conversations and the share page open, how
 * smoothly a long reply streams in, and how much memory remains afterwards. `fillDevice` first
 * signs in and stores the conversations, then a single page goes through all measurements. Each of
 * them starts at the list of chats and returns to it. Streaming and memory come last, because they
 * add messages to the conversations whose opening is timed before.
 */
import type { Browser, BrowserContext, CDPSession, Page } from "@playwright/test";
import { openDevice } from "../../journeys/start/device/openDevice";
import { signIn } from "../../journeys/start/device/signIn";
import { startApp } from "../../journeys/startApp";
import { longRead } from "../../service/answers/samples";
import type { RunningService } from "../../service/startService";
import { measureFrames } from "../measureFrames";
import { newPhone } from "../newPhone";
import { compareByTurns, compared, type Row } from "../Row";

/**
 * The keys become part of the titles by which `openChat` finds a row. `plain` and `thoughtful`
 * have the same length, so only the thoughts set them apart.
 */
const conversations: Readonly<Record<string, { length: number; piecesOfThought?: number }>> = {
  long: { length: 1000 },
  short: { length: 20 },
  plain: { length: 40 },
  thoughtful: { length: 40, piecesOfThought: 3000 },
};
/**
 * That makes 17 pairs, of which the first two are dropped. The median is then the 8th of 15 times
 * in order.
 */
const turns = { runs: 15, warmUps: 2 };
/**
 * The row's name spells this number out, so both have to change together.
 */
const replies = 10;
/** The browser compiles what runs often, which takes some memory once and for all. */
const warmUpReplies = 3;

export async function measure(browser: Browser): Promise<Row[]> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    await fillDevice(context, app.url);
    const page = await context.newPage();
    await page.goto(app.url);
    // The list stays open from here on, and each measurement looks for its conversation in it.
    await page.getByRole("button", { name: "Chat History" }).tap();
    return [
      await compareByTurns(
        { name: "A conversation of 1,000 messages opens", peer: "one with 20", ...turns },
        () => openingTime(page, "long"),
        () => openingTime(page, "short"),
      ),
      await compareByTurns(
        {
          name: "A conversation with 20 answers opens, each after a thought of 3,000 pieces",
          peer: "one without thoughts",
          ...turns,
        },
        () => openingTime(page, "thoughtful"),
        () => openingTime(page, "plain"),
      ),
      await compareByTurns(
        { name: "The page opens on which one of 1,000 messages is chosen and shared", peer: "with 20", ...turns },
        () => sharingTime(page, "long"),
        () => sharingTime(page, "short"),
      ),
      await measureStreaming(browser, page, app.service),
      await measureMemory(await context.newCDPSession(page), page, app.service),
    ];
  } finally {
    await context.close();
    await app.close();
  }
}

/** Conversations that the service and the device both know, each with so many messages. */
async function fillDevice(context: BrowserContext, url: string): Promise<void> {
  // Its page is closed at the end, but what it has stored stays in the context, where the measured
  // page finds it.
  const device = await openDevice(context, url);
  await signIn(device);
  for (const [name, conversation] of Object.entries(conversations)) {
    // This function runs in the browser and sees nothing of this module, so all it needs is handed
    // over. The texts are `longRead` cut before each `##` heading, which the look-ahead leaves
    // with its section.
    await device.evaluate(
      async ({ name, length, piecesOfThought = 0, texts }) => {
        const thoughtOf = (index: number) =>
          Array.from({ length: piecesOfThought }, () => ({
            uid: `${name}-${index}`,
            type: "thinking_detail_stream",
            metadata: { reasoning_detail: "a few words " },
          }));
        const id = `conv:${name}`;
        // One message fewer than wanted, since the reply requested below is the last. For a length
        // of 20 these are the numbers 0 to 18: ten questions at the even places and nine answers
        // between them. Each names the one before as its parent, and number 18 is the question
        // that the reply then follows.
        const items = Array.from({ length: length - 1 }, (_, index) => ({
          item_id: `${name}-${index}`,
          item_type: index % 2 ? "reply" : "question",
          parent_item_id: index ? `${name}-${index - 1}` : "_root_",
          data: {
            type: "text",
            content: index % 2 ? texts[index % texts.length] : `Question ${index}`,
            ...(index % 2 && piecesOfThought && { agent_status: thoughtOf(index) }),
          },
          summary: "",
        }));
        const data = { conversation_id: id, items, pre_parent_item_id: items.at(-1)!.item_id, use_model: "" };
        const reply = appServices.streamingApiClient.streamRequest(
          "/custom_bot/chat",
          {
            bot_uid: "tessor",
            language: "auto",
            locale: "en",
            task_type: "chat_with_custom_bot",
            task_uid: "fill",
            tool_data: {},
            data: { ...data, pre_generated_reply_id: `${name}-last` },
          },
          (json) => json,
        );
        // The reply has to be read to its end before the conversation gets its title and is
        // loaded. An error in the stream ends the whole benchmark rather than leaving a
        // conversation half filled.
        for await (const { error } of reply) if (error) throw error;
        await appServices.apiClient.executeRequest("POST", "/task/update_conversation", {
          parameters: { conversation_id: id, title: `A ${name} conversation` },
          convert: () => true,
        });
        await appServices.chatItemStore.loadRemoteMessages(id);
      },
      { name, ...conversation, texts: longRead.split(/\n\n(?=##)/) },
    );
  }
  await device.close();
}

/**
 * Click and clock both run inside the page, so the time holds no round trip between test and
 * browser. It ends with the first frame in which the newest answer's buttons are in view.
 */
async function openChat(page: Page, name: string): Promise<number> {
  const time = await page.getByRole("button", { name: `A ${name} conversation` }).evaluate(
    (row) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        (row as HTMLElement).click();
        const look = () => {
          // The newest message has its buttons, and they stand above the input bar.
          const { bottom = Number.POSITIVE_INFINITY } =
            document.querySelector('[aria-label="Answer again"]')?.getBoundingClientRect() ?? {};
          // Without a button `bottom` is infinite, so the comparison fails and the next frame
          // looks again.
          if (bottom < innerHeight) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await page.waitForTimeout(600); // the page has come in, and the service's messages are there
  return time;
}

async function closeChat(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Back" }).click();
  await page.waitForTimeout(600);
}

/**
 * Closing isn't counted, but without it the next turn wouldn't find the list.
 */
async function openingTime(page: Page, name: string): Promise<number> {
  const time = await openChat(page, name);
  await closeChat(page);
  return time;
}

async function openSharePage(page: Page): Promise<number> {
  // Without `exact`, any button whose name merely contains the word would match too.
  const time = await page.getByRole("button", { name: "Share", exact: true }).evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        (button as HTMLElement).click();
        const look = () => {
          // The newest chosen article may be in the document before it has a size or is scrolled
          // to. It counts only with some height and with its top above the lower edge of the
          // window.
          const newest = [...document.querySelectorAll("[data-chosen] article")].at(-1)?.getBoundingClientRect();
          if (newest && newest.height > 0 && newest.top < innerHeight) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  await page.waitForTimeout(600);
  return time;
}

/**
 * Only the share page is timed. The chat below it is opened before and closed after, in the
 * reverse order of opening.
 */
async function sharingTime(page: Page, name: string): Promise<number> {
  await openChat(page, name);
  const time = await openSharePage(page);
  await page.getByRole("button", { name: "Close" }).last().click();
  await page.waitForTimeout(600);
  await closeChat(page);
  return time;
}

/** Some 20 KB in items as a fast model sends them. */
function nextLongReply(service: RunningService, pace: number): void {
  // The `s` flag lets the dot match line breaks too. Without it they would be lost between the
  // pieces, and with them the paragraphs and headings.
  const parts = (longRead.repeat(5).match(/.{1,40}/gs) ?? []).map((text) => ({ text }));
  // This sets up the next answer, so it has to come before the question is sent. An empty last
  // item marks the end.
  service.control.answerNext({ parts: [...parts, { text: "", finished: true }], pace });
}

async function ask(page: Page): Promise<void> {
  await page.getByRole("textbox").last().fill("Tell me all about it");
  await page.getByRole("button", { name: "Send" }).last().click();
  // The button shows that the reply is running. Whoever wants the end of it can then wait for the
  // button to go.
  await page.getByRole("button", { name: "Stop" }).waitFor();
}

async function measureStreaming(browser: Browser, page: Page, service: RunningService): Promise<Row> {
  await openChat(page, "long");
  nextLongReply(service, 50);
  await ask(page);
  // 20 KB in pieces of 40 characters are about 500 items, or ten seconds at 50 a second. This
  // second and the eight measured ones thus fall within the reply.
  await page.waitForTimeout(1000);
  const during = "a long reply streams into it at 50 items a second";
  const row = await measureFrames(browser, page, during, () => page.waitForTimeout(8000));
  await closeChat(page);
  return row;
}

async function measureMemory(session: CDPSession, page: Page, service: RunningService): Promise<Row> {
  await session.send("Performance.enable");
  const usedMemory = async () => {
    // Garbage that merely hasn't been collected yet would count as used, so it is cleared before
    // each reading.
    await session.send("HeapProfiler.collectGarbage");
    const { metrics } = await session.send("Performance.getMetrics");
    return metrics.find(({ name }) => name === "JSHeapUsedSize")!.value / 2 ** 20;
  };
  const readReplies = async (count: number) => {
    // The conversation stays open for all replies of a round and is closed before the memory is
    // read, so what counts is what outlives the chat.
    await openChat(page, "short");
    for (let reply = 0; reply < count; reply++) {
      nextLongReply(service, 1000);
      await ask(page);
      // The next question has to wait until this reply is complete.
      await page.getByRole("button", { name: "Stop" }).waitFor({ state: "detached" });
    }
    await closeChat(page);
  };
  await readReplies(warmUpReplies);
  // Read after the warm-up, so that what the first replies take once isn't held against the later
  // ones. From 50 MB, 54 would pass with a ratio of 1.08, and 56 would fail with 1.12.
  const start = await usedMemory();
  await readReplies(replies);
  return compared({
    name: "Memory once the chat is closed after ten such replies",
    value: await usedMemory(),
    unit: "MB",
    peer: "at the start",
    peerValue: start,
    atMost: 1.1,
  });
}
