/*
 * Shows web pages of the service in a frame, the way the app hosts them, and checks what passes
 * between frame, host and service. `showWebPage` asks the host for an address, loads it in an
 * iframe and makes the page's message readable as the title. The tests then work inside the frame
 * and compare the title or the cookies that the service received.
 */
import type { Page } from "@playwright/test";
import { expect, test } from "./fixtures";

// A frame can't take the focus by itself, and the browser says so.
test.use({ allowedErrors: [/^Blocked autofocusing/] });

/** Frames a page of the service as the app does, and puts the page's first call to the app into the title. */
async function showWebPage(page: Page, url: string, session?: string): Promise<void> {
  // The function runs in the browser and can't see variables of this process, so both values are
  // handed over as an argument.
  await page.evaluate(
    async ([url, session]) => {
      const send = async (path: string, body: object, mark = "") => {
        const headers = { "content-type": "application/json", "x-session": mark };
        return (await fetch(path, { method: "POST", body: JSON.stringify(body), headers })).json();
      };
      // Without a session `mark` is undefined, and the default of `send` turns it into an empty
      // header.
      const mark = session && (await send("/session", { id: session })).mark;
      const { address, origin: own } = await send("/pages", { url }, mark);
      const frame = document.body.appendChild(document.createElement("iframe"));
      // Listens before the frame gets its address, so that an early message isn't missed. Only
      // messages from this frame's window and with the origin that the host named reach the title.
      addEventListener("message", ({ source, origin, data }) => {
        const isOurs = source === frame.contentWindow && origin === own;
        if (isOurs && data.type === "JSBridge") document.title = data.request;
      });
      frame.src = address;
    },
    [url, session] as const,
  );
}

test("a web page of the service signs in within its frame and hands the session to the app", async ({
  page,
  running,
}) => {
  await page.goto("/");
  await showWebPage(page, `${running.service.url}/login`);
  const frame = page.frameLocator("iframe");
  await frame.getByLabel("E-mail address").fill("ada@example.com");
  await frame.getByRole("button", { name: "Continue" }).click();
  await expect(page).toHaveTitle(/^\{"apiName":"saveSessionId","data":\{"sessionId":"[^"]+"\}\}$/);
});

test("a web page keeps its session and its own cookies when it loads again", async ({ page, running }) => {
  await page.goto("/");
  const { control } = running.service;
  // Two answers are needed, one for the first load and one for the reload.
  control.failNext("/feedback", { body: "<!doctype html><p>What do you think?" }, 2);
  await showWebPage(page, `${running.service.url}/feedback`, "session-of-ada");
  const cookies = () =>
    control.requests.filter(({ path }) => path === "/feedback").map(({ headers }) => headers.cookie);
  await page.frameLocator("iframe").getByText("What do you think?").waitFor();
  expect(cookies()).toEqual(["session_id=session-of-ada"]);

  // The first entry of `frames()` is the page itself, the second its iframe.
  const frame = page.frames()[1]!;
  await frame.evaluate(() => {
    // biome-ignore lint/suspicious/noDocumentCookie: this is how pages do it
    document.cookie = "theme=dark; path=/";
    location.reload();
  });
  // The second request carries both: the session, which the page never set, and the cookie that it
  // wrote itself.
  await expect.poll(cookies).toEqual(["session_id=session-of-ada", "session_id=session-of-ada; theme=dark"]);
});
