/*
 * Goes through the profile pages and checks that a change shows where it should, and that after a
 * provoked failure the former state is still there. Failures come from two sides: blocked scripts
 * and a full `localStorage` in the browser, and refusals or silence that `control.failNext` sets
 * up in the service. Each has to be in place before the tap that runs into it. The helpers `ask`
 * and `titlesOfChats` start on the home page and lead back to it, so they can follow one another.
 */
import type { Page } from "@playwright/test";
import { EmailScript } from "../../service/account/profile";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";

// Errors that the tests bring about themselves: an answer with status 500, an aborted script and a
// storage without room.
test.use({
  allowedErrors: [/status of 50|ERR_FAILED|exceeded the quota/],
  contextOptions: { reducedMotion: "reduce" },
});

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
/**
 * Matches a part of the name, as a row also contains its current value: the one for "Color scheme"
 * holds "Dark" once that is chosen. `button` is exact, so that a short name doesn't find longer
 * ones.
 */
const row = (page: Page, name: string) => page.getByRole("button", { name });

async function signIn(page: Page, email = "mira@example.com"): Promise<void> {
  await page.goto("/");
  await chooseAccount(page, email);
}

async function ask(page: Page, question: string): Promise<void> {
  await page.getByRole("textbox", { name: "Message" }).fill(question);
  await button(page, "Send").tap();
  // Waits for the end of the answer, so that the conversation is complete before the page is left.
  await button(page, "Answer again").waitFor();
  await button(page, "Back").tap();
}

/** What the drawer of the home page lists. */
async function titlesOfChats(page: Page): Promise<string[]> {
  await button(page, "Chat History").tap();
  const drawer = page.getByRole("dialog", { name: "Chat History" });
  // `allTextContents` doesn't wait, so a drawer that is still loading would pass for an empty one.
  // Either a title or the note about no chats has to be there first, which is why the questions
  // asked through `ask` must lead to a title with "herons".
  await drawer
    .getByText(/herons|No chat yet/)
    .first()
    .waitFor();
  const titles = await drawer.getByRole("listitem").getByRole("button").allTextContents();
  await page.goBack();
  // Until the drawer is gone, it could catch the caller's next tap.
  await drawer.waitFor({ state: "detached" });
  return titles;
}

test("language and appearance change every open page at once and for good", async ({ page, running }) => {
  const { control } = running.service;
  await signIn(page);
  await button(page, "Profile").tap();
  await row(page, "Color scheme").tap();
  await page.getByRole("radio", { name: "Dark" }).tap();
  await expect(page.locator("html")).toHaveCSS("color-scheme", "dark");
  await button(page, "Back").tap();
  await expect(row(page, "Color scheme")).toContainText("Dark");

  await row(page, "Language").tap();
  // The script for German is cut off only now, so the tap on the language is what fails.
  await page.route(/\/de-.*\.js/, (route) => route.abort());
  await page.getByRole("radio", { name: "Deutsch" }).tap();
  await expect(page.getByText("Network error")).toBeVisible(); // the former one stays
  await expect(page.getByRole("radio", { name: "English" })).toBeChecked();

  // Holds the French script back for two seconds, long enough for English to be tapped before it
  // arrives.
  await page.route(/\/fr-.*\.js/, async (route) => {
    await page.waitForTimeout(2000);
    await route.continue();
  });
  // Begins to wait before the tap, or a quick response could be missed.
  const french = page.waitForResponse(/\/fr-.*\.js/);
  await page.getByRole("radio", { name: "Français" }).tap();
  await page.getByRole("radio", { name: "English" }).tap(); // the user has thought better of it
  await (await french).finished();
  // Gives the late script time to take effect wrongly. Without the pause the check could pass
  // before anything had happened.
  await page.waitForTimeout(300);
  await expect(page.getByRole("radio", { name: "English" })).toBeChecked();

  // Fills the storage to the last character. A piece that fits is added again, and one that
  // doesn't is halved, while a failed `setItem` leaves the old value in place. With room for 10
  // characters, 8 fit, then 8 and 4 fail, 2 fit, then 2 and 1 fail, and at 0.5 the loop ends.
  await page.evaluate(() => {
    for (let size = 2 ** 22; size >= 1; ) {
      try {
        localStorage.setItem("filler", (localStorage.getItem("filler") ?? "") + "x".repeat(size));
      } catch {
        size /= 2;
      }
    }
  });
  // What fails this time is not the loading but the storing of the choice, and the page must not
  // change its language without it.
  await page.getByRole("radio", { name: "Français" }).tap();
  await expect(page.getByText("Your browser has no room left")).toBeVisible();
  await expect(page.getByRole("radio", { name: "English" })).toBeChecked();
  await expect(page.locator("html")).toHaveAttribute("lang", "en");
  // The next choice needs room to be stored.
  await page.evaluate(() => localStorage.removeItem("filler"));

  await page.getByRole("radio", { name: "العربية" }).tap();
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");
  await page.goBack();
  await expect(row(page, "العربية")).toBeVisible();
  // Looks at the latest request again and again, because one with the new language may come only
  // after the page has changed.
  await expect.poll(() => control.requests.at(-1)?.headers["x-client-locale"]).toBe("ar");

  await page.reload();
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");
  await expect(page.locator("html")).toHaveCSS("color-scheme", "dark");
});

