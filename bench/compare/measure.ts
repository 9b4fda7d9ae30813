/*
 * Asks one question first, then gives four bots long scripted answers and taps the button that
 * compares them. Frames are measured for eight seconds, beginning one second after the stop button
 * has appeared, so the start of the answers is left out.
 */
import type { Browser } from "@playwright/test";
import { Chat } from "../../journeys/chat/Chat";
import { longRead } from "../../service/answers/samples";
import { CompareScript } from "../../service/chat/compare";
import { measureFrames } from "../measureFrames";
import { openApp } from "../openApp";
import type { Row } from "../Row";

const writing = ["genius", "quick-notes", "code-companion", "language-partner"];

/** Four bots write long answers side by side. */
export async function measure(browser: Browser): Promise<Row[]> {
  const { page, service, close } = await openApp(browser);
  const chat = new Chat(page);
  try {
    await chat.send("What is a good habit?");
    await chat.answered("What is a good habit?");
    // The s flag lets the dot match line breaks too, so no letter is lost between pieces; 100
    // letters would give pieces of 40, 40 and 20.
    const parts = (longRead.repeat(3).match(/.{1,40}/gs) ?? []).map((text) => ({ text }));
    service.control.of(CompareScript).answers = {
      ...Object.fromEntries(writing.map((uid) => [uid, { parts, pace: 50 }])),
      "trip-planner": { parts: [{ text: "Done", finished: true }] },
    };
    await chat.button("Compare all").tap();
    await chat.button("Stop").waitFor();
    await page.waitForTimeout(1000);
    const during = "four bots answer side by side at 50 items a second each";
    return [await measureFrames(browser, page, during, () => page.waitForTimeout(8000))];
  } finally {
    await close();
  }
}
