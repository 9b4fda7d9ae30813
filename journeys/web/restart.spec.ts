import { execFileSync } from "node:child_process";
import { expect, test } from "./fixtures";
import { servicePage } from "./servicePage";

test.use({ allowedErrors: [/Failed to load resource/] });

/** The process for web pages of the host that runs in this one. */
const pagesProcess = () => Number(execFileSync("pgrep", ["-P", String(process.pid), "-f", "pages.process"]));

test("somebody who is signing in while the host begins anew gets in at the first try", async ({ page }) => {
  await page.goto("/");
  await page.getByRole("button", { name: "Continue with Email" }).tap();
  const frame = await servicePage(page);
  // Further calls pass the page's worker by, and with it the key by which the host knows the page.
  await frame.locator("body").evaluate(async () => {
    for (let calls = 0; calls < 10; calls++) await (await fetch("")).text();
  });
  process.kill(pagesProcess(), "SIGKILL");
  await frame.getByLabel("E-mail address").fill("ada@example.com");
  await frame.getByRole("button", { name: "Continue" }).click();
  await expect(page).toHaveURL(/\/home/);
});