test("a name is saved at once while the service is silent about all that refreshes by itself", async ({
  page,
  running,
}) => {
  // Set up before the sign-in, so that the calls made at the start meet the silence too. The check
  // at the end waits 10 s, less than the 20 s after which a silent call is given up, so a save
  // that waited for one of them would fail it.
  for (const path of ["/custom_bot", "/app_config", "/version", "/mobile", "/user_client_config", "/user_behavior"]) {
    running.service.control.failNext(path, { silence: true }, 100);
  }
  await signIn(page, "noor@example.com");
  await button(page, "Profile").tap();
  await row(page, "noor@example.com").tap();
  await row(page, "Name").tap();
  await page.getByPlaceholder("Name").fill("Noor by the Sea");
  await button(page, "Save").tap();
  // A silent call is given up after 20 s.
  await expect(row(page, "Noor by the Sea")).toBeVisible({ timeout: 10_000 });
});

test("a name and a picture show wherever the user is shown, and what is refused stays as it was", async ({ page }) => {
  test.slow();
  await signIn(page, "noor@example.com"); // whose name no other test reads
  await button(page, "Profile").tap();
  await row(page, "noor@example.com").tap();
  await row(page, "Name").tap();
  const field = page.getByPlaceholder("Name");
  // Only the beginning is compared, since the test above may already have renamed this account to
  // "Noor by the Sea".
  await expect(field).toHaveValue(/^Noor/);
  await expect(button(page, "Save")).toBeDisabled();
  await field.fill("  Admin ");
  await button(page, "Save").tap();
  await expect(page.getByText("This name is not allowed")).toBeVisible();
  // The refused name stays in the field for correction, without its leading blanks: "  Admin " has
  // become "Admin ".
  await expect(field).toHaveValue("Admin ");
  await field.fill("Noor of the Hills");
  await button(page, "Save").tap();
  await expect(row(page, "Noor of the Hills")).toBeVisible();

  // Draws a green picture twice as wide as high, so that a square one later on proves that it was
  // cropped. The bytes leave the page as a plain array, from which `Buffer.from` makes the file.
  const photo = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(600, 300);
    const context = canvas.getContext("2d")!;
    context.fillStyle = "rgb(0 128 0)";
    context.fillRect(0, 0, 600, 300);
    return [...new Uint8Array(await (await canvas.convertToBlob({ type: "image/jpeg" })).arrayBuffer())];
  });
  // The wait for the file chooser has to begin before the tap that opens it.
  const choosing = page.waitForEvent("filechooser");
  await row(page, "Click to change avatar").tap();
  await (await choosing).setFiles({ name: "hill.jpg", mimeType: "image/jpeg", buffer: Buffer.from(photo) });
  await button(page, "Done").tap();
  await expect(page.getByText("Success").last()).toBeVisible();
  await button(page, "Back").tap();
  await expect(row(page, "Noor of the Hills")).toBeVisible();
  // Tells whether the picture is square and green. It is shrunk to a single pixel whose second
  // value, index 1, is the green one: 128 was painted, and more than 100 leaves room for the
  // losses of JPEG. A picture that hasn't loaded yet gives [true, false], as both its sides are 0
  // and nothing is drawn, so the poll goes on.
  const colour = () =>
    page
      .getByRole("main")
      .last()
      .locator("img")
      .first()
      .evaluate((image: HTMLImageElement) => {
        const context = new OffscreenCanvas(1, 1).getContext("2d")!;
        context.drawImage(image, 0, 0, 1, 1);
        return [image.naturalWidth === image.naturalHeight, context.getImageData(0, 0, 1, 1).data[1]! > 100];
      });
  await expect.poll(colour).toEqual([true, true]);
});

