/*
 * One test follows a video from the clipboard through its summary, a chat about it and a reload,
 * then turns to two videos that can't be summarised. The service's control object cuts a call
 * short, lays down an answer and records requests. The summary that "Retry" completes is the one
 * shown again after the reload, so the order of these steps matters.
 */
import { expect, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource|Framing 'https:\/\/video.test/] });

test("a video from the clipboard is summarised while one watches, and one goes on in a chat", async ({
  page,
  context,
  running,
}) => {
  test.slow();
  const { control } = running.service;
  const browser = new Browser(page);
  // The player is an iframe within the site's page. It is looked up at each use, so the one after
  // a reload is found as well.
  const player = browser.site.frameLocator("iframe");
  const asked = (call: string) => control.requests.filter(({ path }) => path === `/youtube_summarize/${call}`).length;
  const summarise = async () => {
    await browser.tap("Tools");
    await page.getByRole("button", { name: "Summary", exact: true }).tap();
  };
  await browser.declineNotifications();
  // Needed before the clipboard is touched: the test writes the address, and the tap on the field
  // below takes it from there.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await signIn(page);
  await page.evaluate(() => navigator.clipboard.writeText("https://vid.test/bread-14hrs"));
  await page.goto(`/?jumpType=in_app&jumpLink=${encodeURIComponent(encodeURIComponent("/youtube_summary"))}`);
  await page.getByText("Paste YouTube video link here").tap();
  await expect(page.getByText("Bread without kneading")).toBeVisible();

  // It breaks off. What there is stays, and it can be asked for again.
  control.failNext("/youtube_summarize/generate", { cutAfter: 12 });
  await browser.tap("Summarize Video");
  await browser.tap("Retry");
  await page.getByRole("tab", { name: "Highlights" }).tap();
  await browser.tap("0:25");
  // 0:25 is 0 × 60 + 25 = 25 seconds, the place the player has to jump to.
  await expect(player.getByText("25 s")).toBeVisible();

  await browser.tap("Continue in Chat");
  const chat = page.getByRole("dialog", { name: "Tessor" });
  await expect(chat.getByRole("link", { name: "Bread without kneading" })).toBeVisible();
  await browser.tap("Expand");
  await expect(chat.getByText("Long rest does what kneading would do.")).toBeVisible();
  control.answerNext({ text: "Fourteen hours." });
  await chat.getByRole("textbox", { name: "Message" }).fill("How long does it rest?");
  await chat.getByRole("button", { name: "Send", exact: true }).tap();
  await expect(chat.getByText("Fourteen hours.")).toBeVisible();
  await page.goBack();

  // The service knows it again.
  const before = asked("generate");
  await page.reload();
  await expect(player.getByText("0 s")).toBeVisible();
  // No summary begins by itself after a reload. The player is awaited first, so this isn't checked
  // on an empty page.
  await expect(page.getByText("Summarizing...")).toHaveCount(0);
  await summarise();
  await browser.tap("View");
  await expect(page.getByText("“Bread without kneading” has 15 lines.")).toBeVisible();
  expect(asked("generate")).toBe(before);

  // The site's own pages change only their address. Another video ends the summary.
  await browser.site.locator("body").evaluate(() => location.assign("https://video.test/"));
  await browser.site.getByRole("link", { name: "The whole night" }).tap();
  await expect(browser.site.getByText("Two hours and a second.")).toBeVisible();
  await expect(page.getByText("“Bread without kneading” has 15 lines.")).toHaveCount(0);
  await summarise();
  // Two hours and a second, 2 × 3600 + 1 = 7201 seconds, are refused with a message of their own.
  await expect(page.getByText("Video too long.")).toBeVisible();
  await expect(page.getByText("Summarizing...")).toBeHidden();

  await browser.tap("Back");
  await browser.site.getByRole("link", { name: "How bees find home" }).tap();
  await expect(browser.site.getByText("Its captions aren't for everybody.")).toBeVisible();
  await summarise();
  await browser.tap("View");
  // Without readable captions "View" is still offered, and what it opens says that there was
  // nothing to read.
  await expect(page.getByText("Nothing could be read of “How bees find home”")).toBeVisible();
});
