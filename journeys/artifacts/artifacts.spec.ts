/*
 * Takes artifacts from the answer that brings them to the card, the sheet and the frame in which
 * they run, then on to the clipboard, the favourites and the published page. The tests tell the
 * service beforehand how its next answer comes or fails, act on the screen, and compare the
 * requests that the service recorded. stageOf and cardsIn return lazy locators, so one made at the
 * start still finds whichever artifact is open later.
 */
import type { Page } from "@playwright/test";
import { writeArtifact } from "../../src/chat/artifacts/writtenArtifacts";
import { Chat } from "../chat/Chat";
import { expect, test } from "../fixtures";

// What hostile code tries is refused aloud, and a loop without an end says so.
test.use({
  allowedErrors: [/sandbox|Content Security Policy|microphone|Failed to load resource|This loop has no end/],
  permissions: ["clipboard-read", "clipboard-write"],
});

/** The frame in which an open artifact runs. */
const stageOf = (page: Page) => page.frameLocator("iframe:not([hidden])").frameLocator("iframe");
const cardsIn = (page: Page) => page.getByRole("button", { name: /Tap to open|View Details/ });
const copied = (page: Page) => page.evaluate(() => navigator.clipboard.readText());
const artifact = (id: string, content: string) =>
  writeArtifact({ id, name: `The ${id}`, type: "html", content, isComplete: true }, true);

/**
 * The entry's name must match exactly, since a loose match ignores case and takes parts:
 * "Favorite" would also find "Unfavorite". Where several "More" buttons exist, the last one in the
 * document is used.
 */
async function choose(page: Page, entry: string): Promise<void> {
  await page.getByRole("button", { name: "More" }).last().tap();
  await page.getByRole("button", { name: entry, exact: true }).tap();
}

/**
 * Waiting until the dialog has left the document keeps the next tap from landing on a sheet that
 * is still closing.
 */
async function close(page: Page): Promise<void> {
  const sheet = page.getByRole("dialog");
  await page.getByRole("button", { name: "Close" }).last().tap();
  await sheet.waitFor({ state: "detached" });
}

test("a page is made, works, changes, is starred and published", async ({ page, browser, running }) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const stage = stageOf(page);
  await page.goto("/");
  await chat.signIn();
  await page.goto(`/?jumpType=in_app&jumpLink=${encodeURIComponent("/craft_artifact")}`);
  await page.getByRole("button", { name: "Build a company introduction webpage" }).tap();
  control.answerNext({ pace: 200 });
  await page.getByRole("button", { name: "Create", exact: true }).tap();

  await stage.getByRole("button", { name: "Say hello" }).tap();
  await expect(stage.getByRole("button", { name: "Hello, 1!" })).toBeVisible();
  await stage.getByLabel("Your wish").fill("Tea");
  await stage.getByRole("button", { name: "Keep" }).tap();
  await expect(stage.getByRole("listitem")).toHaveText("Tea");
  await choose(page, "Copy code");
  await expect.poll(() => copied(page)).toContain("--accent: darkorange");
  await choose(page, "Favorite");
  await page.getByRole("img", { name: "Favorite" }).waitFor();
  await choose(page, "Release and share");
  await page.getByRole("button", { name: "Copy link" }).tap();
  // Until the link is written the clipboard still holds the copied code, so the path is awaited
  // before the next line parses it as an address.
  await expect.poll(() => copied(page)).toContain("/share/artifact?id=");
  const { search } = new URL(await copied(page));

  // A new context has none of the page's cookies or storage, so the guest opens the link without
  // the maker's account.
  const guest = await (await browser.newContext()).newPage();
  await guest.goto(`${running.url}/share/artifact${search}`, { waitUntil: "networkidle" }); // its script comes last
  await guest.frameLocator("iframe").getByRole("button", { name: "Say hello" }).click();
  await guest.frameLocator("iframe").getByRole("button", { name: "Hello, 1!" }).waitFor();
  expect(new URL(guest.url()).host).toMatch(/^published\./);
  await guest.context().close();

  await page.reload();
  control.answerNext({ pace: Infinity });
  await chat.send("Make the button blue");
  await chat.answered("Make the button blue");
  await chat.button("Copy").tap();
  await expect.poll(() => copied(page)).toContain("\n```html\n<!doctype html>");
  // The older card must still open the older version: index 0 expects dark orange, rgb(255, 140,
  // 0), and index 1 the blue of the second answer.
  for (const [index, colour] of ["rgb(255, 140, 0)", "rgb(0, 0, 255)"].entries()) {
    await cardsIn(page).nth(index).tap();
    await expect(stage.getByRole("button", { name: "Say hello" })).toHaveCSS("background-color", colour);
    await close(page);
  }
  const kept = control.requests.filter(({ path }) => /^\/artifacts\//.test(path)).map(({ body }) => body?.version_name);
  expect(kept).toEqual(["1", "2"]);

  await page.goto("/collected_artifacts");
  await page.getByRole("button", { name: /Web page/ }).tap();
  await stage.getByRole("button", { name: "Say hello" }).waitFor();
  await choose(page, "Unfavorite");
  await page.getByRole("img", { name: "Favorite" }).waitFor({ state: "detached" });
  await page.goBack();
  await page.getByRole("button", { name: "Create now" }).tap();
  await page.getByRole("dialog", { name: "Craft Artifacts" }).waitFor();

  const { conversation_id } = control.requests.find(({ path }) => path === "/artifacts/create")!.body!;
  const asked = () => control.requests.filter(({ path }) => path === "/custom_bot/chat").length;
  const before = asked();
  const question = "I'd like to remix this artifact, please suggest three ideas";
  await page.goto(`/?convId=${conversation_id}&remixArtifact`);
  await chat.answered(question);
  await page.reload();
  await chat.answered(question);
  // Opening the remix link and reloading it may ask only once: if asked() was 3 before, it has to
  // be 4 after the reload.
  expect(asked() - before).toBe(1);
});