test("each workspace has its own chats, and a change that fails changes nothing", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  await signIn(page, "tomas@example.com");
  await page.reload(); // only a sign-in begins with the choice of a workspace
  await ask(page, "Where do herons sleep?");
  const openWorkspaces = async () => {
    await button(page, "Profile").tap();
    await row(page, "tomas@example.com").tap();
    await button(page, "Switch Team").tap();
  };
  await openWorkspaces();
  await row(page, "Old Harbour").tap();
  await page.getByRole("dialog").last().getByRole("button").last().tap();

  control.failNext("/user/me", { status: 500 });
  // Read before the attempt and compared after it: a switch that fails must leave the user in the
  // session they had.
  const session = await page.evaluate(() => localStorage.getItem("session_id"));
  await button(page, "Switch Team").tap();
  await row(page, "Lighthouse").tap();
  await expect(page.getByText("Request failed")).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem("session_id"))).toBe(session);

  await button(page, "Switch Team").tap();
  await row(page, "Lighthouse").tap();
  await page.getByText("Switched to「Lighthouse」").waitFor();
  expect(await titlesOfChats(page)).toEqual([]);
  await page.reload();
  // Asked again after a reload, to see that the new workspace lasts and doesn't show the other
  // one's chat.
  expect(await titlesOfChats(page)).toEqual([]);

  await openWorkspaces();
  await row(page, "Personal").tap();
  await page.waitForURL(/\/home$/);
  // The chat was only out of sight. Its title comes from the question: "Where do herons sleep?"
  // has become "Do herons sleep".
  expect(await titlesOfChats(page)).toEqual(["Do herons sleep"]);
});

test("an account is deleted with the code from the e-mail, and its owner begins anew", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  await signIn(page, "mira@example.com");
  await ask(page, "Where do herons sleep?");
  await page.goto("/home/delete_account");
  await row(page, "Delete Account").tap();
  const sheet = page.getByRole("dialog", { name: "Delete Account" });
  await sheet.getByRole("button", { name: "Send Code" }).tap();
  // Once one e-mail is recorded, `sent[0]` can be read below.
  await expect.poll(() => control.of(EmailScript).sent).toHaveLength(1);
  await sheet.getByPlaceholder("Enter Verification Code").fill("wrong");
  await sheet.getByPlaceholder("Additional details").fill("It was nice.");
  // A code and further details aren't enough; the button stays disabled until a reason is ticked.
  await expect(sheet.getByRole("button", { name: "Delete Account" })).toBeDisabled();
  await sheet.getByRole("checkbox", { name: "Privacy" }).tap();
  await sheet.getByRole("button", { name: "Delete Account" }).tap();
  await expect(page.getByText("The code is wrong")).toBeVisible();
  await expect(sheet.getByPlaceholder("Additional details")).toHaveValue("It was nice.");

  await sheet.getByPlaceholder("Enter Verification Code").fill(control.of(EmailScript).sent[0]!.code);
  await sheet.getByRole("button", { name: "Delete Account" }).tap();
  await page.waitForURL(/\/signin/);
  // The attempt with the wrong code may have been recorded under the same path, so the last
  // request is the one that counts.
  const request = control.requests.findLast(({ path }) => path === "/user/logoff_with_reason_v2")!;
  // The reasons travel as a JSON string in the body, each at its own place. One that wasn't ticked
  // is sent as an empty string, so only the second is filled here.
  expect(JSON.parse(String(request.body?.reason))).toEqual([
    { reason1: "" },
    { reason2: "Privacy concerns" },
    { reason3: "" },
    { customReason: "It was nice." },
  ]);
  // Entries whose key begins with sixteen hex digits and an underscore must not outlive the
  // account; other keys may stay.
  const kept = await page.evaluate(() => Object.keys(localStorage).filter((key) => /^[0-9a-f]{16}_/.test(key)));
  expect(kept).toEqual([]);

  await chooseAccount(page, "mira@example.com");
  // The same address signs in again, but the old conversation doesn't come back.
  expect(await titlesOfChats(page)).toEqual([]);
});
