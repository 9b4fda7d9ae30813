import { expect, test } from "../fixtures";

test.use({ locale: "de-DE", allowedErrors: [/Cross-Origin-Opener-Policy/] });

test("without https the app says what it needs", async ({ page, running }) => {
  // Any name but localhost counts as insecure over http.
  await page.route("http://plain.example/**", async (route) => {
    const { pathname } = new URL(route.request().url());
    await route.fulfill({ response: await route.fetch({ url: running.url + pathname }) });
  });
  await page.goto("http://plain.example/");
  await expect(page.getByText("sichere Verbindung")).toBeVisible();
  await page.unrouteAll({ behavior: "wait" }); // the icon may still be on its way
});
