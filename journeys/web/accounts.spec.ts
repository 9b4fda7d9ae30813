/*
 * Checks which session the service's own pages see inside the app, by their scripts, their storage
 * and the cookies they are requested with. `/feedback` gets the session, `/terms` gets none, and a
 * change of account leaves nothing of the former one. The visits build on each other, because each
 * one reads what an earlier visit may have kept.
 */
import type { Page } from "@playwright/test";
import { teamEmail } from "../../service/account/localAccounts";
import { chooseAccount } from "../start/chooseAccount";
import { signOut } from "../start/signOut";
import { expect, frameWith, signIn, test } from "./fixtures";

test.use({ allowedErrors: [/Failed to load resource/] });

declare const tessorAppEnv: { readonly cookie: string };

/** What a page of the service knows: the session that the app gives its scripts, and what it once kept. */
async function knownBy(page: Page, path: string, locale = "en"): Promise<(string | null)[]> {
  await page.goto(`/webview?path=${path}`);
  const frame = await frameWith(page, `https://any.example${path}?locale=${locale}`);
  return frame.evaluate(() => {
    // Read before the next line overwrites it, so the second value tells about an earlier visit
    // and not about this one.
    const known = [tessorAppEnv.cookie, localStorage.getItem("kept")];
    localStorage.setItem("kept", tessorAppEnv.cookie);
    return known;
  });
}

test("pages of the service know who is signed in where they act for them, and nobody afterwards", async ({
  page,
  running,
}) => {
  test.slow();
  const { control } = running.service;
  // Takes the newest request, as the same path is loaded several times.
  const cookiesFor = (path: string) => control.requests.findLast((request) => request.path === path)?.headers.cookie;
  // Where service workers run, the app offers notifications.
  const offer = page.getByRole("dialog", { name: "Turn on notifications?" });
  await page.addLocatorHandler(offer, () => offer.getByRole("button", { name: "Not now" }).tap());
  await signIn(page);
  const [session = ""] = await knownBy(page, "/feedback");
  expect(session).toMatch(/^.{10}/);
  expect(cookiesFor("/feedback")).toContain(`session_id=${session}`);
  expect(await knownBy(page, "/feedback")).toEqual([session, session]);

  await page.evaluate(() => localStorage.setItem("locale", '"de"'));
  // The text "null" is what the page gets for a session here. The real null beside it shows that
  // what `/feedback` kept is out of reach.
  expect(await knownBy(page, "/terms", "de")).toEqual(["null", null]);
  expect(cookiesFor("/terms")).toBe("locale=de");
  await page.evaluate(() => localStorage.setItem("locale", '"en"'));

  await page.goto("/");
  await signOut(page);
  // The former visit to `/terms` kept the text "null". Finding nothing now means that signing out
  // has cleared it.
  expect(await knownBy(page, "/terms")).toEqual(["null", null]);
  await page.goto("/");
  await chooseAccount(page, teamEmail);
  const [next, kept] = await knownBy(page, "/feedback");
  expect(next).not.toBe(session);
  expect(kept).toBeNull();
});
