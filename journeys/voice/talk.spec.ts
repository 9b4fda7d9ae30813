import { SpeechScript } from "../../service/speech/SpeechScript";
import { writeArtifact } from "../../src/chat/artifacts/writtenArtifacts";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeMicrophone } from "./FakeMicrophone";
import { hearSounds } from "./hearSounds";
import { hideApp } from "./hideApp";
import { watchMicrophone } from "./watchMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions, allowedErrors: [/status of 50\d|ERR_INTERNET/] });

test("one talks with a bot turn by turn, cuts it off, goes away in between and is misheard", async ({
  page,
  running,
  context,
}) => {
  const { control } = running.service;
  const isRecording = await watchMicrophone(page);
  const sounds = await hearSounds(page);
  const chat = new Chat(page);
  const listening = page.getByText("Please speak. I am listening.");
  const send = chat.button("Tap to send manually");
  const interrupt = chat.button("Tap to interrupt");
  const questions = () => control.requests.filter(({ path }) => path === "/custom_bot/chat").length;
  await page.goto("/");
  await chat.signIn();
  await page.goto("/?botUid=trip-planner");
  const line = "This is a line of the answer that is long enough to be spoken by itself.\n";
  for (const number of ["one", "two", "three"]) control.of(SpeechScript).hearNext(`Question ${number}`);
  // Slow enough to sound while it is being written.
  control.answerNext({ text: line.repeat(20), pace: 20 });
  const artifact = writeArtifact(
    { id: "a", name: "A page", type: "html", content: "<p>Its source</p>", isComplete: true },
    true,
  );
  control.answerNext({ text: `A short one $CITE_1$\n${artifact}` });
  control.answerNext({ text: "And the last" });
  const words = "Could you tell me the way to the station?";
  await microphone.say(words, 60);

  // A pause ends the first turn, a tap the answer.
  await chat.button("Live Voice Chat").tap();
  await interrupt.waitFor({ timeout: 90_000 });
  expect(await sounds.isSounding()).toBe(true);
  await microphone.say(5, words, 60);
  await interrupt.tap();
  await listening.waitFor({ timeout: 5000 }); // one can speak while the old answer is still being written
  expect(await sounds.isSounding()).toBe(false);

  // What was said before the app is hidden counts as nothing. Back in it one speaks again, and a tap ends this turn.
  await send.waitFor();
  await hideApp(page, true);
  await expect.poll(isRecording).toBe(false);
  await microphone.say(...Array(8).fill(words), 60); // no pause comes before the tap
  await hideApp(page, false);
  await send.waitFor();
  expect(questions()).toBe(1);
  await send.tap();
  await microphone.say(5, words, 60);
  const spoken = () => control.requests.filter(({ path }) => path === "/audio/speech").map(({ body }) => body?.input);
  await expect.poll(spoken).toContain("A short one \nA page"); // neither marks nor the source

  // A failing recogniser costs one turn, and a failing voice is told. The next one comes without a touch.
  control.failNext("/audio/streamrecognize", { status: 500 });
  control.failNext("/audio/speech", { status: 500 });
  await expect(page.getByText("Unknown error, please try again")).toBeVisible({ timeout: 60_000 });
  await expect.poll(questions, { timeout: 60_000 }).toBe(3);
  await expect(page.getByText("Part of the answer can't be read aloud")).toBeVisible();

  // "Back" asks. The next turn finds no network.
  await context.setOffline(true);
  await page.goBack();
  await chat.button("Cancel").tap();
  await expect(page.getByText("Network is not available")).toBeVisible({ timeout: 60_000 });
  await context.setOffline(false);
  expect(await isRecording()).toBe(false);
  // On a quick machine a fourth question may still have got through.
  const said = ["Question one", "This is a line", "Question two", "A short one", "Question three", "And the last"];
  for (const [place, text] of said.entries()) await expect(chat.messages.nth(place)).toContainText(text);

  // The session ends in the middle of a talk.
  await chat.button("Live Voice Chat").tap();
  await send.waitFor({ timeout: 60_000 });
  control.revokeSessions();
  await send.tap();
  await page.waitForURL(/\/signin/);
  expect(await isRecording()).toBe(false);
});
