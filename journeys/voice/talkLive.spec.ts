/*
 * Talks with the bot over a live connection and checks the order of voice, words and silence, and
 * what the chat holds afterwards. followSound writes the service's messages and the pieces sent to
 * the player into one list of steps, which the tests match as a line of text. SpeechScript gives
 * the words the service claims to have heard, and TalkScript shows the open connections and can
 * cut them. followSound has to be called before the page is loaded, since it changes prototypes
 * that the app then uses.
 */
import type { Page } from "@playwright/test";
import { localAccounts } from "../../service/account/localAccounts";
import { SpeechScript } from "../../service/speech/SpeechScript";
import { TalkScript } from "../../service/talk/TalkScript";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeMicrophone } from "./FakeMicrophone";
import { watchMicrophone } from "./watchMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions, allowedErrors: [/status of 503|WebSocket/] });

type Steps = { steps: string[] };

/** What the service tells of the turns and what reaches the loudspeaker, without repetitions. */
async function followSound(page: Page): Promise<() => Promise<string>> {
  await page.addInitScript(() => {
    const steps: string[] = [];
    // A step is left out if it is among the last two, so "voice words voice words" shrinks to
    // "voice words" however many pieces arrive. A new step such as "silence" makes room for both
    // again.
    const note = (step: string) => !steps.slice(-2).includes(step) && steps.push(step); // voice and words take turns
    Object.assign(globalThis, { steps });
    // The original is kept and called at the end, so the sound still reaches its port and is only
    // watched on the way.
    const { postMessage } = MessagePort.prototype;
    MessagePort.prototype.postMessage = function (message: unknown, ...rest: []) {
      if (message === "flush") note("silence");
      else if (message instanceof Int16Array && message.length > 2000) note("voice"); // the recorder's are shorter
      return postMessage.call(this, message, ...rest);
    };
    const { addEventListener } = WebSocket.prototype;
    const { set } = Object.getOwnPropertyDescriptor(WebSocket.prototype, "onmessage")!;
    Object.defineProperty(WebSocket.prototype, "onmessage", {
      set(listener) {
        // This listener is added before the app's handler is set and so runs first. What a message
        // sets off, such as a piece of voice, is thus noted after the message itself.
        addEventListener.call(this, "message", (event) => {
          const { type } = JSON.parse((event as MessageEvent<string>).data);
          // Only the part after the last dot is kept: "response.created" becomes "created".
          if (/speech_started|response.created/.test(type)) note(type.split(".").at(-1));
          else if (type === "response.audio_transcript.delta") note("words");
          else if (type === "response.audio_transcript.done") note("end");
        });
        set!.call(this, listener);
      },
    });
  });
  return () => page.evaluate(() => (globalThis as unknown as Steps).steps.join(" "));
}

