/*
 * Two tabs of one browser context share their storage and pass the data back and forth with the
 * button "Use here". Then the first signs out, and the second has to follow by itself.
 */
import { expect, test } from "../fixtures";
import { chooseAccount } from "./chooseAccount";
import { signOut } from "./signOut";

test("one tab at a time works with the data, and the others follow a change of the account", async ({
  page: first,
  context,
}) => {
  const paused = "You are using Tessor in another tab now. This one has paused.";
  await first.goto("/");
  await chooseAccount(first, "mira@example.com");

  const second = await context.newPage();
  await second.goto("/");
  await expect(second.getByText("Tessor is open in another tab.")).toBeVisible();
  await second.getByRole("button", { name: "Use here" }).tap();
  await expect(second.getByRole("button", { name: "Profile" })).toBeVisible();
  await expect(first.getByText(paused)).toBeVisible();

  await first.getByRole("button", { name: "Use here" }).tap();
  await expect(second.getByText(paused)).toBeVisible();

  await signOut(first);
  await expect(second).toHaveURL(/\/signin/);
  // Following to the sign-in page doesn't give this tab the data, which the first one still holds.
  await expect(second.getByText("Tessor is open in another tab.")).toBeVisible();
});
