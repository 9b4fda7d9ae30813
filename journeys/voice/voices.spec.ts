/*
 * Walks one user through the life of a cloned voice: a ready-made voice is picked, a clone is
 * recorded, renamed, used for an answer and deleted. The single test is a long chain in which
 * later steps rely on the state that earlier ones leave behind. It judges the outcome from the
 * page, from the sounds that the page makes and from the requests that the service has recorded.
 */
import type { Page } from "@playwright/test";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeMicrophone } from "./FakeMicrophone";
import { hearSounds } from "./hearSounds";

/**
 * Stands outside the test because its launch options are needed before the browser starts, while
 * what it says is set later, within the test.
 */
const microphone = new FakeMicrophone();
/** A short sound would fall between two looks. */
const often = { intervals: [50] };

test.slow();
test.use({ launchOptions: microphone.launchOptions, allowedErrors: [/status of 500/] });

/**
 * Presses the record button for some seconds and lets go `slide` pixels above its top edge. With 0
 * the pointer ends on the edge itself, with 60 clearly outside the button.
 */
async function hold(page: Page, seconds: number, slide = 0): Promise<void> {
  const button = page.getByRole("button", { name: "Hold to speak" });
  await expect(button).toBeEnabled();
  await button.hover(); // once the sheet stands still
  const { x, y, width } = (await button.boundingBox())!;
  await page.mouse.down();
  await expect(button).toHaveAttribute("aria-pressed", "true"); // the microphone is open
  // The time runs from the moment the button counts as pressed, so a microphone that opens slowly
  // doesn't shorten the recording.
  await page.waitForTimeout(1000 * seconds);
  await page.mouse.move(x + width / 2, y - slide, { steps: 5 });
  await page.mouse.up();
}

test("the chosen voice reads the next answer, and goes back to the standard one when it is deleted", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const sounds = await hearSounds(page);
  await page.goto("/");
  await chat.signIn();
  const openVoices = async () => {
    await chat.button("Profile").tap();
    await page.getByRole("button", { name: /^Voice/ }).tap();
  };
  await openVoices();
  await page.getByRole("radio", { name: "Onyx" }).tap();
  await expect.poll(sounds.isSounding, often).toBe(true);

  await microphone.say(
    "Every morning the baker opens his window, and the smell of fresh bread wanders down the street.",
  );
  await chat.button("Clone my voice").tap();
  await page.getByRole("button", { name: "German" }).tap();
  // Whether the browser still has to ask depends on how it was started. If it does, the question
  // has to be over before the first timed recording.
  const { state } = await page.evaluate(async () => ({
    state: (await navigator.permissions.query({ name: "microphone" })).state,
  }));
  if (state === "prompt") {
    await page.getByRole("button", { name: "Hold to speak" }).click(); // the browser asks, and nothing is recorded
    expect(await page.getByText("Recording time is too short").count()).toBe(0);
  }
  await hold(page, 2);
  await expect(page.getByText("Recording time is too short")).toBeVisible();
  // Letting go outside gives the recording up. That shows further down, where one clone request is
  // counted although three recordings were long enough.
  await hold(page, 5.2, 60);
  // Set right before the recording it is meant for, since it hits the next upload. The clone then
  // ends before `/voice/clone` is asked.
  control.failNext("/uploads", { status: 500 });
  await hold(page, 5.2);
  await expect(page.getByText("Clone failed")).toBeVisible();
  await hold(page, 5.2);

  // One hears oneself.
  await expect(page.getByRole("radio", { name: "The Voice of Mira" })).toBeChecked();
  // The newest sound has to be about as long as the 5.2 seconds recorded; 4.5 leaves 0.7 seconds
  // for what gets lost at the ends. The short ready-made sample could not be told from it by
  // `isSounding`.
  await expect.poll(async () => (await sounds.lengths()).at(-1)).toBeGreaterThan(4.5);
  expect(control.requests.filter(({ path }) => path === "/voice/clone")).toHaveLength(1);
  await chat.button("More").tap();
  await chat.button("Rename").tap();
  await page.getByPlaceholder("Name").fill("Myself");
  await chat.button("Confirm").tap();
  await expect(page.getByRole("radio", { name: "Myself" })).toBeChecked();
  await chat.button("Back").tap();
  await expect(page.getByRole("button", { name: "Voice Myself" })).toBeVisible();

  // Starts on a page from which one "Back" leads to where a message can be sent. It waits for the
  // sound before it looks at the requests, or else it might pick up an earlier one.
  const voiceOfNextAnswer = async () => {
    await chat.button("Back").tap();
    await chat.send("Hello");
    await chat.button("Speak").tap();
    await expect.poll(sounds.isSounding, often).toBe(true);
    await chat.button("Back").tap();
    return control.requests.findLast(({ path }) => path === "/audio/speech")!.body!.voice;
  };
  // A cloned voice goes by an identifier of 36 characters, a ready-made one by a plain name such
  // as "nova".
  expect(await voiceOfNextAnswer()).toMatch(/^[0-9a-f-]{36}$/);
  await openVoices();
  await chat.button("More").tap();
  await chat.button("Delete").tap();
  await chat.button("Delete").last().tap();
  // Onyx was picked before the clone, yet Nova is checked now: deleting leads to the standard
  // voice, not to the one chosen before.
  await expect(page.getByRole("radio", { name: "Nova" })).toBeChecked();
  await chat.button("Back").tap();
  expect(await voiceOfNextAnswer()).toBe("nova");
});
