/*
 * Checks how `PageStack` opens, closes, restores and answers pages, with a small route table and a
 * fake history in place of the browser's. `startStack` builds a started stack for each case, and
 * `open` lists the locations that count as open. Time is faked, so loading and transitions go on
 * only when a test advances the clock; advancing by 0 ms just lets settled promises run on. The
 * account and `signedIn` are shared by all tests and set anew before each one.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { Account, currentAccount } from "../../foundation/account";
import { Notifier } from "../../foundation/Notifier";
import type { StoredPage } from "./BackOrder";
import type { AnyRoute, AnyRouteTable } from "./matchRoute";
import { type PageChange, PageStack } from "./PageStack";
import type { RouteTable } from "./routes";
import type { PageHandle } from "./StackEntry";

/**
 * Adds the route to the type of the route table only, so that `push` and `pushOrPopTo` accept it
 * with an `id`. Its page comes from `routes` below.
 */
declare module "./routes" {
  interface Routes {
    "/test/note": { memory: { id: number }; result: string };
  }
}

/** The code of a page that loads when the test says so. */
function slowPage() {
  let load = () => {};
  // The promise runs its function at once, so `load` is already the resolver when it is returned
  // below.
  const loaded = new Promise<void>((resolve) => {
    load = resolve;
  });
  return { load, route: { page: () => loaded.then(() => chunk) } };
}

const chunk = { default: () => null };
const page: AnyRoute = { page: async () => chunk };
/**
 * The guard given to `start` reads this at each call, so a test can sign the user out before or
 * between stacks.
 */
let signedIn = true;
/**
 * Each entry stands for one rule: a parent that goes below, a page open to signed-out users, one
 * that comes back only with kept data, and two guards that send the user round in a circle.
 */
const routes: AnyRouteTable = {
  "/home": page,
  "/home/settings": { ...page, parent: "/home" },
  "/signin": { ...page, open: true },
  "/chat": { ...page, restore: (kept) => (kept ? { kept } : undefined) },
  "/list": page,
  "/test/note": page,
  "/a": { ...page, guard: () => "/b" },
  "/b": { ...page, guard: () => "/a" },
};

async function startStack(more: AnyRouteTable = {}, stored: StoredPage[] = [{ location: "/", kept: undefined }]) {
  const history = {
    start: async () => stored,
    adopt: vi.fn(),
    setPages: vi.fn(),
    keep: vi.fn(),
    onForward: (_: StoredPage) => {},
  };
  const stack = new PageStack(history);
  await stack.start({ ...routes, ...more } as RouteTable, () => (signedIn ? undefined : "/signin"));
  // A closed page stays among the drawn entries while it moves out, so it has to be filtered here.
  const open = () => stack.drawing.entries.filter(({ closed }) => !closed).map(({ entry }) => entry.location);
  return { stack, open, history };
}

beforeEach(() => {
  signedIn = true;
  currentAccount.set(new Account("mira"));
  vi.useFakeTimers();
});

// Only "/home/settings" names a parent, so "/list" stands alone. An unknown address, "/chat"
// without kept data and the circle of "/a" and "/b" all end at home.
it.each([
  ["/home/settings", ["/home", "/home/settings"]],
  ["/list?x=1", ["/list?x=1"]],
  ["/unknown", ["/home"]],
  ["/chat", ["/home"]],
  ["/a", ["/home"]],
])("opens the address %s", async (location, expected) => {
  const { open } = await startStack({}, [{ location, kept: undefined }]);
  expect(open()).toEqual(expected);
});

it("leads a signed-out user to the sign-in page from any page below home", async () => {
  signedIn = false;
  const { open } = await startStack({}, [{ location: "/home/settings", kept: undefined }]);
  expect(open()).toEqual(["/signin"]);
});

it("opens the pages below again after a reload, as far as they can, with nothing of another account", async () => {
  const kept = { uid: "mira", value: "note" };
  const stored = ["/home", "/unknown", "/list", "/chat"].map((location) => ({ location, kept }));
  expect((await startStack({}, stored)).open()).toEqual(["/home", "/list", "/chat"]);
  // What was kept carries the uid "mira", so for "tomas" it is withheld: `restore` of "/chat" then
  // gets nothing and the page is dropped, while "/list" needs nothing and opens.
  currentAccount.set(new Account("tomas"));
  expect((await startStack({}, stored)).open()).toEqual(["/home", "/list"]);
  signedIn = false;
  expect((await startStack({}, stored)).open()).toEqual(["/signin"]);
});

