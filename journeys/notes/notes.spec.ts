/*
 * Follows notes through their life in one long test: edited, created, shared, deleted, and each
 * time the list has to show the result. The notes themselves are edited on a page of the service
 * inside the app, reached through servicePage, while the list and the dialogs belong to the app.
 * The steps build on each other, so their order matters: the note edited first is the one deleted
 * later.
 */
import { NoteScript } from "../../service/notes/notes";
import { TestClient } from "../../service/testClient";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { servicePage } from "../web/servicePage";

// A call that tests let fail and a note that is private are errors on the console.
test.use({ allowedErrors: [/Failed to load resource/], permissions: ["clipboard-read", "clipboard-write"] });

test("notes are written, shared and deleted, and the list follows", async ({ page, request, running }) => {
  const { control } = running.service;
  const notes = page.getByRole("list", { name: "Memo" }).getByRole("listitem");
  // Set before the list is first loaded; the last of these notes is what the scrolling at the end
  // looks for.
  control.of(NoteScript).further = 36;
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await page.goto(`/home/memo?uri=${encodeURIComponent(`${running.url}/webapp/memo/detail`)}`);
  await notes.filter({ hasText: "House rules" }).getByRole("button").first().tap();
  await (await servicePage(page)).getByLabel("Title").fill("House rules, again");
  await page.goBack();
  await expect(notes.first()).toContainText("House rules, again");

  await page.getByRole("button", { name: "Create a Memo" }).tap();
  const editor = await servicePage(page);
  await editor.getByLabel("Title").fill("For everybody");
  await editor.getByRole("button", { name: "Share" }).tap();
  const share = page.getByRole("button", { name: "Share Link" });
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await share.tap();
  await expect.poll(copied).toContain("/webapp/memo/detail?id=");
  const link = await copied();
  // This request does not carry the session of the page, so it sees what a stranger with the link
  // would see.
  expect((await request.get(link)).status()).toBe(404);
  await page.getByRole("radio", { name: "Anyone with link" }).tap();
  // Emptied so that the link copied before cannot pass for a new copy. After the failed call it
  // must still be empty: a link that does not work yet is not handed out.
  await page.evaluate(() => navigator.clipboard.writeText(""));
  control.failNext("/note/set_share_config", { closed: true });
  await share.tap();
  await page.getByText("Request failed").waitFor();
  expect(await copied()).toBe("");
  await share.tap();
  await expect.poll(copied).toBe(link);
  expect(await (await request.get(link)).text()).toContain("For everybody");
  // Plays a browser that refuses to write to the clipboard. The link then has to be shown, so that
  // it can be copied by hand.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new DOMException("too long after the tap", "NotAllowedError"));
  });
  await share.tap();
  await expect(page.getByRole("dialog").getByText(link)).toBeVisible();
  await page.getByRole("button", { name: "Cancel" }).tap();
  await page.keyboard.press("Escape");

  const confirm = page.getByRole("dialog", { name: "Delete this Memo" }).getByRole("button", { name: "Delete" });
  await editor.getByRole("button", { name: "Delete" }).tap();
  await confirm.tap();
  await expect(notes.first()).toContainText("House rules, again");
  // Looked up at each use, so it means the button of whichever note is first at that moment.
  const remove = notes.first().getByRole("button", { name: "Delete" });
  await remove.press("Enter");
  await confirm.waitFor();
  await page.keyboard.press("Escape");
  await expect(remove).toBeFocused();
  await expect(remove).toBeInViewport(); // not behind the end of its row
  control.failNext("/note/delete", { closed: true });
  // The first round meets the cut connection, the second goes through. The check at the start of
  // the second shows that the note is still there after the failure.
  for (const message of ["Request failed", "Delete successfully"]) {
    await expect(notes.first()).toContainText("House rules, again");
    await remove.tap();
    await confirm.tap();
    await page.getByText(message).last().waitFor();
  }
  await expect(notes.filter({ hasText: "House rules" })).toHaveCount(0);

  const otherDevice = await new TestClient(running.service).signIn();
  const [gone] = (await otherDevice.ask("/note/list", { limit: 1, offset: 0 })).data.items;
  // The list on the page does not know of this yet and still shows the note. Deleting there what
  // is already gone must remove the row all the same.
  await otherDevice.ask("/note/delete", { uid: gone.uid });
  await expect(notes.first()).toContainText(gone.title);
  await remove.tap();
  await confirm.tap();
  await expect(notes.filter({ hasText: gone.title })).toHaveCount(0);

  // Reaching the end of the list can bring further notes, which makes another one the last, so the
  // scrolling is repeated until number 36 is there.
  await expect(async () => {
    await notes.last().scrollIntoViewIfNeeded();
    await expect(notes.last()).toContainText("Note 36", { timeout: 500 });
  }).toPass();
});