test("one cuts in, changes the scene and goes on after a break, and all that was said stands in the chat", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const script = control.of(TalkScript);
  const heard = await followSound(page);
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  control.of(SpeechScript).hearNext("Tell me a story.");
  control.of(SpeechScript).hearNext("Stop, a shorter one!");
  // Repeated 24 times, so that the story is still going on when the second sentence cuts in after
  // the pause of 7 s.
  control.answerNext({ text: "It was a dark night, and the rain fell on the old house by the sea. ".repeat(24) });
  control.answerNext({ text: "A man came home.\nThat is all." });
  await microphone.say("Tell me a story, please", 7, "Stop it please, and tell me a shorter one", 60);

  await chat.button("Live Voice Chat").tap();
  // One scene is chosen and then given up for another before the start, and the talk must follow
  // the last choice.
  await page.getByRole("radio", { name: "Mock Interview" }).tap();
  await page.getByRole("radio", { name: "Your go-to AI helper" }).tap();
  await chat.button("Start now").tap();
  await expect(page.getByText("Start speaking...")).toBeVisible();
  // The old answer's late pieces don't come back.
  await expect.poll(heard, { timeout: 60_000 }).toMatch(/words speech_started silence created voice words end$/);

  // Another address, whose scene speaks first. What it hears before would end it.
  await chat.button("Tessor").tap();
  await page.getByRole("radio", { name: "Story Time" }).tap();
  await microphone.say(60);
  await chat.button("Start now").tap();
  // The lookahead refuses a match that any later "silence" follows: the scene must be speaking
  // without having been cut off.
  await expect.poll(heard).toMatch(/created voice words(?!.*silence)/);
  await expect(chat.button("Story Time")).toBeVisible();
  // A single open connection shows that the talk before the change was closed and not left running
  // beside the new one.
  expect(script.open.size).toBe(1);

  // Armed before the connection is cut, so that the first attempt to resume is refused and only
  // the second gets through. That is why the button is tapped twice below.
  control.failNext("/realtime", { status: 503 });
  script.hangUp();
  const resume = chat.button("The call is interrupted, tap to resume the call");
  await resume.waitFor();
  expect(await heard()).toMatch(/silence$/);
  await page.setViewportSize({ width: 568, height: 320 }); // the phone on its side
  await expect(chat.button("Exit")).toBeInViewport({ ratio: 1 });
  // A trial tap goes through all the checks, also whether another element would catch it, but
  // doesn't tap.
  await chat.button("Exit").tap({ trial: true }); // nothing lies above it
  await page.setViewportSize({ width: 390, height: 844 });
  await resume.tap();
  await resume.tap();
  await expect.poll(heard).toMatch(/created voice(?!.*silence)/);
  expect(script.open.size).toBe(1);

  // The last words may still be on their way.
  control.failNext("/task/sync_chat_items", { status: 503 });
  await chat.button("Exit").tap();
  // The list has to match in number and order: two turns of question and answer, then two pieces
  // of the scene, from before and after the break, with no question between them.
  await expect(chat.messages).toHaveText([
    "Tell me a story.",
    /It was a dark night, and the rain fell/,
    "Stop, a shorter one!",
    /A man came home.\s*That is all./,
    /Once/,
    /Once upon/,
  ]);
  await expect.poll(() => script.open.size).toBe(0);

  // The service hasn't got the talk yet, so the next question brings it along.
  await chat.send("And then?");
  await chat.answered("And then?");
  await page.reload();
  // The six messages of the talk and the new question with its answer, read after the reload.
  await expect(chat.messages).toHaveCount(8);
  // An empty list means that the service has turned down none of the requests.
  expect(control.requests.map(({ refusal }) => refusal).filter(Boolean)).toEqual([]);
});

test("a talk follows what was said before, also when that arrives late", async ({ page, running }) => {
  const { control } = running.service;
  const heard = await followSound(page);
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  const tea = { id: "conv:tea", title: "Tea", question: "What about tea?", answer: "All about tea." };
  // The time of now makes this the newest conversation, the one that is opened below.
  control.addConversations(localAccounts[0].email, [{ ...tea, at: Date.now() }]);
  control.of(SpeechScript).hearNext("Tell me more.");
  control.answerNext({ text: "Here is more." });
  await microphone.say("Tell me more about that, please", 60);
  // The old messages take 6 s, so Start can be tapped before they are there. They must still end
  // up in front of the new turn.
  control.failNext("/custom_bot/get_chat_item_list", { latency: 6000 });
  await chat.openLatestConversation();
  await chat.button("Live Voice Chat").tap();
  await chat.button("Start now").tap();
  await expect.poll(heard, { timeout: 60_000 }).toMatch(/created voice/);
  await chat.button("Exit").tap();
  await expect(chat.messages).toHaveText([tea.question, /All about tea/, "Tell me more.", /Here/]);
});

test("neither a reload nor a link records anybody", async ({ page, running }) => {
  const script = running.service.control.of(TalkScript);
  const isRecording = await watchMicrophone(page);
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  await microphone.say("Good morning, can you hear me?", 60);
  // The link leads straight to the talk page, but the microphone stays off until Start is tapped.
  await page.goto("/?jumpType=in_app&jumpLink=%2Flive_voice");
  await chat.button("Start now").waitFor();
  expect(await isRecording()).toBe(false);
  await chat.button("Start now").tap();
  await expect.poll(isRecording).toBe(true);
  await page.reload();
  await chat.input.waitFor();
  expect(await isRecording()).toBe(false);
  // The reload has to end the talk at the service too, not only the recording in the page.
  await expect.poll(() => script.open.size).toBe(0);
});
