/*
 * Walks through signing in, being signed out and changing accounts, in a real browser against a
 * running app and its service. Sign-in goes through the service's page in a frame, which hands a
 * session to the app over JSBridge, or through the list of Google accounts. The tests look at both
 * ends: what the browser shows and keeps, and which requests the service has noted. Failures are
 * ordered from the service's control just before the step that is to meet them.
 */
import type { Page } from "@playwright/test";
import { expect, test } from "../fixtures";
import { serviceFrame } from "../web/servicePage";

test.use({
  allowedErrors: [/^Blocked autofocusing|status of 50/],
  contextOptions: { reducedMotion: "reduce" }, // a click in a frame misses its button while the page slides in
});

const googleButton = (page: Page) => page.getByRole("button", { name: "Continue with Google" });
const emailButton = (page: Page) => page.getByRole("button", { name: "Continue with Email" });

async function enterEmail(page: Page, email: string): Promise<void> {
  const frame = page.frameLocator("iframe:not([hidden])");
  await frame.getByLabel("E-mail address").fill(email);
  await frame.getByRole("button", { name: "Continue" }).click();
}

/** Has the service's page in the frame open a session for each address and hand it over to the app. */
async function handOverSessions(page: Page, ...emails: string[]): Promise<void> {
  const frame = await serviceFrame(page);
  // This runs within the frame, so /login leads to the service's page's own origin, and JSBridge
  // is the one that this page has.
  await frame.evaluate(async (emails) => {
    const { JSBridge } = window as unknown as { JSBridge: { call(name: string, data: object): void } };
    const sessionIds = emails.map(async (email) => {
      const reply = await fetch("/login", { method: "POST", body: new URLSearchParams({ email }) });
      return (await reply.json()).data.session_id;
    });
    // All sessions are there before the first is handed over, so the calls follow each other
    // without a pause, in the order of the addresses.
    for (const sessionId of await Promise.all(sessionIds)) JSBridge.call("saveSessionId", { sessionId });
  }, emails);
}

/** What this browser still has of a session. */
async function sessionTraces(page: Page): Promise<unknown[]> {
  // Taken from the browser's context, since document.cookie would leave out cookies that scripts
  // can't read.
  const cookies = await page.context().cookies(page.url());
  const stored = await page.evaluate(() => ["session_id", "CurrentUid"].map((key) => localStorage.getItem(key)));
  // Names of cookies and values from the storage stand in one list, so an empty one means that
  // neither is left.
  return [...cookies.map(({ name }) => name), ...stored.filter((value) => value !== null)];
}

test("an e-mail address signs in on the service's own page, and the session outlives a restart", async ({
  page,
  context,
  running,
}) => {
  await page.goto("/");
  await emailButton(page).tap();
  await page.frameLocator("iframe:not([hidden])").getByLabel("E-mail address").waitFor();
  await page.reload(); // as a phone does with an app in the background, while its user looks for a mail
  await enterEmail(page, "ada@example.com");
  await expect(page).toHaveURL(/\/home/);

  // A new page in the same context keeps cookies and storage but nothing that the old page had in
  // memory.
  await page.close();
  const later = await context.newPage();
  await later.goto("/");
  await expect(later).toHaveURL(/\/home/);
  await later.getByRole("button", { name: "Profile" }).tap();
  await expect(later.getByText("ada@example.com")).toBeVisible();

  // The last such request is the one to look at, as the sign-in before the restart has asked for
  // the user too.
  const { cookie = "" } = running.service.control.requests.findLast(({ path }) => path === "/user/me")!.headers;
  expect(cookie).toMatch(/^session_id=.+/);
  const readable = await later.evaluate(() => document.cookie + JSON.stringify(localStorage));
  // The name is cut off, so that the bare session is looked for: scripts of the page must not find
  // it under any name.
  expect(readable).not.toContain(cookie.slice("session_id=".length));
});

