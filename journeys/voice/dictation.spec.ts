import { SpeechScript } from "../../service/speech/SpeechScript";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";
import { FakeMicrophone } from "./FakeMicrophone";

const microphone = new FakeMicrophone();
test.slow();
test.use({ launchOptions: microphone.launchOptions });
test.beforeEach(({ running }) => running.service.control.reset());

test("phrases stand in their order, whichever is recognised first, and go into the field unsent", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  for (const phrase of ["The first phrase", "then the second", "and a third one."]) {
    control.of(SpeechScript).hearNext(phrase);
  }
  await microphone.say(
    "This is the first phrase",
    1.5,
    "and this is the second one",
    1.5,
    "and the third is the last",
    10,
  );
  await chat.button("Dictate").tap();
  await expect(page.getByText("The first phrase then the second and a third one.")).toBeVisible({ timeout: 40_000 });
  await page.screenshot({ path: "test-results/dictation.png" });
  await chat.button("Done").tap();
  await expect(chat.input).toHaveValue("The first phrase then the second and a third one.");
  await expect(chat.button("Send")).toBeEnabled();
});
