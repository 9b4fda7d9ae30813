/*
 * Tests what reaches the app by way of its service worker: texts and files that other apps share,
 * and push messages. A share is played by a real form post, and a push by the browser's developer
 * protocol, so that the worker itself handles both. The tests need a page that the worker already
 * controls, so they begin with `openWithWorker`. Several then change the account in between, to
 * see that shares and notifications stay with the user they belong to.
 */
import type { BrowserContext, Page, Worker } from "@playwright/test";
import { teamEmail } from "../../service/account/localAccounts";
import { PushScript } from "../../service/push";
import { expect, test } from "../fixtures";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";

// The workers have to be allowed for anything here to work. The patterns cover errors that the
// tests bring about themselves, for instance by going offline.
test.use({ serviceWorkers: "allow", allowedErrors: [/^Blocked autofocusing|Failed to load resource|ERR_INTERNET/] });

const input = (page: Page) => page.getByRole("textbox", { name: "Message" });

/** The page goes through the service worker from here on. */
async function openWithWorker(page: Page): Promise<Worker> {
  await page.goto("/");
  await page.evaluate(async () => {
    await navigator.serviceWorker.ready;
    // `ready` tells that a worker is active, not that it controls this page. Without this loop the
    // next request could still pass it by.
    while (!navigator.serviceWorker.controller) await new Promise((resolve) => setTimeout(resolve, 50));
  });
  return page.context().serviceWorkers()[0]!;
}

interface Shared {
  readonly text?: string;
  readonly files?: readonly (readonly [name: string, size: number])[];
}

/** As the phone hands over what another app shares. */
async function share(page: Page, shared: Shared): Promise<void> {
  // Begins to listen before the form is sent; a quick load could otherwise be over before anyone
  // waits for it.
  const arrived = page.waitForEvent("domcontentloaded");
  // This function runs in the page, so it sees nothing of this module and gets `shared` as a
  // serialized argument.
  await page.evaluate(({ text = "", files = [] }) => {
    const form = document.createElement("form");
    Object.assign(form, { method: "post", action: "/open", enctype: "multipart/form-data" });
    const [words, chosen] = [document.createElement("input"), document.createElement("input")];
    Object.assign(words, { name: "text", value: text });
    Object.assign(chosen, { name: "files", type: "file", multiple: true });
    // A script can't set the files of an input from an array; a `DataTransfer` yields the
    // `FileList` it takes.
    const transfer = new DataTransfer();
    // The content is just zeros, as many as the size says.
    for (const [name, size] of files) transfer.items.add(new File([new Uint8Array(size)], name));
    chosen.files = transfer.files;
    // A file input without a choice would still send an empty file, so it is left out when there
    // are none.
    form.append(words, ...(files.length ? [chosen] : []));
    document.body.append(form);
    form.submit();
  }, shared);
  await arrived;
}

test("what other apps share waits for the sign-in and comes into the home page's input", async ({ page, context }) => {
  // Triples the time limit of this test.
  test.slow();
  await openWithWorker(page);
  // Four cases at once: two files of the same name that must both stay, an empty one, and one of
  // 50 * 2 ** 20 = 52,428,800 bytes, for which the message about the size is expected.
  await share(page, {
    text: "Read these",
    files: [
      ["notes.txt", 3],
      ["notes.txt", 4],
      ["empty.txt", 0],
      ["film.mov", 50 * 2 ** 20],
    ],
  });
  await chooseAccount(page, "mira@example.com");
  await expect(input(page)).toHaveValue("Read these");
  await expect(page.getByText("empty.txt: The file is empty")).toBeVisible();
  await expect(page.getByText(/film.mov: Maximum file size: .?50 MB/)).toBeVisible();
  await expect(page.getByText("notes.txt", { exact: true })).toHaveCount(2);

  // Without a network the post can be answered by the worker alone. The new text is expected on a
  // line below the first, which has to outlast the reload.
  await context.setOffline(true);
  await share(page, { text: "A thought without a network" }); // loads the page anew
  await expect(input(page)).toHaveValue("Read these\nA thought without a network");
  await context.setOffline(false);
  // The sign `%25` must come through as written, not decoded to a bare percent sign.
  await share(page, { text: new URL("/?web=100%25", page.url()).href });
  await expect(input(page)).toHaveValue(/network\n.*web=100%25$/); // a link that opens nothing
  // This link names a page of the app in `jumpLink`, where `%2F` stands for the slash. It is
  // followed instead of landing in the input.
  await share(page, { text: new URL("/?jumpType=in_app&jumpLink=%2Fbot_explore", page.url()).href });
  await expect(page).toHaveURL(/\/bot_explore/);
});

