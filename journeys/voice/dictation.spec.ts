/*
 * Dictates into the chat field through a fake microphone and checks which words end up there when
 * answers are late, the network fails, the recogniser is silent or something breaks off the
 * recording. The usual path is sound, Dictate, a wait for words or for the timer, Done, then a
 * look at the field. Failures are armed on the service's control just before the request they are
 * meant to hit. The tests share one microphone, so each sets its own sound before it first
 * dictates. Where no words are scripted, the service answers with sentences of its own, whatever
 * was said.
 */
import type { Page } from "@playwright/test";
import { SpeechScript } from "../../service/speech/SpeechScript";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { signOut } from "../start/signOut";
import { FakeMicrophone } from "./FakeMicrophone";
import { watchMicrophone } from "./watchMicrophone";

const microphone = new FakeMicrophone();
test.slow();
// Each pattern stands for a failure provoked below: the aborted detector download, the network
// switched off, and the recogniser's 500.
test.use({ launchOptions: microphone.launchOptions, allowedErrors: [/ERR_FAILED|ERR_INTERNET|status of 500/] });

async function openHome(page: Page): Promise<Chat> {
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  return chat;
}

test("phrases stand in their order, whichever is recognised last, and go into the field unsent", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = await openHome(page);
  // Holds back only the first request, so the phrases spoken second and third are recognised
  // before it.
  control.failNext("/audio/streamrecognize", { latency: 12_000 });
  // Words are handed out in the order of the answers, not of the requests. The delayed first
  // phrase therefore takes the last entry, and the field must still put it in front.
  for (const heard of ["then the second", "and a third one.", "The first phrase"]) {
    control.of(SpeechScript).hearNext(heard);
  }
  // The pauses of 1.5 s part the phrases, so that each goes to the recogniser in a request of its
  // own. The long silence at the end keeps a fourth phrase from following.
  await microphone.say(
    "This is the first phrase",
    1.5,
    "and this is the second one",
    1.5,
    "and the third is the last",
    30,
  );
  await chat.dictate();
  await expect(chat.button("Default")).toBeHidden(); // nothing leads to another chat while one speaks
  // Without "exact" this would also match the full sentence, and wouldn't show that later phrases
  // appear while the first is still missing.
  await expect(page.getByText("then the second and a third one.", { exact: true })).toBeVisible({ timeout: 40_000 });
  await expect(page.getByText("The first phrase then the second and a third one.")).toBeVisible({ timeout: 40_000 });
  await chat.button("Done").tap();
  await expect(chat.input).toHaveValue("The first phrase then the second and a third one.");
  await expect(chat.button("Send")).toBeEnabled();
});

test("what was said waits for the network and for a silent service, also over a reload, until nobody wants it", async ({
  page,
  context,
  running,
}) => {
  const { control } = running.service;
  const isRecording = await watchMicrophone(page);
  const chat = await openHome(page);
  await microphone.say("This is the first phrase", 30);
  await chat.dictate();
  // The network may go only once the recording runs, for the test is about words already being
  // spoken, not about a failed start.
  await expect.poll(isRecording).toBe(true);
  await context.setOffline(true);
  await expect(page.getByRole("timer")).toHaveText("0:06", { timeout: 40_000 });
  await chat.button("Done").tap();
  // The notice has to last, not just flash up, and the microphone must be free although the words
  // are still waiting.
  await page.waitForTimeout(5000);
  await expect(page.getByRole("main").getByText("No internet connection")).toBeVisible();
  expect(await isRecording()).toBe(false);
  await context.setOffline(false);
  // Nobody taps anything here: the return of the network alone brings the waiting phrase to the
  // recogniser.
  await expect(chat.input).toHaveValue(/^Good morning/);

  await chat.input.fill("");
  // Two requests in a row stay unanswered, so a single retry isn't enough. That is why the text
  // may take up to 90 s after the reload.
  control.failNext("/audio/streamrecognize", { silence: true }, 2);
  await chat.dictate();
  await expect(page.getByRole("timer")).toHaveText("0:06", { timeout: 40_000 });
  await chat.button("Done").tap();
  await expect(page.getByRole("main").getByText("Loading...")).toBeVisible();
  await page.waitForTimeout(4000); // a busy machine takes a moment to keep the last phrase
  await page.reload();
  await expect(page.getByRole("main").getByText("Loading...")).toBeVisible();
  expect(await isRecording()).toBe(false);
  await expect(chat.input).toHaveValue(/^We are/, { timeout: 90_000 });

  await chat.input.fill("");
  control.failNext("/audio/streamrecognize", { silence: true }, 2);
  await chat.dictate();
  await expect(page.getByRole("timer")).toHaveText("0:06", { timeout: 40_000 });
  await chat.button("Done").tap();
  // Cancel drops the phrase for good. The reload proves it, since the same step above brought a
  // waiting phrase back.
  await chat.button("Cancel").tap();
  await page.reload();
  await expect(chat.button("Dictate")).toBeVisible();
  await expect(chat.input).toHaveValue("");
});