test("an account whose address isn't confirmed takes the road over the web page", async ({ page, running }) => {
  await page.goto("/");
  await googleButton(page).tap();
  const june = page.getByRole("button", { name: "june@example.com" });
  await june.waitFor();
  await page.waitForTimeout(300); // the list comes up under the finger: nobody taps it sooner, and the app lets no one
  await june.tap();
  await page.frameLocator("iframe:not([hidden])").getByRole("button", { name: "Yes, sign me in" }).click();
  await expect(page).toHaveURL(/\/home/);

  const opened = running.service.control.requests.find(({ path }) => path === "/email-auth")!;
  const query = Object.fromEntries(new URLSearchParams(opened.query));
  expect(query).toMatchObject({ need_verify: "ture", email: "june@example.com", locale: "en" });
  // The account travels as JSON text within the query. It is compared as a string, so the order of
  // its fields counts as well.
  expect(query.user_info).toBe('{"code":0,"msg":"ok","email":"june@example.com","name":"June Abara"}');
});

test("a sign-in that fails or is given up leaves nothing behind, and the next one works", async ({ page, running }) => {
  const { control } = running.service;
  await page.goto("/");
  // A whole sign-in may fail within the half second in which its button takes no other tap.
  const chooseMira = async () => {
    const mira = page.getByRole("button", { name: "mira@example.com" });
    await expect(async () => {
      // isHidden answers at once without waiting, so a list that is already up gets no second tap
      // on the button behind it. A tap that came to nothing is repeated by toPass.
      if (await mira.isHidden()) await googleButton(page).tap({ timeout: 500 });
      await expect(mira).toBeVisible({ timeout: 500 });
    }).toPass();
    await mira.tap();
  };

  await googleButton(page).tap();
  await page.getByRole("button", { name: "Close" }).tap();
  await emailButton(page).tap();
  await page.getByRole("button", { name: "Back" }).tap();
  // Closing the list and going back from the web page both end before anybody asks who the user
  // is.
  expect(control.requests.filter(({ path }) => path === "/user/me")).toEqual([]);

  // This failure stands in the answer's body as a code and a message, and the app shows both.
  control.failNext("/user/android_google_oauth2_cb", { body: { code: 7, msg: "not today" } });
  await chooseMira();
  await expect(page.getByText("(7:not today)")).toBeVisible();
  expect(await sessionTraces(page)).toEqual([]);

  // One step later than before: the call that failed above now goes through, and the question for
  // the user fails. What has been stored by then must go again.
  control.failNext("/user/me", { status: 500 });
  await chooseMira();
  await expect(page.getByText("UserInfo get failed")).toBeVisible();
  await expect(googleButton(page)).toBeVisible();
  // Polled, because the button can be back before the last trace is gone.
  await expect.poll(() => sessionTraces(page)).toEqual([]);

  await chooseMira();
  await expect(page).toHaveURL(/\/home/);
});

test("a refused session signs out once and says why, each time", async ({ page, running }) => {
  await page.goto("/");
  // The second round shows that the first sign-out left nothing that would hold up a new session
  // or swallow the next message.
  for (let round = 0; round < 2; round++) {
    await emailButton(page).tap();
    await enterEmail(page, "rosa@example.com");
    await expect(page).toHaveURL(/\/home/);

    await page.goto("about:blank"); // calls of the running page would be refused before it goes
    running.service.control.revokeSessions("rosa@example.com");
    await page.goto("/"); // several calls are refused at once
    await expect(page).toHaveURL(/\/signin\?source=auth-error/);
    await page.getByRole("dialog", { name: "Auth Error" }).getByRole("button", { name: "OK" }).tap();
    // One OK has to be enough. Were a dialog opened for each refused call, others would still be
    // there.
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await expect.poll(() => sessionTraces(page)).toEqual([]);
  }
});

