import { teamEmail } from "../../service/account/localAccounts";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";
import { expect, signIn, test } from "../web/fixtures";
import { Browser } from "./Browser";

test.use({ allowedErrors: [/Failed to load resource/] });

test("an empty tab leads to searches, favourites and published answers, each account to its own", async ({
  page,
  running,
}) => {
  test.slow();
  const { control } = running.service;
  const browser = new Browser(page);
  const field = page.getByPlaceholder("Search or enter website");
  const favorites = page.getByRole("list", { name: "Favorites" }).getByRole("listitem");
  await browser.declineNotifications();
  await signIn(page);
  await page.goto("/discovery");
  await expect(field).toBeFocused();
  await field.pressSequentially("green");
  await page.reload(); // what waited for the field's answer is gone
  await expect(field).toHaveValue("green");
  await field.press("End");
  await field.pressSequentially(" te");
  // An answer that was published has the same words, below the search page.
  await page.getByRole("button", { name: "How long should green tea steep?", exact: true }).tap();
  await browser.shows("How long should green tea steep?", "How long should green tea steep?");
  await page.goBack();

  // A published answer opens whole, and "back" leads to its place in the list.
  const card = page.getByRole("button", { name: "How to whistle with two fingers" });
  await expect(async () => {
    await page.getByRole("list", { name: "What others asked" }).getByRole("listitem").last().scrollIntoViewIfNeeded();
    await expect(card).toBeVisible({ timeout: 500 });
  }).toPass();
  await card.tap();
  await expect(browser.site.getByText("blow down over the lower lip")).toBeVisible();
  await page.goBack();
  await expect(card).toBeInViewport();

  // The star keeps a page, for the discover page too.
  await browser.tap("Search or enter website");
  await expect(page.getByRole("button", { name: "How long should green tea steep?" }).last()).toBeVisible();
  await browser.enter("shop.test");
  await browser.shows("For a good cup", "shop.test");
  await browser.tap("Favorite");
  await expect(page.getByRole("button", { name: "Unfavorite" })).toBeVisible();
  await browser.tap("More");
  await browser.tap("Favorites");
  await expect(favorites).toHaveCount(5);
  // What is typed is the same page, also without its scheme.
  await browser.tap(/^Add$/);
  await page.getByRole("textbox", { name: "Name" }).fill("Cups");
  await page.getByRole("textbox", { name: "Address" }).fill("shop.test");
  await browser.tap("Confirm");
  await expect(favorites.last()).toContainText("Cups");
  await expect(favorites).toHaveCount(5);
  await favorites.last().getByRole("button", { name: "Pin to top" }).tap();
  await expect(favorites.first()).toContainText("shop.test");
  await page.reload();
  await expect(favorites.first()).toContainText("shop.test");
  await favorites
    .first()
    .getByRole("button", { name: /shop\.test/ })
    .tap();
  await browser.shows("For a good cup", "shop.test");

  // Above the home page nobody waits for the field's answer after a reload.
  await page.goto(`/open?widget=${encodeURIComponent("tessor://tool/search")}`);
  await field.fill("daily.test");
  await page.reload();
  await expect(field).toHaveValue("daily.test");
  await browser.tap(/^Search$/);
  await browser.shows("Good morning", "daily.test");
  await page.goto("/browser/search");
  await browser.enter("shop.test");
  await browser.shows("For a good cup", "shop.test");

  // Without an answer from the service the device still knows what was searched for.
  control.failNext("/search/query_complete", { silence: true }, 99);
  await page.goto("/discovery");
  await field.fill("STEEP");
  await expect(page.getByRole("button", { name: "How long should green tea steep?" }).last()).toBeVisible();

  await page.goto("/");
  await signOut(page);
  await chooseAccount(page, teamEmail);
  await page.goto("/discovery");
  await expect(field).toBeFocused();
  await expect(page.getByRole("heading", { name: "Recent Searches" })).toHaveCount(0);
  await page.goBack();
  await browser.tap("Tabs: 1");
  await expect(page.getByRole("button", { name: "Home", exact: true }).locator("img")).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Discover", exact: true })).toBeVisible();
  await page.goBack(); // there is one of them, however often one looks at the tabs
  await expect(page).toHaveURL("/home");
  await page.goto("/home/favorite_list");
  await expect(favorites).toHaveCount(4);
});
