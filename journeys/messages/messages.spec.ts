/*
 * Sends questions through the chat page and checks what an answer shows beside its text, what of
 * it reaches another device, and what a temporary chat leaves behind. The service is told before
 * each of these questions how to answer, and the pace decides whether a test meets a finished
 * answer or one still being written.
 */
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

// Called outside a test, it triples the time limit for all tests in the file.
test.slow();

test("an answer's steps, sources, pictures and further questions, also on a second device", async ({
  page,
  running,
  browser,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const { messages } = chat;
  await page.goto("/");
  await chat.signIn();

  control.answerNext({ pace: 200 });
  await chat.send("Search for quiet towns. Draw one");
  await chat.answered("Search for quiet towns. Draw one");
  // A locator, not a fixed element: it means whichever message is last when it is used. It stands
  // for this answer until the next question is sent.
  const answer = messages.last();
  await expect(answer).toContainText("Read 3 pages about “quiet towns”");
  await expect(answer.getByText(/Thought for \d+ seconds/)).toHaveCount(1);

  // A thought folds, the sources unfold, and a number leads to its own.
  await answer.getByRole("button", { name: "Finding out what is asked" }).tap();
  await expect(answer).not.toContainText("I look for people who did it");
  await answer.getByRole("button", { name: "Based on 3 search sources" }).tap();
  await expect(answer.getByRole("button", { name: /A practical guide for beginners/ })).toBeVisible();
  await answer.getByRole("button", { name: "2", exact: true }).tap();
  const sheet = page.getByRole("dialog", { name: "All Sources" });
  await expect(sheet.locator("[aria-current]")).toContainText("What ten years of trying taught us");
  await page.keyboard.press("Escape");

  await answer.getByRole("button", { name: "Image" }).tap();
  const viewer = page.getByRole("dialog", { name: "Image" });
  // The wait for the download has to be set up before the tap, since the event could otherwise
  // pass unnoticed.
  const [download] = await Promise.all([
    page.waitForEvent("download"),
    viewer.getByRole("button", { name: "Save" }).tap(),
  ]);
  expect(download.suggestedFilename()).toMatch(/^tessor_image_/);
  await viewer.getByRole("button", { name: "Back" }).tap();
  await expect(viewer).toHaveCount(0);

  // A proposed question goes out, and what is being typed stays.
  await chat.input.fill("Half a thou");
  control.answerNext({ pace: 1000 });
  await chat.button("Show me a table").tap();
  await chat.answered("Show me a table");
  await expect(chat.input).toHaveValue("Half a thou");
  await chat.button("Favorite").tap();
  await expect(chat.button("Unfavorite")).toBeVisible();

  // A page opened on the browser gets a context of its own, with no storage shared with the first.
  // What it shows must therefore come from the service. The test has to close it itself.
  const second = await browser.newPage();
  await second.goto("/");
  await new Chat(second).signIn();
  await new Chat(second).openLatestConversation();
  await expect(new Chat(second).button("Unfavorite")).toBeVisible();
  // Counted from 0: the first question is 0 and its answer 1, whatever was asked after it.
  const sameAnswer = new Chat(second).messages.nth(1);
  await expect(sameAnswer).toContainText("Read 3 pages about “quiet towns”");
  await expect(sameAnswer.getByRole("button", { name: "Based on 3 search sources" })).toBeVisible();
  // Only the first device knows how long that took.
  await expect(sameAnswer).not.toContainText("Thought for");
  await second.close();
});

test("a temporary chat leaves no trace, and ends with a reload", async ({ page, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  await page.goto("/");
  await chat.signIn();
  control.answerNext({ text: "Hello Mira", pace: 1000 });
  await chat.send("Ordinary words");
  await chat.answered("Ordinary words");

  const toggleTemporaryChat = async () => {
    await page.getByRole("button", { name: /^Tools/ }).tap();
    await page.getByRole("switch", { name: "Temporary Chat" }).tap();
  };
  // Each round has to end in an ordinary chat, because toggleTemporaryChat just flips the switch
  // and the next round starts with it.
  for (const end of ["the switch", "a reload"]) {
    await toggleTemporaryChat();
    await expect(chat.messages).toHaveCount(0);
    // 18 characters 200 times make 3600, long enough for the switch or the reload to come in the
    // middle of the answer.
    control.answerNext({ text: "Nobody will know. ".repeat(200), pace: 50 });
    await chat.send("Secret words");
    await expect(chat.messages.last()).toContainText("Nobody will know.");
    if (end === "a reload") await page.reload();
    else await toggleTemporaryChat();
    await expect(page.getByText("Hello, I am your All-in-One AI Assistant.")).toBeVisible();
    await expect(chat.button("Tools")).toBeVisible();
  }

  await chat.button("Back").tap();
  await page.getByRole("button", { name: "Chat history" }).tap();
  // The ordinary chat is awaited first: it shows that the history has loaded, so the missing
  // secret words are not just late.
  await expect(page.getByRole("button", { name: "Ordinary words" })).toBeVisible();
  await expect(page.getByText("Secret words")).toHaveCount(0);
});
