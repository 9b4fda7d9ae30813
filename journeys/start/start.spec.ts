/*
 * Starts the app while something is wrong: a silent service, a database engine that doesn't
 * arrive, code or texts that fail to load, storage that is full or refused. Where a request has to
 * fail, a route in the browser catches it by the name of the built file, so these tests depend on
 * how the build names its files. What counts is what a person then sees on the page.
 */
import { expect, test } from "../fixtures";
import { chooseAccount } from "./chooseAccount";
import { openDevice } from "./device/openDevice";
import { signIn } from "./device/signIn";

test.use({ allowedErrors: [/ERR_FAILED/] });

test("what the device knows is there before the service answers anything", async ({ context, running }) => {
  const device = await openDevice(context, running.url);
  await signIn(device);
  await device.evaluate(() =>
    appServices.conversationRepository.insertOrUpdateConversationList({
      items: [{ conversationId: "conv:1", chatBotUid: "tessor", title: "Herons", createdAt: 1, updatedAt: 1 }],
      askedAt: Date.now(),
    }),
  );
  // One tab at a time works with the data, so this one closes before the next opens.
  await device.close();

  // The silence begins after the sign-in and the stored conversation, so what the new page shows
  // has to come from the device.
  running.service.control.failNext("/", { silence: true }, 1000);
  const page = await context.newPage();
  await page.goto("/");
  await page.getByRole("button", { name: "Chat history" }).tap();
  await expect(page.getByText("Herons")).toBeVisible();
  await page.keyboard.press("Escape");
  await page.getByRole("button", { name: "Profile" }).tap();
  await expect(page.getByText("Mira Holt")).toBeVisible();
});

test("the home page opens while the database's engine is still on its way", async ({ page }) => {
  // The handler neither answers nor aborts, which leaves the request pending for the whole test.
  await page.route("**/*.wasm", () => {});
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await page.getByRole("button", { name: "Profile" }).waitFor();
  await page.reload();
  await expect(page.getByRole("button", { name: "Profile" })).toBeVisible();
});

test("a page whose code doesn't come says so, and leads on", async ({ page }) => {
  await page.route("**/assets/index-*.js", (route) => route.abort());
  await page.goto("/");
  await expect(page.getByText("Tessor can't be reached")).toBeVisible();
  // The link can only lead on if the code may load again before the tap.
  await page.unroute("**/assets/index-*.js");
  await page.getByRole("link", { name: "Reload" }).tap();
  await expect(page.getByRole("button", { name: "Continue with Google" })).toBeVisible();
  await expect(page.getByText("Tessor can't be reached")).toHaveCount(0);
});

test("a sign-in after an update leads to the new version's home page", async ({ page }) => {
  let isUpdated = false;
  await page.route("**/assets/HomePage-*.js", (route) => (isUpdated ? route.continue() : route.abort()));
  await page.goto("/");
  // Set after the first visit, so the next request for the page marks the update. From then on the
  // route above lets the HomePage file through.
  await page.route("/", (route) => {
    isUpdated = true;
    return route.fulfill({ body: '<script type="module" src="/assets/new.js"></script>' });
  });
  await chooseAccount(page, "mira@example.com");
  await expect(page.getByRole("button", { name: "Profile" })).toBeVisible();
});

test("a tap on a way to sign in opens the new version after an update", async ({ page }) => {
  let isUpdated = false;
  await page.route("**/assets/chooseLocalAccount-*.js", (route) => (isUpdated ? route.continue() : route.abort()));
  await page.goto("/");
  await page.route(
    "/",
    (route) => {
      isUpdated = true;
      return route.fulfill({ body: '<script type="module" src="/assets/new.js"></script>' });
    },
    { times: 1 },
  );
  // Listening starts before the tap, or a quick reload could be over before anybody waits for it.
  // The load of the first visit has already passed and doesn't count.
  const reloaded = page.waitForEvent("load");
  await page.getByRole("button", { name: "Continue with Google" }).tap();
  await reloaded;
  await chooseAccount(page, "mira@example.com");
  await expect(page.getByRole("button", { name: "Profile" })).toBeVisible();
});

test("what a bad network loses of the app is asked for again", async ({ page }) => {
  const lost = new Set<string>();
  await page.route(/\.css$|register-.*\.js$/, (route, request) => {
    // The first request for an address is aborted and a repeated one passes, so a file arrives
    // only if it is asked for again.
    const isLost = !lost.has(request.url());
    lost.add(request.url());
    return isLost ? route.abort() : route.fallback();
  });
  await page.goto("/");
  await chooseAccount(page, "mira@example.com");
  await expect(page.getByRole("textbox", { name: "Message" })).toHaveCSS("resize", "none");
  // Shows that the pattern really caught files. If the build named them otherwise, nothing would
  // be lost and the test would prove nothing.
  expect(lost.size).toBeGreaterThan(10);
});

test("what other apps left on the device stops nothing, and a browser that stores nothing is told of", async ({
  page,
}) => {
  await page.goto("/");
  await page.evaluate(() => {
    // The value isn't valid JSON, so parsing it without care would throw.
    for (const key of ["session_id", "CurrentUid", "locale", "LocalDeviceId"]) localStorage.setItem(key, "{not ours");
    sessionStorage.setItem("pages", "{not ours");
    // Fills the session storage from 4,194,304 characters down to 1. A piece that doesn't fit
    // throws and is skipped, the next is half as long, and each has its own key, so hardly any
    // room is left at the end.
    for (let size = 2 ** 22; size >= 1; size /= 2) {
      try {
        sessionStorage.setItem(`${size}`, "x".repeat(size));
      } catch {} // a smaller piece may still find room
    }
  });
  await page.reload();
  await chooseAccount(page, "mira@example.com");
  const tab = page.getByRole("navigation").getByRole("button", { name: "Explore" });
  await tab.tap();
  await expect(tab).toHaveAttribute("aria-current", "page");
  // Runs before the page's own scripts from the next load on, so even the first look at
  // localStorage throws.
  await page.addInitScript(() => {
    Object.defineProperty(window, "localStorage", {
      get() {
        throw new DOMException("refused", "SecurityError");
      },
    });
  });
  await page.reload();
  await expect(page.getByText("keeps Tessor from storing anything")).toBeVisible();
});

test.describe("on a phone that speaks Arabic", () => {
  test.use({ locale: "ar-EG" });

  test("the app speaks it too, and English when the texts can't be fetched", async ({ page }) => {
    await page.goto("/");
    await expect(page.getByRole("button").first()).toHaveText(/[\u0600-\u06ff]/);
    await expect(page.locator("html")).toHaveAttribute("dir", "rtl");

    // The browser still asks for Arabic and only the texts are missing, so the direction has to
    // follow the language shown.
    await page.route("**/assets/ar-*.js", (route) => route.abort());
    await page.reload();
    await expect(page.getByRole("button", { name: "Continue with Google" })).toBeVisible();
    await expect(page.locator("html")).not.toHaveAttribute("dir", "rtl");
  });
});
