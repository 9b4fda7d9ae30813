/*
 * Signs people in against one running service in several ways and checks which user, session or
 * refusal comes of it. The tests share the service and its state, so a person from an earlier test
 * may already have a user and sessions. Each test makes its own clients, and a client's cookie
 * decides who it is to the service.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type RunningService, startService } from "../startService";
import { TestClient } from "../testClient";
import { localAccounts } from "./localAccounts";

let service: RunningService;
beforeAll(async () => {
  service = await startService({ port: 0 });
});
afterAll(() => service.close());

const form = (fields: Record<string, string>) => ({
  method: "POST",
  headers: { "content-type": "application/x-www-form-urlencoded" },
  body: String(new URLSearchParams(fields)),
});

// The e-mail case signs in with a capital letter and expects the address in small ones. The
// visitor signs in by an id alone, so there is no address to expect.
test.each<[string, string | undefined, (client: TestClient) => Promise<unknown>]>([
  ["a Google account", "mira@example.com", (client) => client.signIn()],
  ["an e-mail address", "lee@example.com", (client) => client.fetch("/login", form({ email: "Lee@example.com" }))],
  ["a visitor", undefined, (client) => client.ask("/user/apple_special_auth", { special_id: "Apple_1" })],
])("%s signs in, and out again", async (_kind, email, signIn) => {
  const client = new TestClient(service);
  expect(await client.get("/user/me")).toMatchObject({ code: 403 });

  await signIn(client);
  const first = await client.get("/user/me");
  expect(first).toMatchObject({ code: 0, user: { uid: expect.any(String), extension_installed: false } });
  expect(first.user.email).toBe(email);

  const session = client.cookie;
  expect(await client.get("/user/logout?fromSearch=false")).toMatchObject({ code: 0 });
  // With the old cookie back in place, the 403 shows that the session itself has ended, and not
  // just that the client has lost its cookie.
  client.cookie = session;
  expect(await client.get("/user/me")).toMatchObject({ code: 403 });

  await signIn(client);
  // The same uid shows that the second sign-in finds the user again and makes no new one.
  expect((await client.get("/user/me")).user.uid).toBe(first.user.uid);
});

test("an address that isn't confirmed gets its session from the page, once", async () => {
  const client = new TestClient(service);
  // This account is the one whose address equals `unconfirmedEmail`, so it gets a code and no
  // cookie yet.
  const reply = await client.ask("/user/android_google_oauth2_cb", localAccounts[2]);
  expect(reply).toMatchObject({ code: 0, need_verify: true, auth_code: expect.any(String) });
  expect(client.cookie).toBe("");

  const { auth_code } = reply;
  const { email, name } = localAccounts[2];
  expect(await client.ask("/user/get_user_info_by_auth_code", { auth_code })).toMatchObject({ code: 0, email, name });

  // The address holds a quote and a tag, which the page may not repeat as they are.
  const page = await client.fetch(`/email-auth?need_verify=ture&auth_code=${auth_code}&email="><script>`);
  expect(await page.text()).not.toContain('"><script>');
  const confirmed = await (await client.fetch("/email-auth", form({ auth_code }))).json();
  expect(client.cookie).toBe(`session_id=${confirmed.data.session_id}`);
  expect((await client.get("/user/me")).user.email).toBe(email);
  // The first confirmation used the code up.
  expect(await (await client.fetch("/email-auth", form({ auth_code }))).json()).toMatchObject({ code: 404 });
});

test("a workspace has a user and a session of its own", async () => {
  const client = await new TestClient(service).signIn(localAccounts[1]);
  const { workspace_list } = (await client.ask("/team/get_workspace_list", {})).data;
  const [own, team] = workspace_list;
  expect((await client.ask("/team/get_current_workspace", {})).data.workspace).toEqual(own);

  const { token } = (await client.ask("/team/select_workspace", { user_id: team.user_id })).data;
  // Choosing a workspace only hands out a token. The client stays the former user until its cookie
  // carries that token.
  expect((await client.get("/user/me")).user.id).toBe(own.user_id);
  client.cookie = `session_id=${token}`;
  expect((await client.get("/user/me")).user).toMatchObject({ id: team.user_id, platform: "team_user" });
});

test("a session that was revoked or has expired is refused", async () => {
  const [mira, tomas] = [new TestClient(service), new TestClient(service)];
  await mira.signIn();
  await tomas.signIn(localAccounts[1]);
  service.control.revokeSessions(localAccounts[0].email);
  expect(await mira.get("/user/me")).toMatchObject({ code: 403 });
  expect(await tomas.get("/user/me")).toMatchObject({ code: 0 });

  // Only the date is faked, so real timers go on running while the call is under way. 31 days on,
  // the session has run out.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 31 * 24 * 60 * 60 * 1000 });
  expect(await tomas.get("/user/me")).toMatchObject({ code: 403 });
  vi.useRealTimers();
});
