/*
 * Checks how session cookies travel between browser, host and service. Some tests put a host
 * before a small service and look at what reaches either side; the others call the functions of
 * sessions.ts directly. Expected cookie names are computed with markOf, because a session counts
 * only under the mark of its own id.
 */
import { expect, test } from "vitest";
import { isSessionId, markOf, newSessionIn, SessionCookies } from "./sessions";
import { listen, startTestHost } from "./testHost";

const cookieOf = (id: string) => `s_${markOf(id)}=${id}`;

test("the service gets the session that a request names, and no other cookie", async () => {
  const service = await listen((request, response) => response.end(request.headers.cookie ?? "none"));
  const host = await startTestHost(service.url);
  // Its name is the mark of "first", but "planted" has another mark, so sessionsIn drops it.
  const planted = `s_${markOf("first")}=planted`;
  const cookie = [planted, cookieOf("first"), "other=1", cookieOf("second")].join("; ");
  const asked = async (mark?: string) =>
    (await host.fetch("/api/x", { headers: { cookie, ...(mark && { "x-session": mark }) } })).text();

  expect(await asked(markOf("first"))).toBe("session_id=first");
  expect(await asked(markOf("second"))).toBe("session_id=second");
  expect(await asked(markOf("third"))).toBe("none");
  // Two sessions fit and no mark chooses between them, so the service gets neither.
  expect(await asked()).toBe("none");
});

test("a session that a reply sets becomes a cookie of its own, and the app learns its mark", async () => {
  const service = await listen((_, response) =>
    response.setHeader("set-cookie", ["theme=dark; Path=/", "session_id=new; Path=/; HttpOnly"]).end(),
  );
  const host = await startTestHost(service.url);
  const { headers } = await host.fetch("/api/sign-in");
  expect(headers.get("x-session")).toBe(markOf("new"));
  // Max-Age is 400 days in seconds: 400 * 24 * 60 * 60 = 34560000. The service's theme cookie
  // doesn't get through.
  expect(headers.getSetCookie()).toEqual([`${cookieOf("new")}; Path=/; Max-Age=34560000; HttpOnly; SameSite=Strict`]);
});

// Only the first "=" ends the name, so an id may hold more of them. Where both are given, Max-Age
// outweighs Expires, as the last case shows.
test.each([
  [["session_id=abc; Path=/; HttpOnly"], "abc"],
  [["session_id=a=b"], "a=b"],
  [["old_session_id=abc", "my=session_id=abc"], undefined],
  [["session_id=; Path=/"], undefined],
  [["session_id=abc; Max-Age=0"], undefined],
  [["session_id=abc; Expires=Thu, 01 Jan 1970 00:00:00 GMT"], undefined],
  [["session_id=abc; Expires=Thu, 01 Jan 1970 00:00:00 GMT; Max-Age=60"], "abc"],
])("the new session in %j is %j", (setCookies, session) => {
  expect(newSessionIn(setCookies)).toBe(session);
});

test("sessions are taken from the app and forgotten again", async () => {
  const host = await startTestHost("http://127.0.0.1:1");
  const give = (id: unknown) =>
    host.fetch("/session", {
      method: "POST",
      body: JSON.stringify({ id }),
      headers: { "content-type": "application/json" },
    });
  const given = await give("from-a-page");
  expect(await given.json()).toEqual({ mark: markOf("from-a-page") });
  expect(given.headers.getSetCookie()[0]).toContain(cookieOf("from-a-page"));
  // The semicolon would end the cookie's value and let the caller add attributes, so isSessionId
  // refuses the id.
  expect((await give("a; Domain=example.com")).status).toBe(400);

  const forgotten = await host.fetch(`/session/${markOf("from-a-page")}`, { method: "DELETE" });
  expect(forgotten.headers.getSetCookie()[0]).toMatch(new RegExp(`^s_${markOf("from-a-page")}=; .*Max-Age=0`));
});

test("the oldest sessions give way when there is no more room, but never the one in use", () => {
  // Each cookie weighs 1300 + 21 characters for its name and separators. Four make 5284, above the
  // room of 4096, and three make 3963, so exactly one has to go.
  const [first, second, third] = ["a", "b", "c"].map((letter) => letter.repeat(1300)) as [string, string, string];
  expect([isSessionId(third), isSessionId("x".repeat(5000))]).toEqual([true, false]);
  const cookies = new SessionCookies("https://app.example");
  const browser = [first, second, third].map(cookieOf).join("; ");
  // The new session's cookie comes last and is cut off here, which leaves the removals. The first
  // session is the oldest but in use, so the second goes instead.
  const dropped = cookies.add("d".repeat(1300), browser, markOf(first)).slice(0, -1);
  expect(dropped.map((cookie) => cookie.split("=")[0])).toEqual([`s_${markOf(second)}`]);
});