test("only the page in the frame hands over a session, not a frame within it", async ({ page, running }) => {
  // Opened outside the browser, so the session is a real one that the app can't have met in any
  // other way.
  const response = await fetch(`${running.service.url}/login`, {
    method: "POST",
    body: new URLSearchParams({ email: "stranger@example.com" }),
  });
  const { session_id: sessionId } = ((await response.json()) as { data: { session_id: string } }).data;

  await page.goto("/");
  await emailButton(page).tap();
  await page.frameLocator("iframe:not([hidden])").getByLabel("E-mail address").waitFor();
  const frame = await serviceFrame(page);
  const answer = await frame.evaluate(async (sessionId) => {
    const request = JSON.stringify({ apiName: "saveSessionId", data: { sessionId } });
    const script = document.createElement("script");
    // The request is a string within the message, and the second JSON.stringify makes it a literal
    // in the script's text.
    script.text = `top.postMessage({ bridge: "JSBridge", call: 1, request: ${JSON.stringify(request)} }, "*")`;
    document.body.append(document.createElement("iframe"));
    // The script runs in the inner frame's document, so the message comes from that window. An
    // empty frame shares the origin of the page around it, so the origin alone can't tell the two
    // apart.
    document.querySelector("iframe")!.contentDocument!.body.append(script);
    // The app hears messages in their order, so it has had the stranger's by now.
    const { JSBridge } = window as unknown as { JSBridge: { call(name: string, data: object): Promise<unknown> } };
    return JSBridge.call("saveSessionId", {});
  }, sessionId);
  // The answer shows that the app was listening to the bridge, so the stranger's message wasn't
  // merely missed.
  expect(answer).toEqual({ code: -1, msg: "empty sessionId", data: null });

  await enterEmail(page, "ada@example.com");
  await expect(page).toHaveURL(/\/home/);
  // Looks through the cookies of all noted requests, since a session that was taken over would
  // show up there even if the app displayed nothing of it.
  const stranger = running.service.control.requests.filter(({ headers }) => headers.cookie?.includes(sessionId));
  expect(stranger).toEqual([]);
});

test("a web page that doesn't come says so, and comes when it is asked for again", async ({ page, running }) => {
  const { control } = running.service;
  control.failNext("/login", { closed: true }, 2); // the host asks again where a connection had been idle
  await page.goto("/");
  await emailButton(page).tap();
  await expect(page.getByText("This site can't be reached.")).toBeVisible();
  // If the host asked just once, one of the two failures is still waiting, and Retry would run
  // into it.
  control.reset();
  await page.getByRole("button", { name: "Retry" }).tap();
  await expect(page.frameLocator("iframe:not([hidden])").getByLabel("E-mail address")).toBeVisible();
});

test("a sign-in that is asked for twice runs once", async ({ page, running }) => {
  await page.goto("/");
  // The second click comes while the first sign-in is under way. After one Close no dialog may be
  // left, as a second list would be.
  await googleButton(page).dblclick();
  await page.getByRole("button", { name: "Close" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);

  await emailButton(page).tap();
  await page.frameLocator("iframe:not([hidden])").getByLabel("E-mail address").waitFor();
  // Two different sessions of one account, handed over back to back: the second arrives while the
  // first is being taken in.
  await handOverSessions(page, "ada@example.com", "ada@example.com");
  await expect(page).toHaveURL(/\/home/);
  // The count below is taken once the home page stands, so a second sign-in would have had time to
  // ask.
  await page.getByRole("button", { name: "Profile" }).waitFor();
  expect(running.service.control.requests.filter(({ path }) => path === "/user/me")).toHaveLength(1);
});

test("a page of the service gives the account another session, or changes to another account", async ({ page }) => {
  await page.goto("/");
  await emailButton(page).tap();
  await enterEmail(page, "ada@example.com");
  await expect(page).toHaveURL(/\/home/);

  // Opens the service's sign-in page inside the app while somebody is signed in already.
  await page.goto("/webview?path=/login");
  const heading = page.frameLocator("iframe:not([hidden])").getByRole("heading", { name: "Sign in to Tessor" });
  await heading.waitFor();
  // What the storage has under this name changes with the session, though it isn't the session
  // itself.
  const sessionMark = () => page.evaluate(() => localStorage.getItem("session_id"));
  const former = await sessionMark();
  await handOverSessions(page, "ada@example.com");
  await expect.poll(sessionMark).not.toBe(former);
  // The same account with a new session stays where it is, whereas another account, below, is led
  // to the home page.
  await expect(heading).toBeVisible();

  await handOverSessions(page, "rosa@example.com");
  await expect(page).toHaveURL(/\/home/);
  await page.getByRole("button", { name: "Profile" }).tap();
  await expect(page.getByText("rosa@example.com")).toBeVisible();
});
