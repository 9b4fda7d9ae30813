/*
 * Has answers read aloud and checks which sounds play, in which order, and how often the service
 * is asked for them. The list kept by hearSounds tells what the page played, and the service's
 * list of requests tells what it had to fetch. hearSounds must come before the first goto, because
 * its script only reaches pages loaded afterwards; it then outlives a reload, but with an empty
 * list.
 */
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { hearSounds } from "./hearSounds";

/** A short sound would fall between two looks. */
const often = { intervals: [50] };

test.slow();

const line = (words: number) => "Wind and rain come over the hills. ".repeat(words).trim();
/**
 * Three parts of 5, 3 and 4 sentences, so that each sound can be told by its length.
 */
const answer = [line(5), `**${line(3)}**`, line(4)].join("\n");

test("an answer sounds part by part in its order, again without a network, and stops at a tap", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const sounds = await hearSounds(page);
  await page.goto("/");
  await chat.signIn();
  control.answerNext({ text: answer, pace: 1000 });
  await chat.send("How is the weather?");
  await chat.answered("How is the weather?");

  control.failNext("/audio/speech", { latency: 3000 }); // the first part is ready last
  await chat.button("Speak").tap();
  await expect(page.getByText("Reading loading...")).toBeVisible();
  await expect(page.getByText("Reading...")).toBeVisible();
  await page.screenshot({ path: "test-results/reading.png" });
  await expect(page.getByText("Reading...")).toHaveCount(0, { timeout: 40_000 });
  // The zeros stand in for sounds that never began and make the comparison below fail. Anything in
  // "more" would be a part played twice.
  const [first = 0, second = 0, third = 0, ...more] = await sounds.lengths();
  expect(more).toEqual([]);
  // The lengths are listed in the order of playing. Parts of 5, 3 and 4 sentences give first >
  // third > second, so another order shows at once, even though the first part arrived last.
  expect([first > third, third > second, second > 1]).toEqual([true, true, true]);

  const asked = () => control.requests.filter(({ path }) => path === "/audio/speech").length;
  expect(asked()).toBe(3);
  await page.reload();
  await chat.button("Speak").tap();
  await expect.poll(sounds.isSounding, often).toBe(true);
  await sounds.interrupt();
  await chat.button("Speak").tap(); // for it doesn't go on by itself
  await expect.poll(sounds.isSounding, often).toBe(true);
  await chat.button("Stop reading").first().tap();
  await expect.poll(sounds.isSounding).toBe(false);
  await expect(page.getByText("Reading...")).toHaveCount(0);
  // Still the three requests from before the reload: both later readings came from sound that the
  // page had kept.
  expect(asked()).toBe(3);
});

test("new answers are read by themselves, each in place of the one before, and no longer than the chat shows", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const sounds = await hearSounds(page);
  await page.goto("/");
  await chat.signIn();
  await chat.send("Hello");
  await chat.answered("Hello");
  await chat.button("Tessor").first().tap();
  await chat.button("Auto Reading").tap();

  // The sound of the first answer never arrives, so its reading is still waiting when the second
  // answer takes its place.
  control.failNext("/audio/speech", { silence: true });
  // The second text has twelve sentences, enough to be still sounding when Back is tapped.
  for (const text of ["Never heard.", `See [the map](https://map.example.com). ${line(12)}`]) {
    control.answerNext({ text, pace: 1000 });
    await chat.send(text.slice(0, 5));
    await chat.answered(text.slice(0, 5));
  }
  await expect.poll(sounds.isSounding, { timeout: 30_000 }).toBe(true);
  await chat.button("Back").tap();
  await expect.poll(sounds.isSounding).toBe(false);
  const spoken = control.requests.filter(({ path }) => path === "/audio/speech").map(({ body }) => body!.input);
  expect(spoken).toEqual(["Never heard.", `See [the map](https://map.example.com). ${line(12)}`]);
});
