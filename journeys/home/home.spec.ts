/*
 * Follows the home page through what must survive leaving it: the chosen layout, the open tab,
 * unsent words and the name of an unfinished upload. The tests sign in with `chooseAccount`,
 * change something, then reload, go back or switch tabs and look at what is left. The service is
 * silenced where the page has to manage without its answer, and the last test holds back a script
 * of the app instead.
 */
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";

test("a new installation begins simply, and the other layout stays, with what the service offers", async ({
  page,
  running,
}) => {
  const { control } = running.service;
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await expect(page.getByRole("heading", { name: "How can I help you today?" })).toBeVisible();
  await expect(page.getByRole("heading", { name: "Popular Bots" })).toHaveCount(0);

  // Only the button stores the choice.
  const chooseMode = async () => {
    // The right click opens the choice of layouts. The function stops before anything is
    // confirmed, so that the test can leave once by "Close" and once by "Confirm".
    await page.getByRole("button", { name: "Chat", exact: true }).click({ button: "right" });
    await page.getByRole("radio", { name: "Advanced" }).tap();
  };
  await chooseMode();
  await page.getByRole("button", { name: "Close" }).first().tap();
  await expect(page.getByRole("heading", { name: "Popular Bots" })).toHaveCount(0);
  await chooseMode();
  await page.getByRole("button", { name: "Confirm" }).tap();
  await expect(page.getByRole("heading", { name: "Popular Bots" })).toBeVisible();

  // The selector passes over buttons inside an inert element, so that the tap goes to a banner
  // that can be used.
  await page.locator("button:not([inert] *)", { hasText: "One question, several bots" }).tap();
  await expect(page).toHaveURL(/\/bot_explore/);
  // Requests without a body are passed over by `?.`. The count is polled, since the report may
  // reach the service only after the address has changed.
  const clicks = () => control.requests.filter(({ body }) => body?.event_name === "new_home_banner_click");
  await expect.poll(() => clicks().length).toBe(1);
  await page.getByRole("button", { name: "Back" }).tap();

  // The last known content is there at once, whatever the service does.
  control.failNext("/", { silence: true }, 1000);
  await page.reload();
  await expect(page.getByRole("heading", { name: "Popular Bots" })).toBeVisible();
});

test("unsent words outlive the other tab and the drawer, and a question leaves the input empty", async ({
  page,
  running,
}) => {
  running.service.control.answerNext({ text: "On one leg." });
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  const input = page.getByRole("textbox", { name: "Message" });
  await input.fill("How do herons sleep?");
  await page.getByRole("button", { name: "Explore", exact: true }).tap();
  await expect(page.getByRole("heading", { name: "Discover" })).toBeVisible();
  // The input may still be in the page behind the other tab; `toBeHidden` accepts that as well as
  // its absence.
  await expect(input).toBeHidden();
  await page.getByRole("button", { name: "Chat", exact: true }).tap();
  await page.getByRole("button", { name: "Chat history" }).tap();
  // The open drawer is a step in the browser's history, so going back closes it and stays on the
  // home page with the words in place.
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(input).toHaveValue("How do herons sleep?");

  await page.getByRole("button", { name: "Send" }).tap();
  await expect(page.getByText("On one leg.")).toBeVisible();
  // Going back from the chat leads home, where the sent question must not stand in the input as if
  // it were unsent.
  await page.goBack();
  await expect(page).toHaveURL(/\/home$/);
  await expect(input).toHaveValue("");

  await page.goto("/home?tab=explore");
  await expect(page.getByRole("heading", { name: "Discover" })).toBeVisible();
  await page.getByRole("button", { name: "Chat", exact: true }).tap();
  await input.fill("Where do herons sleep?");
  await page.reload();
  await expect(input).toBeVisible(); // and not the tab that the address had named
  await expect(input).toHaveValue("Where do herons sleep?");

  // As a tab does whose code is gone after an update. Another home page above this one would have an empty input.
  await page.evaluate(() => {
    // `pushState` changes the address without loading anything; the reload then starts the app
    // there, with the former home entry still beneath it in the browser's history.
    history.pushState(null, "", "/home?tab=explore");
    location.reload();
  });
  await expect(page.getByRole("heading", { name: "Discover" })).toBeVisible();
  await page.getByRole("button", { name: "Chat", exact: true }).tap();
  await expect(input).toHaveValue("Where do herons sleep?");
});

test("after the page was loaded anew the words stand there, and a file that was still going up is named", async ({
  page,
  running,
}) => {
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  const input = page.getByRole("textbox", { name: "Message" });
  await input.fill("What does it say?");
  // The upload gets no answer, so it is still unfinished when the page is reloaded.
  running.service.control.failNext("/uploads", { silence: true });
  await page.getByRole("button", { name: "Add photos and files" }).tap();
  // The wait begins before the tap, since an event that fires earlier would be missed. It is
  // awaited only afterwards, because nothing opens the chooser until the tap.
  const choosing = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Choose files" }).tap();
  await (await choosing).setFiles({ name: "plan.txt", mimeType: "text/plain", buffer: Buffer.from("Rest") });
  // The app must have taken the file before the reload, or there would be nothing to name
  // afterwards.
  await page.getByText("plan.txt").waitFor();
  await page.reload();
  await expect(page.getByText("plan.txt: Unable to complete uploading")).toBeVisible();
  await expect(input).toHaveValue("What does it say?");
});

test("a tap shows at once that its page is on its way, however slow the line is", async ({ page }) => {
  // The function inside `new Promise` runs at once, so `arrive` already resolves the promise when
  // the route below first waits for it. The empty function only gives the variable a value until
  // then.
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // Holds back the script of the settings page until `arrive` is called. The part after the hyphen
  // may be anything, as it changes with the build. The route has to stand before the app asks for
  // the script.
  await page.route(/\/assets\/SettingsPage-.*\.js$/, async (route) => {
    await arrival;
    await route.continue();
  });
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await page.getByRole("button", { name: "Profile" }).tap();
  const sign = page.getByRole("img", { name: "Loading..." });
  await expect(sign).toBeVisible();
  // The sign was seen while the script was held, so it can't have depended on its arrival. From
  // here the page may come, and the sign has to go with it.
  arrive();
  await expect(page.getByRole("button", { name: "Chat settings" })).toBeVisible();
  await expect(sign).toHaveCount(0);
});
