import { beforeEach, expect, it, vi } from "vitest";
import type { StoredPage } from "./BackOrder";
import type { AnyRoute, AnyRouteTable } from "./matchRoute";
import { type PageChange, PageStack } from "./PageStack";
import type { RouteTable } from "./routes";

/** The code of a page that loads when the test says so. */
function slowPage() {
  let load = () => {};
  const loaded = new Promise<void>((resolve) => {
    load = resolve;
  });
  return { load, route: { page: () => loaded.then(() => () => null) } };
}

const page: AnyRoute = { page: async () => () => null };
let signedIn = true;
const routes: AnyRouteTable = {
  "/home": { ...page, guard: () => (signedIn ? undefined : "/signin") },
  "/home/settings": { ...page, parent: "/home" },
  "/signin": page,
  "/chat": { ...page, restore: (kept) => (kept ? { kept } : undefined) },
  "/list": page,
  "/a": { ...page, guard: () => "/b" },
  "/b": { ...page, guard: () => "/a" },
};

async function startStack(more: AnyRouteTable = {}, stored: StoredPage[] = [{ location: "/", kept: undefined }]) {
  const history = { start: async () => stored, adopt: vi.fn(), setPages: vi.fn(), keep: vi.fn(), onForward: () => {} };
  const stack = new PageStack(history);
  await stack.start({ ...routes, ...more } as RouteTable);
  const open = () => stack.drawing.entries.filter(({ closed }) => !closed).map(({ entry }) => entry.location);
  return { stack, open };
}

beforeEach(() => {
  signedIn = true;
  vi.useFakeTimers();
});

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

it("opens the pages below again after a reload, as far as they can", async () => {
  const stored = ["/home", "/unknown", "/chat", "/list"].map((location) => ({ location, kept: "note" }));
  const { open } = await startStack({}, stored);
  expect(open()).toEqual(["/home", "/chat", "/list"]);
});

it("opens pages in the order in which they were asked for, one for a double tap, none that the user left", async () => {
  const slow = slowPage();
  const { stack, open } = await startStack({ "/slow": slow.route });
  const first = stack.pushLocation("/slow");
  stack.pushLocation("/slow");
  stack.pushLocation("/list");
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/home"]);
  slow.load();
  await vi.advanceTimersByTimeAsync(1000);
  expect(open()).toEqual(["/home", "/slow", "/list"]);

  const late = slowPage();
  const other = await startStack({ "/late": late.route });
  await Promise.race([other.stack.pushLocation("/list"), vi.advanceTimersByTimeAsync(1000)]);
  const answer = other.stack.pushLocation("/late");
  await vi.advanceTimersByTimeAsync(0);
  other.stack.back();
  late.load();
  expect(await answer).toBeUndefined();
  expect(other.open()).toEqual(["/home"]);

  stack.pop();
  stack.pop("result");
  expect(await first).toBe("result");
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
  expect(stack.current?.path).toBe("/list");
  await stack.goLocation("/home");
  expect(await Promise.all([list, sheet])).toEqual([undefined, undefined]);
  expect(stack.current).toBe(home);
  expect(home?.onTop.value).toBe(true);
  await stack.goLocation("/signin");
  expect(open()).toContain("/signin");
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
  expect(home()).toMatchObject({ covered: true, hidden: false, shifted: true });
  await vi.advanceTimersByTimeAsync(300);
  expect(home()).toMatchObject({ covered: true, hidden: true });
  stack.back();
  expect(home()).toMatchObject({ covered: false, hidden: false, shifted: false });
  stack.back(); // there is nothing below the home page
  expect(stack.current?.path).toBe("/home");
});