test("what was shared before the sign-in goes along into the workspace that is chosen then", async ({ page }) => {
  await openWithWorker(page);
  // Shared while nobody is signed in, so there is no workspace yet that it could be tied to.
  await share(page, { text: "Read this" });
  await chooseAccount(page, teamEmail, "Lighthouse");
  await expect(input(page)).toHaveValue("Read this");
});

test("a long shared text comes as a file, so that one can write beside it", async ({ page }) => {
  test.slow();
  await openWithWorker(page);
  // 18 characters 50,000 times over make 900,000, and the opening words add 14. The file is
  // expected to be named after the beginning of the text, while the input stays empty.
  await share(page, { text: `A whole book: ${"and so it goes on ".repeat(50_000)}` });
  await chooseAccount(page, "mira@example.com");
  await expect(page.getByText(/^A whole book.*\.txt$/)).toBeVisible();
  await expect(input(page)).toHaveValue("");
});

test("what was shared for one account isn't there for the next", async ({ page, context }) => {
  await openWithWorker(page);
  await chooseAccount(page, "mira@example.com");
  await page.getByRole("button", { name: "Not now" }).tap(); // to notifications, which wait while something is shared
  // A second page in the same context shares the storage and the worker with the first.
  const second = await context.newPage();
  await second.goto("/");
  await share(second, { text: "For nobody else" });
  // Shows that the shared text has arrived at a page that isn't the one in use. That page is
  // closed without taking over, so the text is still waiting when the first one signs out.
  await second.getByRole("button", { name: "Use here" }).waitFor();
  await second.close();
  await signOut(page);
  await chooseAccount(page, "noor@example.com");
  // An input that isn't ready yet would be empty too, so the focus is awaited before the value is
  // checked.
  await expect(input(page)).toBeFocused();
  await expect(input(page)).toHaveValue("");
});

test("what is shared after the session has ended waits for its own user", async ({ page, running }) => {
  test.slow();
  await openWithWorker(page);
  await chooseAccount(page, "mira@example.com");
  await input(page).fill("Half a thought");
  // Ends the sessions at the service alone. The page still shows Mira as signed in until the share
  // loads it anew and it meets the error.
  running.service.control.revokeSessions();
  await share(page, { text: "For Mira alone", files: [["notes.txt", 3]] });
  await page.getByRole("dialog", { name: "Auth Error" }).getByRole("button", { name: "OK" }).tap();
  // Another user comes in between and must see neither the draft nor the shared text.
  await chooseAccount(page, "noor@example.com");
  await page.getByRole("button", { name: "Not now" }).tap(); // to notifications
  await expect(input(page)).toHaveValue("");
  await signOut(page);
  await chooseAccount(page, "mira@example.com");
  // Mira's own draft comes first and the shared text goes on the line below it; the file has
  // waited as well.
  await expect(input(page)).toHaveValue("Half a thought\nFor Mira alone");
  await expect(page.getByText("notes.txt", { exact: true })).toHaveCount(1);
});

/** The browser's own push service needs the internet. */
async function playSubscription(context: BrowserContext): Promise<void> {
  await context.grantPermissions(["notifications"]);
  // Such a script runs in documents loaded afterwards, ahead of their own scripts. This function
  // therefore has to be called before the page is opened.
  await context.addInitScript(() => {
    const subscription = {
      endpoint: "https://push.invalid/1",
      keys: { p256dh: "", auth: "" },
      // Leaves a mark in the storage, which the tests read after the sign-out to see that the
      // subscription was given up.
      unsubscribe: async () => localStorage.setItem("unsubscribed", "1"),
    };
    // Both ways to a subscription give the same object, whether the app asks for an existing one
    // or for a new one.
    PushManager.prototype.subscribe = async () => subscription as never;
    PushManager.prototype.getSubscription = async () => subscription as never;
  });
}

/** What the service worker has, as far as a tap on a notification needs it. */
interface WorkerScope extends EventTarget {
  readonly registration: ServiceWorkerRegistration;
  readonly NotificationEvent: new (type: string, options: { notification: Notification }) => Event;
  /**
   * Kept on the worker's global object, because two separate calls of `evaluate` need it: one sets
   * it, the other waits for it.
   */
  shown?: Promise<void>;
}

