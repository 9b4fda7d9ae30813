import type { Browser } from "@playwright/test";
import { Chat } from "../../journeys/chat/Chat";
import { startApp } from "../../journeys/startApp";
import { longRead } from "../../service/answers/samples";
import { CompareScript } from "../../service/chat/compare";
import { measureFrames } from "../measureFrames";
import { newPhone } from "../newPhone";
import type { Row } from "../Row";

const writing = ["genius", "quick-notes", "code-companion", "language-partner"];

/** Four bots write long answers side by side. */
export async function measure(browser: Browser): Promise<Row[]> {
  const app = await startApp();
  const context = await newPhone(browser);
  try {
    const page = await context.newPage();
    const chat = new Chat(page);
    await page.goto(app.url);
    await chat.signIn();
    await chat.send("What is a good habit?");
    await chat.answered("What is a good habit?");
    const parts = (longRead.repeat(3).match(/.{1,40}/gs) ?? []).map((text) => ({ text }));
    app.service.control.of(CompareScript).answers = {
      ...Object.fromEntries(writing.map((uid) => [uid, { parts, pace: 50 }])),
      "trip-planner": { parts: [{ text: "Done", finished: true }] },
    };
    await chat.button("Compare all").tap();
    await chat.button("Stop").waitFor();
    await page.waitForTimeout(1000);
    const during = "four bots answer side by side at 50 items a second each";
    return [await measureFrames(browser, page, during, () => page.waitForTimeout(8000))];
  } finally {
    await context.close();
    await app.close();
  }
}
