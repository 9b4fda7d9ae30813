/*
 * Tests how the account manager signs in, signs out, deletes and restores, with the service, the
 * pages and the database replaced by fakes. The fakes write what happens into one shared list,
 * steps, so that a test can check the order across all of them. Before each test there is a fresh
 * store, a new manager and mira signed in with "mark1". Answers are looked up at the moment of the
 * request, so a test can change them midway.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { currentAccount } from "../foundation/account";
import { memoryStorage } from "../foundation/fakeServices";
import type { ApiResult } from "../foundation/requests/ApiResult";
import { KeyValueStore } from "../foundation/storage/KeyValueStore";
import "../foundation/register";
import { replaceService, services } from "../foundation/services";
import { pages } from "../ui/pages/pages";
import { AccountManager } from "./AccountManager";
import "./register";
import { UserInfo } from "./UserInfo";

vi.mock("../foundation/startRecord", () => ({ startRecord: () => ({}) }));
// The mock is set up before the imports, but steps is read only when something is erased, and by
// then it has its list.
vi.mock("./deletion/eraseAccountData", () => ({ eraseAccountData: (uid: string) => steps.push(`erase ${uid}`) }));

const mira = { id: 1, uid: "mira", extensionInstalled: false };
const tomas = { id: 2, uid: "tomas", extensionInstalled: false };

/** The service's answers, by path. Calls to all other paths get none. */
let answers: Record<string, () => ApiResult<unknown> | Promise<ApiResult<unknown>>>;
/** What was requested, opened, closed and erased, in order. */
let steps: string[];
let account: AccountManager;

/**
 * Also stands for a restart: the manager is new, while the key-value store stays and with it what
 * was remembered.
 */
function startApp(): void {
  replaceService("accountManager", () => new AccountManager());
  replaceService("accountSession", () => services.accountManager);
  account = services.accountManager;
}

/**
 * The mark comes before the user, as in a real sign-in; the test about the device breaks off
 * between the two.
 */
async function signIn(mark: string, user: UserInfo): Promise<void> {
  account.saveSessionMark(mark);
  await account.setUserInfo(user);
  // Set after the user, so that it belongs to the account that is current by then. Its closing
  // shows in steps.
  currentAccount.value.services.set("coreDatabase", { dispose: () => steps.push("close database") });
}