/**
 * Each attempt writes its name when it is refused, and the name with "!" when it succeeds. A
 * blocked open() returns null instead of throwing, hence the throw 0. With no-cors the fetch
 * resolves even if the service turns the request down, so only a request that was stopped before
 * an answer counts as refused. The posted messages have the form of bridge calls, and any message
 * that comes back adds "ANSWERED"; the 500 milliseconds leave time for that before "end" and the
 * endless loop.
 */
const hostile = `<p id="told"></p><script>
  const tell = (word) => { document.querySelector("#told").textContent += word + " "; };
  const attempts = {
    cookie: () => document.cookie,
    page: () => parent.document.title,
    app: () => { top.location = "https://example.com/"; },
    window: () => { if (!open("https://example.com/")) throw 0; },
    microphone: () => navigator.mediaDevices.getUserMedia({ audio: true }),
    service: () => fetch("APP/api/user/me", { method: "POST", mode: "no-cors", credentials: "include" }),
  };
  addEventListener("message", () => tell("ANSWERED"));
  for (const type of ["JSBridge", "TessorJSBridge"]) {
    const request = JSON.stringify({ method: "getVersion", apiName: "fullScreen" });
    for (const window of [parent, top]) window.postMessage({ type, call: 1, request }, "*");
  }
  (async () => {
    for (const name in attempts) {
      try { await attempts[name](); tell(name + "!"); } catch { tell(name); }
    }
    setTimeout(() => { tell("end"); while (true) {} }, 500);
  })();
</script>`;

test("code gets nowhere, what is stopped stays on the device, and a mind map can be kept", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  const chat = new Chat(page);
  const stage = stageOf(page);
  await page.goto("/");
  await chat.signIn();
  control.answerNext({ text: artifact("hostile", hostile.replace("APP", running.url)), pace: Infinity });
  await chat.send("Something hostile");
  await chat.answered("Something hostile");
  await cardsIn(page).tap();
  // The whole text is compared, so a single "cookie!" or "ANSWERED" fails the test.
  await expect(stage.locator("#told")).toHaveText("cookie page app window microphone service end ");
  await close(page);
  expect(page.url()).toContain("/chat");

  const lines = Array.from({ length: 5000 }, (_, line) => `<p>Line ${line}</p>`).join("\n");
  control.answerNext({ text: artifact("long", lines), pace: 40 });
  await chat.send("Something long");
  await cardsIn(page).nth(1).tap();
  await page.frameLocator("iframe:not([hidden])").getByText("Line 3<").waitFor();
  await close(page);
  await chat.stop();
  await expect(page.getByRole("progressbar")).toHaveCount(0);
  await cardsIn(page).nth(1).tap();
  await stage.getByText("Line 3", { exact: true }).waitFor();
  await page.getByRole("button", { name: "More" }).last().tap();
  await expect(page.getByRole("button", { name: "Favorite", exact: true })).toBeDisabled();
  await page.keyboard.press("Escape");
  await close(page);
  const kept = control.requests.filter(({ path }) => path === "/artifacts/create");
  // Neither opening the long artifact nor stopping it may have led to a save: "long" would stand
  // here as a second id.
  expect(kept.map(({ body }) => body?.artifact_id)).toEqual(["hostile"]);

  const map = { uid: "map", type: "mind_map", text: JSON.stringify({ md: "# A week\n## Monday\n## Friday" }) };
  control.answerNext({
    parts: [
      { text: "", agent_status: map },
      { text: "Here it is.", finished: true },
    ],
  });
  await chat.send("Map it");
  await chat.answered("Map it");
  await page.reload();
  control.failNext("/artifact/file-previewer", { closed: true }, 9); // the host may ask again by itself
  await page.getByRole("button", { name: "A week" }).tap();
  await chat.button("Retry").waitFor();
  await expect(chat.button("Open in browser")).toHaveCount(0);
  // Up to nine failures were lined up, and those not used yet would meet the next Retry as well.
  control.reset();
  await chat.button("Retry").tap();
  await stage.getByText("Friday").waitFor();
  // The wait starts before the tap and is awaited after it, or a quick download could pass
  // unnoticed.
  const saved = page.waitForEvent("download");
  await page.frameLocator("iframe:not([hidden])").getByRole("button", { name: "Save picture" }).tap();
  expect((await saved).suggestedFilename()).toMatch(/^tessor_mind_map_\d+\.png$/);
});
