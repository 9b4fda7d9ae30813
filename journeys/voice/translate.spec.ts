/*
 * Speaks to the translator and checks the text, its translation, the sound and the way a turn
 * ends. openTranslator signs in and passes the first notice, after which a tap on "Start speaking"
 * opens a turn. The second test breaks off turns by a refusal, a new language, a hidden page and a
 * lost session, and each time looks for a recording still running or old text left on the page.
 * Its steps build on each other: the languages chosen in one are still set in the next.
 */
import type { Page } from "@playwright/test";
import { SpeechScript } from "../../service/speech/SpeechScript";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { FakeMicrophone } from "./FakeMicrophone";
import { hearSounds } from "./hearSounds";
import { watchMicrophone } from "./watchMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions, allowedErrors: [/status of (500|403)/] });

/**
 * "exact" counts for names given as text; a regular expression is matched as it stands.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true });

async function openTranslator(page: Page): Promise<void> {
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await page.goto("/voice_translate");
  await button(page, "Continue").tap();
  await expect(button(page, "Start speaking")).toBeVisible();
}

test("one speaks and reads along, and the translation is heard after the last word, and again", async ({ page }) => {
  const sounds = await hearSounds(page);
  await openTranslator(page);
  await microphone.say("Could you tell me how the weather will be tomorrow?", 60);
  await button(page, "Start speaking").tap();
  await expect(page.getByText("Speak English or Chinese(Simplified)")).toBeVisible();
  await expect(page.getByText(/^Good morning/)).toBeVisible({ timeout: 40_000 });
  await expect(button(page, "Finish")).toBeVisible();
  await expect(page.getByText("早上好，请问明天的天气怎么样？")).toBeVisible({ timeout: 60_000 });
  // The first sound comes without a tap, once the translation is there. The tap on Speak then
  // makes it two.
  await expect.poll(async () => (await sounds.lengths()).length, { timeout: 20_000 }).toBe(1);
  await button(page, "Speak").tap();
  await expect.poll(async () => (await sounds.lengths()).length).toBe(2);

  await page.goBack();
  await expect(page).toHaveURL(/\/home$/);
  await page.goto("/voice_translate");
  // "Start speaking" is there at once, so the notice with "Continue" isn't shown a second time.
  await expect(button(page, "Start speaking")).toBeVisible();
});

test("whatever ends a turn ends it at the service, and nothing of it shows afterwards", async ({ page, running }) => {
  const { control } = running.service;
  const isRecording = await watchMicrophone(page);
  const tasks = () => control.requests.filter(({ path }) => path.startsWith("/audio_translate/"));
  // Looks at the last two requests and holds only if the page has dropped both, so a turn that
  // ended just on the screen doesn't pass.
  const isTurnLeft = () =>
    tasks()
      .slice(-2)
      .every(({ clientLeftAt }) => clientLeftAt !== undefined);
  await openTranslator(page);
  await microphone.say("This is a long sentence that goes on and on until somebody stops it, and nobody does.", 60);

  // A refusal
  control.failNext("/audio_translate/get_task", { status: 500 });
  await button(page, "Start speaking").tap();
  await expect(page.getByRole("alert")).toContainText("Request failed");
  expect(await isRecording()).toBe(false);

  // Another language in the middle
  const script = control.of(SpeechScript);
  // The first script is used up by the turn before the change of language, the second by the one
  // after it. The text on the page thus tells which turn it belongs to.
  script.hearNext("The old words that nobody wants to read", { translation: "old" });
  script.hearNext("The new words", { translation: "Die neuen Worte" });
  await button(page, "Retry").tap();
  await expect(page.getByText(/^The old/)).toBeVisible({ timeout: 20_000 });
  await button(page, /^English/).tap();
  await page.getByRole("tab", { name: "中文（简体）" }).tap();
  await page.getByRole("list", { name: "Target" }).getByRole("radio", { name: "Deutsch" }).tap();
  await expect(page.getByText(/^The old/)).toHaveCount(0);
  await page.goBack();
  // Nobody taps "Start speaking" again: after the choice is closed, the turn begins anew in the
  // new languages.
  await expect(page.getByText(/^The new/)).toBeVisible({ timeout: 20_000 });
  await button(page, "Finish").tap();
  await expect(page.getByText("Die neuen Worte")).toBeVisible();
  expect(tasks().findLast(({ path }) => path.endsWith("stream_task"))!.headers.target_language).toBe("de");

  // A hidden page, with the last text
  await button(page, "Start speaking").tap();
  await expect(page.getByText(/^(Good|We|Thank)/)).toBeVisible({ timeout: 20_000 });
  await page.evaluate(() => {
    Object.defineProperty(document, "hidden", { configurable: true, value: true });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  expect(await isRecording()).toBe(false);
  await expect.poll(isTurnLeft).toBe(true);
  // Hiding the page ends the turn but leaves the last text to be read.
  await expect(page.getByText(/^(Good|We|Thank)/)).toBeVisible();

  // A session that is over. Whichever request is refused first ends the account.
  await page.reload();
  await button(page, "Start speaking").tap();
  await button(page, "English / Deutsch").tap();
  control.revokeSessions();
  // The page may already have left for the sign-in when this tap is tried, because another request
  // was refused first. A missing button is therefore no failure.
  await button(page, "Swap the languages")
    .tap({ timeout: 5000 })
    .catch(() => {});
  await expect(page).toHaveURL(/signin/);
  expect(await isRecording()).toBe(false);
  await button(page, "OK").tap();
  await chooseAccount(page, "tomas@example.com");
  await page.goto("/voice_translate");
  // The swap may or may not have taken place before the session ended, so both orders are
  // accepted.
  await expect(button(page, /^(English . Deutsch|Deutsch . English)$/)).toBeVisible();
  // The whole text of the page is compared, so nothing said under the account before may be left
  // for this one.
  await expect(page.getByRole("main")).toHaveText("Tap to speak");
});
