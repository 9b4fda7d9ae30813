/*
 * Checks where messages stand on the screen while answers grow, versions change, pictures load and
 * the viewport shrinks or turns. The tests script an answer, send a question, and compare
 * distances from the top of the viewport, taken either at one moment or in each frame. Watching by
 * frame catches jumps that a look at the end would miss. Fixed pauses stand where the thing to
 * prove is that nothing moves, since there is no event to wait for.
 */
import type { Locator, Page } from "@playwright/test";
import { expect, test } from "../fixtures";
import { Fingers } from "../kit/Fingers";
import { Chat } from "./Chat";

const long = (words: string) => `${words} `.repeat(300);

/** Notes in each frame how far from the top the message with this text is. Returns how to end that and get the notes. */
async function watchPlace(page: Page, text: string): Promise<() => Promise<number[]>> {
  // The handle keeps the notes object in the page, where the frame loop goes on filling it; a
  // plain evaluate would bring back a copy. Loading another page would end both the loop and the
  // handle.
  const notes = await page.evaluateHandle((text) => {
    const notes = { places: [] as number[], ended: false };
    const look = () => {
      // The last match counts, so a text that also occurs in an older message gives the place of
      // the newer one.
      const message = [...document.querySelectorAll("article")].findLast((each) => each.textContent?.includes(text));
      // Frames without such a message leave no note, so watching can begin before the message
      // exists.
      if (message) notes.places.push(Math.round(message.getBoundingClientRect().top));
      if (!notes.ended) requestAnimationFrame(look);
    };
    // The first look happens at once and not in the next frame, which is what lets placeOf take
    // the first note.
    look();
    return notes;
  }, text);
  return () =>
    notes.evaluate((notes) => {
      notes.ended = true;
      return notes.places;
    });
}

/**
 * Starts a watch and ends it straight away. The result is undefined if no message has the text at
 * that moment.
 */
const placeOf = async (page: Page, text: string) => (await (await watchPlace(page, text))())[0];

test("a new question moves to the top, and its answer grows below it", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const fingers = await Fingers.on(page);
  const newest = chat.button("Go to the newest message");
  await page.goto("/");
  await chat.signIn();
  for (const [question, text] of [
    ["First question", "A short answer."],
    ["Second question", "A line\n\n".repeat(40)],
  ] as const) {
    control.answerNext({ text, pace: 500 });
    await chat.send(question);
    await chat.answered(question);
  }
  await newest.tap();
  await chat.button("Answer again").tap({ trial: true }); // once it stands still

  // The watch begins before the third question is sent, so that it covers the whole move of the
  // older message.
  const stopWatching = await watchPlace(page, "Second question");
  control.answerNext({ text: "A line\n\n".repeat(3000), pace: 100 });
  await chat.send("Third question");
  await expect.poll(() => placeOf(page, "Third question")).toBeLessThan(60);
  const places = await stopWatching();
  // Sorting works on a copy, as sort changes its array in place and would make the comparison true
  // for whatever was noted.
  expect(places).toEqual([...places].sort((a, b) => b - a)); // only ever upwards
  await expect(newest).toBeVisible(); // the list stands still, and the answer has grown beyond the view
  const top = await placeOf(page, "Third question");
  await page.waitForTimeout(500); // it grows on
  expect(await placeOf(page, "Third question")).toBe(top);

  await newest.tap();
  await expect(newest).toBeHidden();
  const place = await placeOf(page, "Third question");
  // While the list follows, new lines push the question up: from a place of 10 it has to get above
  // -30.
  await expect.poll(() => placeOf(page, "Third question")).toBeLessThan(place! - 40); // the list follows
  await expect(newest).toBeHidden();

  // The fingers move down by 60 pixels, towards older text. That small step has to end the
  // following, although the answer keeps growing.
  await fingers.drag({ x: 200, y: 300 }, { x: 200, y: 360 }); // less than what comes meanwhile
  await expect(newest).toBeVisible();
  await page.waitForTimeout(500); // the list may still run out
  const kept = await placeOf(page, "Third question");
  await page.waitForTimeout(500);
  expect(await placeOf(page, "Third question")).toBe(kept);
});

test("the list follows the answer when the user has chosen that", async ({ page, running }) => {
  const chat = new Chat(page);
  await page.goto("/");
  // Storage belongs to the origin, so the page must be loaded first. The value is JSON, hence the
  // double quotes within the single ones.
  await page.evaluate(() => localStorage.setItem("config_key_chatScrollSetting", '"always2Bottom"'));
  await chat.signIn();
  running.service.control.answerNext({ text: long("Quickly growing"), pace: 100 });
  await chat.send("A question");
  // A negative place means that the question has left the view at the top, pushed out by its own
  // answer.
  await expect.poll(() => placeOf(page, "A question")).toBeLessThan(-100);
  await expect(chat.button("Go to the newest message")).toBeHidden();
});