it("hands a page's answer to the page below when a reload has taken away who asked for it", async () => {
  class Model extends Notifier {
    readonly takeAnswer = vi.fn();
  }
  const below = new Model();
  const stored = ["/home", "/below", "/list"].map((location) => ({ location, kept: undefined }));
  const { stack } = await startStack({ "/below": { page: async () => ({ ...chunk, model: () => below }) } }, stored);
  // After a reload no promise waits for "/list", so its answer goes to `takeAnswer` of the model
  // below, along with the location it came from.
  stack.pop("chosen");
  await vi.advanceTimersByTimeAsync(0);
  expect(below.takeAnswer.mock.calls).toEqual([["/list", "chosen"]]);
});

it("makes a page's model once, stores what that keeps, and ends it when the page is off the screen", async () => {
  class Model extends Notifier {
    kept = { id: 1 };
  }
  const model = vi.fn((_parameters: object) => new Model());
  const { stack, history } = await startStack({ "/model": { page: async () => ({ ...chunk, model }) } });
  stack.pushLocation("/model?x=1");
  await vi.advanceTimersByTimeAsync(1000);
  const [made] = model.mock.results.map(({ value }) => value as Model);
  const opened = stack.current!;
  // A new object with equal content: the stack must compare by value, or each notification would
  // write to the session storage.
  made!.kept = { id: 1 };
  made!.notifyListenersSafely();
  expect(history.keep).not.toHaveBeenCalled();
  made!.kept = { id: 2 };
  made!.notifyListenersSafely();
  expect(history.keep).toHaveBeenCalledOnce();
  expect(opened.kept).toEqual({ uid: "mira", value: { id: 2 } });

  stack.back();
  await vi.advanceTimersByTimeAsync(100);
  // After 100 ms the page is still moving out and being drawn, so its model must live on until the
  // transition is over.
  expect(made!.disposed).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(made!.disposed).toBe(true);
  expect(model).toHaveBeenCalledOnce();
});

it("opens pages in the order in which they were asked for, one for a double tap, none that the user left", async () => {
  const slow = slowPage();
  const { stack, open } = await startStack({ "/slow": slow.route });
  const first = stack.pushLocation("/slow");
  // The same address while the first is still loading counts as a double tap and adds no page.
  // "/list" could load at once, yet waits for its turn behind "/slow".
  stack.pushLocation("/slow");
  stack.pushLocation("/list");
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/home"]);
  slow.load();
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/home", "/slow", "/list"]);

  const late = slowPage();
  const other = await startStack({ "/late": late.route });
  // The promise of a push settles when the page closes, not when it opens, so awaiting it alone
  // would hang; the race goes on once the clock has advanced.
  await Promise.race([other.stack.pushLocation("/list"), vi.advanceTimersByTimeAsync(1000)]);
  const answer = other.stack.pushLocation("/late");
  await vi.advanceTimersByTimeAsync(0);
  // Going back while "/late" loads closes "/list" and also gives up the pending page, so its push
  // answers undefined and the late code opens nothing.
  other.stack.back();
  late.load();
  expect(await answer).toBeUndefined();
  expect(other.open()).toEqual(["/home"]);

  // The first pop takes "/list" away, so "result" goes to "/slow" and to the promise of its first
  // push.
  stack.pop();
  stack.pop("result");
  expect(await first).toBe("result");
});

it("tells a double tap from two pages of one address by what they are given", async () => {
  const { stack, open } = await startStack();
  // The second push repeats id 1 and is dropped; id 2 differs, so two notes stand above home.
  for (const id of [1, 1, 2]) stack.push("/test/note", { id });
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/home", "/test/note", "/test/note"]);
});

it("goes elsewhere past pages that never load, and tells when it can't", async () => {
  const never = slowPage();
  const { stack, open } = await startStack({ "/never": never.route });
  const pushed = stack.pushLocation("/never");
  expect(await stack.goLocation("/signin")).toBe(true);
  expect(await pushed).toBeUndefined();
  never.load();
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/signin"]);

  const other = await startStack({ "/never": slowPage().route });
  const gone = other.stack.goLocation("/never");
  const list = other.stack.pushLocation("/list");
  // Within this minute the stack gives up on "/never": `goLocation` answers false, home stays, and
  // "/list", queued behind it, opens and can still answer.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await gone).toBe(false);
  expect(other.open()).toEqual(["/home", "/list"]);
  other.stack.pop("result");
  expect(await list).toBe("result");
});

