/*
 * Calls the app from a page of the service over its two bridges and checks both the answers and
 * what happens on the screen. One test is about data: what the page may fetch, how failures are
 * told, and that a frame inside the page doesn't hear the app's answers. The other is about
 * effects such as copying, saving, opening and closing. Both sign in first, open the terms and
 * then make their calls from within that frame.
 */
import type { Frame, Page } from "@playwright/test";
import { expect, frameWith, signIn, test } from "./fixtures";

test.use({ allowedErrors: [/Failed to load resource|jsbridge exception/] });

/**
 * The outer code tells whether the app handled the call, while `data` can carry an outcome of its
 * own: a refused fetch comes back as code 0 with a 403 inside.
 */
type Reply = { readonly code: number; readonly data: unknown; readonly msg: string | null };
type Bridges = {
  readonly JSBridge: { call(name: string, data?: unknown): Promise<unknown> };
  readonly tessorJSBridge: { call(name: string, data?: unknown): Promise<Reply> };
};

async function openTerms(page: Page): Promise<Frame> {
  await page.goto("/webview?path=/terms");
  return frameWith(page, "https://any.example/terms?locale=en");
}

/** Has the page call the app, as its own scripts do. */
const call = (frame: Frame, bridge: keyof Bridges, name: string, data?: unknown) =>
  frame.evaluate(
    ([bridge, name, data]) => (window as unknown as Bridges)[bridge].call(name, data).catch((error) => String(error)),
    [bridge, name, data] as const,
  );

const ok = (data: unknown) => ({ code: 0, data, msg: null });

test("a page of the service asks the app for things, and a frame within it for nothing", async ({ page, running }) => {
  await signIn(page);
  const terms = await openTerms(page);
  const own = `${running.service.url}/terms`;
  const refused = { code: 403, data: null, msg: "request url not allowed" };

  expect(await call(terms, "JSBridge", "fetch", { url: own })).toMatchObject({
    code: 0,
    data: { data: expect.any(String) },
  });
  // This bridge gives few reasons. A missing page, an address where nobody answers, a parameter
  // that is no object and an unknown method come back as null; a missing address gets words.
  expect(await call(terms, "JSBridge", "fetch", { url: "https://daily.test/nowhere" })).toBeNull();
  expect(await call(terms, "JSBridge", "fetch", { url: "http://127.0.0.1:1/" })).toBeNull();
  expect(await call(terms, "JSBridge", "fetch")).toEqual({ code: -1, msg: "empty url", data: null });
  expect(await call(terms, "JSBridge", "fetch", "no object")).toBeNull();
  expect(await call(terms, "JSBridge", "unknown")).toBeNull();

  expect(await call(terms, "tessorJSBridge", "getVersion")).toEqual(ok(expect.stringMatching(/^\d+\.\d+\.\d+$/)));
  expect(await call(terms, "tessorJSBridge", "fetch", { path: own, method: "get" })).toMatchObject(ok({ code: 200 }));
  expect(await call(terms, "tessorJSBridge", "fetch", { path: "https://daily.test/", method: "GET" })).toEqual(
    ok(refused),
  );
  // The method may be written in small letters: "get" works above, and "put" is refused as "PUT".
  expect(await call(terms, "tessorJSBridge", "fetch", { path: own, method: "put" })).toMatchObject(
    ok({ code: -1, msg: "PUT not supported" }),
  );
  // Without a path the call itself fails instead of giving a reply. `call` turns the error into
  // text, as an error object would not come out of the page as a plain value to compare.
  expect(await call(terms, "tessorJSBridge", "fetch", {})).toMatch(/^Error/);
  expect(await call(terms, "tessorJSBridge", "openChat", { bot_id: "" })).toEqual(ok({ msg: "bot id is empty" }));
  expect(await call(terms, "tessorJSBridge", "unknown")).toMatchObject({ code: -1, msg: "method not found" });
  await page.context().setOffline(true);
  // Even offline the outer code stays 0, because the app did hear the call; the failure is in the
  // inner code.
  expect(await call(terms, "tessorJSBridge", "fetch", { path: own, method: "get" })).toMatchObject(ok({ code: -1 }));
  await page.context().setOffline(false);

  // The empty inner frame shares the page's origin, so its script can write `heard` into the
  // parent if an answer reaches it.
  const heard = await terms.evaluate(async () => {
    const inner = document.body.appendChild(document.createElement("iframe")).contentDocument!;
    const script = inner.createElement("script");
    // Becomes text twice: here as the content of the message, and below as a literal within the
    // script's source.
    const request = JSON.stringify({ method: "getVersion", args: [] });
    script.text = `addEventListener("message", () => { parent.heard = "the app's answer" });
      top.postMessage({ type: "TessorJSBridge", call: 1, request: ${JSON.stringify(request)} }, "*")`;
    inner.body.append(script);
    await (window as unknown as Bridges).tessorJSBridge.call("getVersion"); // the app hears messages in their order
    return (window as unknown as { heard?: string }).heard ?? "nothing";
  });
  expect(heard).toBe("nothing");
});

test("pages of the service copy, save and open things, and close themselves", async ({ page, context }) => {
  // Reading is needed by the test itself, which looks at the clipboard afterwards.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await signIn(page);
  const terms = await openTerms(page);
  await call(terms, "JSBridge", "copy", { content: "Two herons" });
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe("Two herons");
  const bar = page.getByRole("heading", { name: "Terms" });
  await expect(bar).toBeVisible();
  // Without a parameter the call turns full screen on; `enable: false` turns it off.
  await call(terms, "JSBridge", "fullScreen");
  await expect(bar).toBeHidden();
  await call(terms, "JSBridge", "fullScreen", { enable: false });
  await expect(bar).toBeVisible();
  await call(terms, "JSBridge", "jumpBotInfo");
  await expect(page.getByText("invalid uid")).toBeVisible();
  await call(terms, "JSBridge", "jumpBotInfo", { uid: "genius" });
  await expect(page.getByRole("main").getByText("Genius", { exact: true })).toBeVisible();
  // The calls below still go through `terms`, so going back has to bring up the same frame. In a
  // new one they would fail, as the old one would be detached.
  await page.goBack();

  const dot = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==";
  // The wait begins before the call, or a download that starts at once would be missed. The popup
  // below is awaited in the same way.
  const saved = page.waitForEvent("download");
  await call(terms, "tessorJSBridge", "saveImageToGallery", { data: `data:image/png;base64,${dot}` });
  expect((await saved).suggestedFilename()).toMatch(/^tessor_mind_map_\d{10}\.png$/);

  await context.route("https://elsewhere.example/**", (route) => route.fulfill({ body: "" }));
  const outside = page.waitForEvent("popup");
  // The marker in the address sends it out of the app and is taken off on the way:
  // `?x=1&tessor_external_open=1` arrives as `?x=1`.
  await call(terms, "JSBridge", "open", { url: "https://elsewhere.example/?x=1&tessor_external_open=1" });
  await expect(await outside).toHaveURL("https://elsewhere.example/?x=1");
  // A bare path means a page of the service, which opens within the app.
  await call(terms, "JSBridge", "open", { url: "/privacy" });
  await frameWith(page, "https://any.example/privacy");
  await page.goBack();
  await call(terms, "tessorJSBridge", "openChat", { bot_id: "tessor" });
  await expect(page).toHaveURL(/\/chat/);
  await page.goBack();
  await call(terms, "JSBridge", "popupPage");
  await expect(page).toHaveURL("/home");
});