test("a silent recogniser delays one phrase, silence costs nothing, and another language begins anew", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const recognised = () => control.requests.filter(({ path }) => path === "/audio/streamrecognize");
  const chat = await openHome(page);
  // Nothing but silence is played, so no request may reach the recogniser, and the user is told
  // that there was no text.
  await microphone.say(4);
  await chat.dictate();
  await expect(page.getByRole("timer")).toHaveText("0:02", { timeout: 40_000 });
  await chat.button("Done").tap();
  await expect(page.getByText("No text content detected.")).toBeVisible();
  expect(recognised()).toEqual([]);

  control.failNext("/audio/streamrecognize", { silence: true });
  await microphone.say("This is the first phrase", 1.5, "and this is the second one", 30);
  await chat.dictate();
  // The second phrase shows while the first still waits for an answer that never comes.
  await expect(page.getByText(/^Good morning/)).toBeVisible({ timeout: 40_000 });
  await chat.button("Done").tap();
  // The unanswered request uses up no sentence: the second phrase gets "Good morning", the
  // repeated first one "We are". The field follows the order of speaking, so "We are" stands in
  // front.
  await expect(chat.input).toHaveValue(/^We are.*Good morning/);

  await chat.input.fill("");
  await chat.dictate();
  await expect(page.getByText(/^Thank you/)).toBeVisible({ timeout: 40_000 });
  await page.getByRole("button", { name: "English" }).tap();
  await page.getByRole("button", { name: "Deutsch" }).tap();
  // The change of language throws away the words shown so far, and the same recording goes on in
  // German without another tap on Dictate.
  await expect(page.getByText(/^Thank you/)).toHaveCount(0);
  await expect(page.getByText(/^(Guten|Wir|Vielen)/)).toBeVisible({ timeout: 40_000 });
  await chat.button("Cancel").tap();
  await expect(chat.input).toHaveValue("");
  expect(recognised().at(-1)!.headers.language).toBe("de");
});

test("without a detector the words come at the end, and whatever ends the recording keeps them", async ({
  page,
  running,
}) => {
  const isRecording = await watchMicrophone(page);
  const chat = await openHome(page);
  // Without its model the detector can't part the phrases, so no words show while one speaks and
  // the whole recording is sent on Done.
  await page.route("**/*.onnx", (route) => route.abort());
  await microphone.say("Could you tell me how the weather will be", 30);
  await chat.dictate();
  await expect(page.getByRole("timer")).toHaveText("0:06", { timeout: 40_000 });
  // Armed only now, since the request goes out with the tap on Done.
  running.service.control.failNext("/audio/streamrecognize", { latency: 4000 }); // a slow line
  await chat.button("Done").tap();
  await expect(chat.input).toHaveValue(/^Good morning/);
  expect(await isRecording()).toBe(false);
  // The recordings below wait for words on the screen before Done, which needs the detector again.
  await page.unroute("**/*.onnx");

  // Unplugged, after a phrase that the service has got only at the second try
  running.service.control.failNext("/audio/streamrecognize", { status: 500 });
  await chat.input.fill("");
  await chat.dictate();
  await expect(page.getByText(/^We are/)).toBeVisible({ timeout: 40_000 });
  // A track that a script stops fires no "ended" event, so the event is sent by hand to the newest
  // stream, the one being recorded.
  await page.evaluate(() => {
    const { streams } = globalThis as unknown as { streams: MediaStream[] };
    streams.at(-1)!.getTracks()[0]!.dispatchEvent(new Event("ended"));
  });
  await expect(page.getByText("The microphone is not available")).toBeVisible();
  await expect(chat.input).toHaveValue(/^We are/);

  // Another tab of the home page
  await chat.input.fill("");
  await chat.dictate();
  await expect(page.getByText(/^Thank you/)).toBeVisible({ timeout: 40_000 });
  await chat.button("Image").tap();
  expect(await isRecording()).toBe(false);
  await chat.button("Chat").tap();
  await expect(chat.input).toHaveValue(/^Thank you/);

  // A hidden page, one that is loaded anew, and another account
  await chat.input.fill("");
  await chat.dictate();
  await expect(page.getByText(/^Good morning/)).toBeVisible({ timeout: 40_000 });
  const hideApp = (hidden: boolean) =>
    page.evaluate((hidden) => {
      // An own property covers the getter of the prototype. It has to be configurable, or the
      // second call, with false, would throw.
      Object.defineProperty(document, "hidden", { configurable: true, value: hidden });
      document.dispatchEvent(new Event("visibilitychange"));
    }, hidden);
  await hideApp(true);
  expect(await isRecording()).toBe(false);
  await hideApp(false);
  await expect(chat.input).toHaveValue(/^Good morning/);
  await chat.input.fill("");
  await chat.dictate();
  await expect(page.getByText(/^We are/)).toBeVisible({ timeout: 40_000 });
  await page.reload();
  await expect(chat.input).toHaveValue(/^(We are|Thank you)/);
  await chat.input.fill("");
  // The tap is repeated until a recording really runs. Otherwise the check after signing out would
  // hold even if signing out stopped nothing.
  await expect(async () => {
    await chat.dictate(); // the rest of what was said before the reload may come first
    await expect.poll(isRecording, { timeout: 10_000 }).toBe(true);
  }).toPass();
  await signOut(page);
  expect(await isRecording()).toBe(false);
});