it("goes back to a page that is open already, in place of opening it twice", async () => {
  const { stack, open } = await startStack();
  const first = stack.pushOrPopTo("/test/note", { id: 1 });
  stack.pushLocation("/list");
  await vi.advanceTimersByTimeAsync(1000);
  // This closes "/list" in place of opening a second note, at once and without the clock. Both
  // calls then wait for the same page, so one pop answers both.
  const again = stack.pushOrPopTo("/test/note", { id: 1 });
  expect(open()).toEqual(["/home", "/test/note"]);
  stack.pop("result");
  expect(await Promise.all([first, again])).toEqual(["result", "result"]);
});

it("leaves the open pages when the way forward leads to one that can't come back", async () => {
  const stored = ["/home", "/list"].map((location) => ({ location, kept: undefined }));
  const { open, history } = await startStack({}, stored);
  // "/chat" has nothing kept, so its `restore` gives undefined and the pages must stay as they
  // are.
  history.onForward({ location: "/chat", kept: undefined });
  await vi.advanceTimersByTimeAsync(0);
  expect(open()).toEqual(["/home", "/list"]);
});

it("keeps the open home page when it goes there, and answers those that it closes", async () => {
  const { stack, open } = await startStack();
  const changes: [string, string | undefined, string | undefined][] = [];
  stack.observe(({ event, page, previous }: PageChange) => changes.push([event, page.path, previous?.path]));
  const home = stack.current;
  const list = stack.pushLocation("/list");
  await vi.advanceTimersByTimeAsync(1000);
  expect(home?.onTop.value).toBe(false);
  const sheet = stack.openSheet(() => null);
  // A sheet is no page: `current` remains "/list", and the sheet adds nothing to `changes`.
  expect(stack.current?.path).toBe("/list");
  await stack.goLocation("/home");
  expect(await Promise.all([list, sheet])).toEqual([undefined, undefined]);
  expect(stack.current).toBe(home);
  expect(home?.onTop.value).toBe(true);
  await stack.goLocation("/signin");
  expect(open()).toContain("/signin");
  // For a pop, `page` is the one that left and `previous` the one below it; for a replace, `page`
  // is the new one.
  expect(changes).toEqual([
    ["push", "/list", "/home"],
    ["pop", "/list", "/home"],
    ["replace", "/signin", "/home"],
  ]);
});

it("hides a covered page once the one above has come in, and shows it again at once", async () => {
  const { stack } = await startStack();
  const home = () => stack.drawing.entries[0];
  stack.pushLocation("/list");
  await vi.advanceTimersByTimeAsync(100);
  // At 100 ms the upper page is still coming in, so home must stay visible behind it; 300 ms later
  // it can be hidden.
  expect(home()).toMatchObject({ covered: true, hidden: false, shifted: true });
  await vi.advanceTimersByTimeAsync(300);
  expect(home()).toMatchObject({ covered: true, hidden: true });
  stack.back();
  // Checked without advancing the clock: home has to be in sight from the first moment of the way
  // back.
  expect(home()).toMatchObject({ covered: false, hidden: false, shifted: false });
  stack.back(); // there is nothing below the home page
  expect(stack.current?.path).toBe("/home");
});

it("leaves a sheet that closes below another one where it was", async () => {
  const { stack } = await startStack();
  const handles: PageHandle[] = [];
  for (const _ of [1, 2]) void stack.openSheet((sheet) => void handles.push(sheet));
  await vi.advanceTimersByTimeAsync(1000);
  const ids = () => stack.drawing.entries.map(({ entry }) => entry.id);
  const before = ids();
  // Closes the lower of two sheets. Its entry keeps its place between home and the upper sheet
  // while it leaves, and only then drops out, which leaves the first and third id.
  handles[0]!.close();
  expect(ids()).toEqual(before);
  await vi.advanceTimersByTimeAsync(1000);
  expect(ids()).toEqual([before[0], before[2]]);
});