beforeEach(async () => {
  answers = {};
  steps = [];
  const store = new KeyValueStore(memoryStorage());
  await store.writeString("locale", "en", false);
  replaceService("keyValueStore", () => store);
  const executeRequest = async (_method: string, path: string) => {
    // The mark is read at the time of the request, which shows whether the session was still
    // there.
    steps.push(`${path} as ${account.sessionMark}`);
    // A path without an answer behaves like a lost connection, so a test names only the answers it
    // needs.
    return answers[path]?.() ?? { error: "lost", code: -1, msg: "None" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  vi.stubGlobal("fetch", async (url: string, { method }: RequestInit) => void steps.push(`${method} ${url}`));
  vi.spyOn(pages, "go").mockImplementation(async (path, parameters) => {
    steps.push(`${path} ${JSON.stringify(parameters)}`);
    return true;
  });
  startApp();
  await signIn("mark1", mira);
});

test("a session refused several times ends once, after the listeners that still need it", async () => {
  account.addAccountAwareListener({
    async onAccountSignOut() {
      await services.apiClient.executeRequest("POST", "/bye", { convert: Boolean });
      // Called from within the sign-out that it would start. If the manager waits for its
      // listeners, this call mustn't wait for that sign-out in turn, or neither would finish.
      await account.forceLogout(403); // its own request was refused as well
    },
  });
  account.addAccountAwareListener({
    onAccountSignOut() {
      throw new Error("no matter of the others");
    },
  });
  // Both refusals come before the first is dealt with. The first one's code decides the reason on
  // the sign-in page: 30025 leads to "auth-exceed", 403 alone to "auth-error".
  await Promise.all([account.forceLogout(30025), account.forceLogout(403)]);
  await account.forceLogout(403);
  // The listener's request still carries "mark1", so it ran before the session was dropped. The
  // failing listener stopped nothing that follows.
  expect(steps).toEqual([
    "/bye as mark1",
    "DELETE /pages/owner?uid=mira",
    "DELETE /session/mark1",
    "close database",
    '/signin {"source":"auth-exceed"}',
  ]);
  expect([account.isSignedIn, account.activeUserUid, account.userInfo.uid]).toEqual([false, "", ""]);

  // A new sign-in has to make a forced one possible again, so whatever blocks repetitions mustn't
  // outlast the session.
  await signIn("mark2", mira);
  await account.forceLogout(403);
  expect(steps.at(-1)).toBe('/signin {"source":"auth-error"}');
});

test.each([
  ["the service agrees", { code: 0, msg: "ok", data: true }, true, ["out"]],
  ["the session had ended before", { error: "refused", code: 403, msg: "sign in" }, true, ["out"]],
  ["the service can't be reached", { error: "lost", code: -1, msg: "None" }, false, ["out", "in"]],
])("own sign-out when %s", async (_case, answer, signedOut, heard) => {
  answers["/user/logout"] = () => answer;
  const hooks: string[] = [];
  account.addAccountAwareListener({
    onAccountSignOut: () => hooks.push("out"),
    onAccountSignIn: () => hooks.push("in"),
  });
  // A 403 counts as success, since the session is gone either way. With a lost answer the user
  // stays signed in, and listeners that have already heard "out" are told "in" again.
  expect(await account.logout()).toBe(signedOut);
  expect([account.isSignedIn, hooks]).toEqual([!signedOut, heard]);
});

test("where the answer to a deletion got lost, the session tells whether the account is gone", async () => {
  const refused = { error: "refused", code: 403, msg: "Auth Error" };
  const works = { code: 0, msg: "ok", data: { user: mira } };
  // The deletion itself has no answer here. As the session still works, the account must still
  // exist, and the result is false.
  answers["/user/me"] = () => works;
  expect(await account.deleteAccount("", "1")).toBe(false);
  // The matter was settled by the working session, so this refusal is an ordinary one and mustn't
  // erase anything.
  await account.forceLogout(403); // for another reason, later
  expect(steps).not.toContain("erase mira");
  expect(steps.at(-1)).toBe('/signin {"source":"auth-error"}');

  await signIn("mark2", mira);
  // Now the session is refused right after the deletion, which is taken as proof that the account
  // is gone.
  answers["/user/me"] = () => refused;
  expect(await account.deleteAccount("", "1")).toBe(true);
  expect(steps.at(-1)).toBe("erase mira");

  steps = [];
  await signIn("mark3", mira);
  // Neither the deletion nor the question about the session gets an answer, so it stays open
  // whether the account exists. The next refusal settles it: the data is erased and the sign-in
  // page opens with "normal".
  answers = {};
  expect(await account.deleteAccount("", "1")).toBe(false); // nothing answers
  await account.forceLogout(403);
  expect(steps.slice(-3)).toEqual(["erase mira", "DELETE /pages/owner?uid=mira&all", '/signin {"source":"normal"}']);
});

test("what the user changes outlasts an answer that was asked for before", async () => {
  const changes = { languagePreferences: ["Thai"] };
  // The first reply is out of date by the time it arrives, and the second contains the change.
  const replies = [mira, { ...mira, ...changes }];
  answers["/user/me"] = async () => {
    // Happens while the first request is still open. With one reply left, the second request
    // changes nothing.
    if (replies.length === 2) await account.changeUserInfo(changes);
    return { code: 0, msg: "ok", data: { user: replies.shift() } };
  };
  await account.updateUserInfo();
  // The empty list shows that the manager asked again, and didn't just keep the old answer away.
  expect([account.userInfo.languagePreferences, replies]).toEqual([["Thai"], []]);
});

test("each listener hears of a sign-in once, whenever it comes", async () => {
  const heard: string[] = [];
  const listen = (name: string) => account.addAccountAwareListener({ onAccountSignIn: () => heard.push(name) });
  listen("early");
  await account.notifyAccountAwareListeners(false);
  // Added after the notification, and yet it hears of the sign-in that is still in force.
  listen("late");
  await account.leaveAccount();
  // Nobody is signed in now, so it hears nothing before tomas comes.
  listen("between");
  expect(heard).toEqual(["early", "late"]);
  await signIn("mark2", tomas);
  // A further notification for the same sign-in adds no names to the list.
  await account.notifyAccountAwareListeners(false);
  expect(heard).toEqual(["early", "late", "early", "late", "between"]);
});

test("a former account's late answer keeps nothing of the present one waiting", async () => {
  let answerLate = (_: ApiResult<unknown>) => {};
  // The request stays open until answerLate is called, long after mira has left.
  answers["/user/me"] = () => new Promise((resolve) => (answerLate = resolve));
  account.restoreAccount();
  await account.leaveAccount();
  await signIn("mark2", tomas);
  answers = {};
  account.restoreAccount();
  // Waits for the restoring of tomas, which has to end although the request for mira is still
  // open.
  await account.restored;
  answerLate({ error: "lost", code: -1, msg: "None" });
  // One turn of the timer lets everything that hangs on the late answer run first. If it had put a
  // new pending promise in place, the last line would never finish.
  await new Promise((resolve) => setTimeout(resolve));
  await account.restored;
});

test("the device remembers a user, but no session without one", async () => {
  const afterRestart = () => {
    startApp();
    account.restoreAccount();
    return [account.isSignedIn, account.userInfo.uid];
  };
  // Read directly after restoreAccount, without waiting, so the user comes from the store and not
  // from an answer.
  expect(afterRestart()).toEqual([true, "mira"]);
  await account.leaveAccount();
  // The mark is stored, but no user follows. After the restart the mark alone mustn't count as a
  // sign-in.
  account.saveSessionMark("mark2"); // a sign-in that is broken off here
  expect(afterRestart()).toEqual([false, ""]);
});

test("a user's record can be read with an invalid date and an unknown platform", () => {
  // The fraction of the id is cut off, 7.9 to 7, and a date that can't be read becomes 0. Only the
  // missing uid below makes reading fail.
  const json = { id: 7.9, uid: "u", extension_installed: true, created_at: "soon", platform: "carrier_pigeon" };
  const user = UserInfo.read(json);
  expect(user).toMatchObject({ id: 7, createdAt: 0, platform: "carrier_pigeon" });
  // An unknown platform is written back as it came, so nothing is lost between reading and
  // writing.
  expect(UserInfo.write(user)).toMatchObject({ platform: "carrier_pigeon" });
  expect(() => UserInfo.read({ ...json, uid: undefined })).toThrow("UserInfo.uid");
});
