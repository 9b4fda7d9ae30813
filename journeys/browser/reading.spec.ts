/*
 * One long test takes an article through the tool panel: a summary, questions about it, a
 * translation and an explanation of selected words. The service's control object makes chosen
 * calls slow or failing, lays down answers and records requests, so it has to be set before the
 * tap that leads to the call. State is carried along on purpose: the summary finished early is
 * found again later without a request, and the language chosen for the page is offered again for a
 * selection.
 */
import { expect, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource/] });

test("a page is summarised, asked about, translated and explained, and stays as it was", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  const browser = new Browser(page);
  const panel = page.getByRole("dialog").filter({ has: page.getByRole("heading", { name: "Tessor", exact: true }) });
  await browser.declineNotifications();
  await signIn(page);
  await page.goto(`/?web=${encodeURIComponent(encodeURIComponent("https://daily.test/tea"))}`);
  await browser.shows("Why the second cup", "daily.test");

  // Whoever looks at the page once more goes on with the question.
  const question = panel.getByRole("textbox", { name: "Message" });
  await browser.tap("Tools");
  await question.fill("Who wrote it?");
  await page.goBack();
  // The closing panel has to be gone first, or the next steps could still find its question field
  // instead of that of a new panel.
  await expect(panel).toHaveCount(0);
  await browser.tap("Tools");
  await expect(question).toHaveValue("Who wrote it?");
  await question.fill("");
  await page.goBack();
  await expect(panel).toHaveCount(0);

  // The latency leaves time to see the progress bar. The 500 then brings the error, from which
  // "Answer again" has to recover.
  control.failNext("/file", { latency: 1000 });
  control.failNext("/reading/gen_reading", { status: 500 });
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Summary" }).tap();
  await expect(panel.getByRole("progressbar")).toBeVisible();
  await expect(panel.getByText("Network error")).toBeVisible();
  await panel.getByRole("button", { name: "Answer again" }).tap();
  await expect(panel.getByText("Why the second cup tastes better says")).toBeVisible();
  await page.goBack();
  // Leaving in the middle leaves half a summary, which is none.
  control.answerNext({ pace: 4 });
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Summary" }).tap();
  await expect(panel.getByText("Why the second cup tastes better has")).toBeVisible();
  await page.goBack();
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Summary" }).tap();
  await expect(panel.getByText("Give black tea four minutes")).toBeVisible();
  // The last words can show while the answer is still being finished. This button is the sign of a
  // complete one, as in Chat's answered().
  await expect(panel.getByRole("button", { name: "Answer again" })).toBeVisible();
  // Read anew at each poll. Until there is such a request it gives undefined, which doesn't match,
  // so the poll goes on. After that the newest body counts, and only its origin is compared.
  const kept = () => control.requests.findLast(({ path }) => path === "/task/sync_chat_items")?.body;
  await expect.poll(kept).toMatchObject({ origin: "https://daily.test/tea" });
  await panel.getByRole("textbox", { name: "Message" }).fill("How many answers were there?");
  await panel.getByRole("button", { name: "Send", exact: true }).tap();
  await expect(panel.getByText(/says: “After twelve months/)).toBeVisible();
  await page.goBack();
  // A link in its chat has a tab of its own. There one can choose the first one, and find it below, too.
  await browser.tap("Tools");
  await expect(panel.getByRole("button", { name: "Summary" })).toBeVisible(); // the former panel is gone
  control.answerNext({ text: "[The shop](https://shop.test/) knows." });
  await panel.getByRole("textbox", { name: "Message" }).fill("Who knows more?");
  await panel.getByRole("button", { name: "Send", exact: true }).tap();
  await panel.getByRole("link", { name: "The shop" }).tap();
  await browser.shows("For a good cup", "shop.test");
  await browser.tap(/^Tabs/);
  await browser.tap(/^Why the second cup/);
  await browser.shows("Why the second cup", "daily.test");
  await page.goBack();
  await page.goBack();
  await browser.shows("Why the second cup", "daily.test");
  // It's there again, and nothing is asked anew.
  const asked = () => control.requests.filter(({ path }) => path === "/reading/gen_reading").length;
  const before = asked();
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Summary" }).tap();
  // Attached is enough, as the text may be in the document without being visible. The number of
  // requests is compared only once it is there.
  await expect(panel.getByText(/has \d+ sentences/)).toBeAttached();
  expect(asked()).toBe(before);
  await page.goBack();

  // The locator is resolved at each use, so it also finds the heading after a reload or on another
  // page of the site.
  const heading = browser.site.getByRole("heading", { level: 1 });
  control.failNext("/translate", { status: 500 });
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Translate" }).tap();
  await browser.tap("Translate");
  await expect(page.getByText("Network error")).toBeVisible();
  await browser.tap("Tools");
  await panel.getByRole("button", { name: "Translate" }).tap();
  await browser.tap("English");
  await page.getByRole("list", { name: "Target" }).getByRole("radio", { name: "日本語" }).tap();
  await browser.tap("Translate");
  await expect(heading).toHaveText("[ja] Why the second cup tastes better");
  // Many pages change their address while one scrolls, and write the same words again.
  await heading.evaluate((it) => {
    history.pushState(null, "", "#second");
    // This changes a text node that is already there, while the next line adds a new one. The
    // translation has to notice both.
    it.firstChild!.nodeValue = "Why the second cup tastes better";
    it.append(" and a third");
  });
  // The marker stands once for each text node: two nodes give two "[ja]", and the one appended
  // below makes three.
  await expect(heading).toHaveText("[ja] Why the second cup tastes better [ja] and a third");
  // What it grows by later fails, and goes on from there.
  control.failNext("/translate", { status: 500 });
  await heading.evaluate((it) => it.append(" or none"));
  await expect(page.getByText("Network error")).toBeVisible();
  await browser.tap("Web translation");
  await expect(page.getByRole("button", { name: "Show Original Text" })).toBeVisible();
  await browser.tap("Translate");
  // Still a single marker for each part, so trying again doesn't translate the first two parts a
  // second time.
  await expect(heading).toHaveText("[ja] Why the second cup tastes better [ja] and a third [ja] or none");
  await page.reload();
  await expect(heading).toHaveText("[ja] Why the second cup tastes better");
  await browser.site.getByRole("link", { name: "News" }).tap();
  // No marker here, but one again after "Back": the translation belongs to the page, not to the
  // whole tab or site.
  await expect(heading).toHaveText("Good morning");
  await browser.tap("Back");
  await expect(heading).toHaveText("[ja] Why the second cup tastes better");
  await browser.tap("Web translation");
  await browser.tap("Show Original Text");
  await expect(heading).toHaveText("Why the second cup tastes better");

  // evaluate runs in the frame of the heading, so this is the selection of the site's document and
  // not of the app's.
  await heading.evaluate((it) => getSelection()!.selectAllChildren(it));
  await browser.tap("Explain");
  // Why, the, second, cup, tastes, better: six words. The original text had to be brought back
  // first, or the marker would be selected too.
  await expect(page.getByText("“Why the second cup tastes better” are 6 words")).toBeVisible();
  await page.goBack();
  await heading.evaluate((it) => getSelection()!.selectAllChildren(it));
  await browser.tap("Translate");
  await browser.tap("日本語"); // as for the page before
  await page.getByRole("radio", { name: "Deutsch" }).tap();
  await expect(page.getByText("[Deutsch] Why the second cup tastes better")).toBeVisible();
  // The button bears the name of the chosen language, so its new name shows that the choice was
  // taken.
  await expect(page.getByRole("button", { name: "Deutsch" })).toBeVisible();
});
