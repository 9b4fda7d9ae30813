import type { Page } from "@playwright/test";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";

test.use({ allowedErrors: [/^Blocked autofocusing/] });
test.beforeEach(({ running }) => running.service.control.reset());

const heading = (page: Page, name: string) => page.getByText(name, { exact: true }).first();
const input = (page: Page) => page.getByRole("textbox", { name: "Message" });
const link = (address: string) => `/open?link=${encodeURIComponent(address)}`;

async function signIn(page: Page, email = "mira@example.com"): Promise<void> {
  await page.goto("/");
  await chooseAccount(page, email);
}

test("links open what they name above the home page, once", async ({ page, running }) => {
  test.slow();
  const { control } = running.service;
  await page.goto("/?convId=conv:old"); // dropped, since nobody is signed in
  await chooseAccount(page, "mira@example.com");
  await expect(input(page)).toBeFocused();
  control.addConversations("mira@example.com", [
    {
      id: "conv:old",
      title: "Herons",
      at: Date.now(),
      botUid: "tessor",
      question: "Where do herons sleep?",
      answer: "In trees.",
    },
  ]);

  await page.goto("/?convId=conv:old");
  await expect(page.getByText("In trees.")).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL("/home");
  await page.reload();
  await expect(input(page)).toBeFocused();
  await expect(page).toHaveURL("/home");

  const opened: Readonly<Record<string, string>> = {
    [`/?web=${encodeURIComponent(encodeURIComponent(`${running.service.url}/terms`))}`]: "/webview",
    [link(`${running.url}/?jumpType=in_app&jumpLink=${encodeURIComponent("/bot_explore")}`)]: "/bot_explore",
    [link("tessorsafariextension://app/conversation?id=conv:old")]: "/chat",
    "/open?action=action_chat": "/chat",
    "/open?action=action_feedback": "/feedback",
  };
  for (const [address, path] of Object.entries(opened)) {
    await page.goto(address);
    await expect(page, address).toHaveURL(new RegExp(`^[^?]*${path}(\\?|$)`));
    await page.goBack();
    await expect(page, address).toHaveURL("/home");
  }

  await page.goto("/?jumpType=in_app&jumpLink=%2Fhome%3Ftab%3Dexplore");
  await expect(heading(page, "Discover")).toBeVisible();

  for (const address of [
    "/?convId=conv:gone",
    "/?web=javascript%3Aalert(1)",
    "/?jumpType=browser&jumpLink=javascript%3Aalert(1)",
    "/?jumpType=in_app&jumpLink=%2Fdev",
    "/?jumpType=in_app&jumpLink=%2Fno%2Fsuch%2Fpage",
    "/?web=%25",
    link("https://elsewhere.example/?convId=conv:old"),
    "/open?action=constructor",
  ]) {
    await page.goto(address);
    await expect(page.getByRole("button", { name: "Profile" }), address).toBeVisible();
    await expect(page, address).toHaveURL("/home");
  }
});