test("a notification opens its chat once, and none comes after the sign-out", async ({ page, context, running }) => {
  test.slow();
  const { control } = running.service;
  // Keeps the order of arrival, so `at(-1)` is the latest request to that path.
  const asked = (path: string) => control.requests.filter((request) => request.path === path);
  await playSubscription(context);
  const worker = await openWithWorker(page);
  await chooseAccount(page, "mira@example.com");
  await expect.poll(() => asked("/device/event/login")).toHaveLength(1);
  expect(asked("/push/devices").at(-1)?.body?.topics).toEqual(["lang_en", "active_user", "android_active_user"]);

  // Asks the service for an answer with a notification, whose message is later delivered by hand.
  // The test then goes back home, so that the chat can be reached through the notification.
  await input(page).fill("Please notify me in 1 s");
  await page.getByRole("button", { name: "Send", exact: true }).tap();
  await expect.poll(() => control.of(PushScript).notifications).toHaveLength(1);
  await page.getByRole("button", { name: "Answer again" }).waitFor();
  await page.goBack();
  await expect(page).toHaveURL("/home");

  const devTools = await context.newCDPSession(page);
  // The listener is in place before `ServiceWorker.enable`, which makes the browser report its
  // registrations. An update may come with an empty list, hence the check.
  const registered = new Promise<string>((resolve) => {
    devTools.on("ServiceWorker.workerRegistrationUpdated", ({ registrations }) => {
      if (registrations[0]) resolve(registrations[0].registrationId);
    });
  });
  await devTools.send("ServiceWorker.enable");
  // To ask for the notifications while the browser still shows one makes it forget that one.
  await worker.evaluate(() => {
    const scope = globalThis as unknown as WorkerScope;
    // Bound before the method is replaced, since the original needs the registration as its
    // `this`.
    const show = scope.registration.showNotification.bind(scope.registration);
    scope.shown = new Promise((resolve) => {
      // `shown` settles when the browser has finished showing the notification, not when the
      // worker asks for it.
      scope.registration.showNotification = (...message) => show(...message).then(resolve);
    });
  });
  // Hands the recorded message straight to the worker under its registration, without any push
  // service between them.
  await devTools.send("ServiceWorker.deliverPushMessage", {
    origin: running.url,
    registrationId: await registered,
    data: JSON.stringify(control.of(PushScript).notifications[0]),
  });
  // The system's own notification is outside the page and can't be tapped from here, so the click
  // is sent to the worker as an event with the real notification in it.
  await worker.evaluate(async () => {
    const scope = globalThis as unknown as WorkerScope;
    await scope.shown;
    const notification = (await scope.registration.getNotifications())[0]!;
    scope.dispatchEvent(new scope.NotificationEvent("notificationclick", { notification }));
  });
  await expect(page).toHaveURL("/chat");
  const messages = page.getByRole("list", { name: "Chat" }); // the page that was left may still move away
  await expect(messages.getByText("Please notify me in 1 s")).toBeVisible();
  // Back at home, a reload must not open the chat a second time.
  await page.goBack();
  await page.reload();
  await expect(input(page)).toBeFocused();
  await expect(page).toHaveURL("/home");

  await page.goto("/home/settings_language");
  // Each change of language has to send the topics anew. English comes last, so that the following
  // steps find the language the test began with.
  for (const [language, topic] of [
    ["Deutsch", "lang_de"],
    ["English", "lang_en"],
  ] as const) {
    await page.getByRole("radio", { name: language }).tap();
    await expect.poll(() => asked("/push/devices").at(-1)?.body?.topics).toContain(topic);
  }

  await page.goto("/");
  // The service refuses the request with a 500, yet the sign-out has to go through and the
  // browser's subscription has to end. One request is expected, so there is no second try.
  control.failNext("/device/event/logout", { status: 500 });
  await signOut(page);
  expect(asked("/device/event/logout")).toHaveLength(1);
  expect(await page.evaluate(() => localStorage.getItem("unsubscribed"))).toBe("1");
});

test("who is signed out from outside hears no more either, whichever page is open", async ({
  page,
  context,
  running,
}) => {
  const { control } = running.service;
  await playSubscription(context);
  await openWithWorker(page);
  await chooseAccount(page, "mira@example.com");
  // Waits until the device is registered; only then is there something for the sign-out to undo.
  await expect.poll(() => control.requests.some(({ path }) => path === "/device/event/login")).toBe(true);
  // Leaves the home page first, so that another page is the one to find the session gone.
  await page.goto("/bot_explore");
  control.revokeSessions();
  // The page learns of the revoked session by asking the service again, which the reload brings
  // about.
  await page.reload();
  await expect(page).toHaveURL(/\/signin/);
  expect(await page.evaluate(() => localStorage.getItem("unsubscribed"))).toBe("1");
});