test("a shorter version of an answer comes to the same place", async ({ page, running }) => {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  const answers = { First: long("Before"), Second: "A short answer." };
  for (const [question, text] of Object.entries(answers)) {
    running.service.control.answerNext({ text, pace: 500 });
    await chat.send(question);
    await chat.answered(question);
  }
  running.service.control.answerNext({ text: long("A longer answer"), pace: 500 });
  await chat.button("Answer again").tap();
  await expect(chat.messages.last()).toContainText("A longer answer");
  // The button comes back when the answer is complete; measuring earlier would compare against a
  // list that still moves.
  await chat.button("Answer again").waitFor();

  const place = await placeOf(page, "A longer answer");
  await chat.button("Previous version").tap();
  await expect(chat.messages.last()).toContainText("A short answer.");
  expect(await placeOf(page, "A short answer")).toBe(place);
});

test("the reader keeps the place in a long answer, whatever comes above it", async ({ page, running }) => {
  const chat = new Chat(page);
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="300" height="500"><rect width="300" height="500"/></svg>`;
  let showPictures = () => {};
  // The promise runs its function at once, so showPictures is the real resolver before the first
  // picture is requested. One call then releases all the requests that wait.
  const pause = new Promise<void>((resolve) => {
    showPictures = resolve;
  });
  await page.route("**/*tower*", async (route) => {
    await pause;
    await route.fulfill({ contentType: "image/svg+xml", body: picture });
  });
  const paragraph = (name: string) => `${name} ${"and so on ".repeat(20)}`;
  // Indexes 0 to 3 become pictures and 4 to 59 paragraphs, so whatever loads late lies above
  // paragraph 20.
  const text = Array.from({ length: 60 }, (_, index) =>
    index < 4 ? `![A tower](https://towers.example/tower${index}.svg)` : paragraph(`Paragraph ${index}`),
  ).join("\n\n");
  await page.goto("/");
  await chat.signIn();
  running.service.control.answerNext({ text, pace: 2000 });
  await chat.send("Towers");
  await chat.answered("Towers");

  const read = page.getByText("Paragraph 20 ");
  const topOf = async () => Math.round((await read.boundingBox())!.y);
  await read.evaluate((element) => element.scrollIntoView());
  const list = page.getByRole("list", { name: "Chat", exact: true }).locator("..");
  await list.evaluate((element) => element.scrollBy(0, -8)); // the gap above the paragraph stands at the top
  await page.waitForTimeout(300);
  const top = await topOf();
  showPictures();
  await expect(page.getByRole("button", { name: "A tower" }).locator("img")).toHaveCount(4);
  await page.waitForTimeout(500);
  expect(await topOf()).toBe(top);

  const { width, height } = page.viewportSize()!;
  // Swapping width and height turns the phone, and each paragraph wraps anew. A shift of up to 2
  // pixels is accepted here, whereas the pictures may cause none.
  await page.setViewportSize({ width: height, height: width });
  await page.waitForTimeout(500);
  expect(Math.abs((await topOf()) - top)).toBeLessThan(3);
});

test("a conversation opens at its newest message, which stays above the keyboard", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  for (const answer of [long("Before"), "The newest answer"]) {
    control.answerNext({ text: answer, pace: 500 });
    await chat.send("Go on");
    // Both questions read the same, so the answer's beginning tells the rounds apart: "Before
    // Before Before" is exactly 20 characters, and the second answer is shorter than that.
    await expect(chat.messages.last()).toContainText(answer.slice(0, 20));
    await chat.button("Answer again").waitFor();
  }
  await chat.button("Back").tap();
  // With the old messages gone from the page, the watch notes the reopened chat and not the one
  // just left.
  await expect(page.locator("article")).toHaveCount(0);

  const stopWatching = await watchPlace(page, "The newest answer");
  await chat.openLatestConversation();
  await chat.answered("The newest answer");
  await page.waitForTimeout(500); // the service's messages have come
  // One distinct place means that the message stood still from its first frame on. No notes at all
  // would give 0 and fail too.
  expect(new Set(await stopWatching()).size).toBe(1);

  const { width, height } = page.viewportSize()!;
  const place = await placeOf(page, "The newest answer");
  const keyboard = 340;
  await chat.input.tap();
  await page.waitForTimeout(500); // keyboards take their time
  await page.setViewportSize({ width, height: height - keyboard });
  // The message moves up by exactly what the keyboard takes: from 600 it goes to 260.
  await expect.poll(() => placeOf(page, "The newest answer")).toBe(place! - keyboard);
  await page.setViewportSize({ width, height });
  await expect.poll(() => placeOf(page, "The newest answer")).toBe(place);

  // What gets the focus by a key comes out from below the input bar.
  const again = chat.button("Answer again");
  const topOf = async (button: Locator) => (await button.boundingBox())!.y;
  const bar = await topOf(chat.button("Tools"));
  const list = page.getByRole("list", { name: "Chat", exact: true }).locator("..");
  // Puts the top of the button level with the bar's: with the bar at 700 and the button at 640,
  // the list scrolls by -60 and the button moves down to 700.
  await list.evaluate((list, way) => list.scrollBy(0, -way), bar - (await topOf(again)));
  await again.focus();
  await expect.poll(() => topOf(again)).toBeLessThan(bar - 20);
});
