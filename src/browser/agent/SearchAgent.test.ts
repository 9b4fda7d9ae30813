/*
 * Runs the real agent against a service made of two halves: `service` holds what is stored, and
 * `connections` what can be told live. `say` and `changeStatus` feed both at once, and the tests
 * pull them apart to act out lost messages and late storage. A stored run is handed out only when
 * `release` is called, so a test decides what is heard while a reading is under way. The usual
 * course is to open a run, say something, release the reading and compare the last process.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { SearchAgent } from "./SearchAgent";

interface Connection {
  onMessage(payload: unknown): void;
  onOpen(): void;
}
/**
 * Vitest moves `vi.mock` above the imports, so the list its factory uses has to be hoisted with
 * it. It holds the connections that are open now.
 */
const connections = vi.hoisted((): Connection[] => []);
vi.mock("./AgentConnection", () => ({
  AgentConnection: class {
    readonly #options: Connection;
    constructor(_: string, options: Connection) {
      this.#options = options;
      connections.push(options);
    }
    close() {
      connections.splice(connections.indexOf(this.#options), 1);
    }
  },
}));

type Piece = { readonly id: number; readonly type: string; readonly data: unknown; readonly action?: string };
/** What the service has stored. Its answers wait for `release`. */
const service = { status: "running", rows: [] as unknown[], release: () => {} };
const question = (input: string) => ({ is_feedback: false, data: { input } });
const output = (data: object) => ({ is_feedback: true, data });
const stage = (id: number, message: string, more: object = {}): Piece => ({
  id,
  type: "stage",
  data: { message, ...more },
});
const words = (data: string, action = "append"): Piece => ({ id: 9, type: "text", action, data });
const ask: Piece = {
  id: 8,
  type: "client_action",
  data: { action: "ask", mission_id: "m", skill_name: "s", questions: [{ q: "Where?", options: ["here", "there"] }] },
};

beforeEach(() => {
  connections.length = 0;
  Object.assign(service, { status: "running", rows: [question("Why?")], release: () => {} });
  registerFakeServices();
  replaceService("faviconManager", () => ({ putFavicon: async () => {} }) as never);
  const executeRequest = async (_: string, path: string, { convert }: { convert(whole: unknown): unknown }) => {
    // Icons are answered at once. If they waited as well, they would overwrite `release`, and a
    // test would free them in place of the run.
    if (path.includes("favicon")) return { data: { faviconList: [] }, code: 0, msg: "" };
    // Taken before the wait, so what is said until the release is missing from this reply, as with
    // a real one on its way.
    const { rows, status } = service;
    const whole = {
      task: { title: "Why?", status },
      message_list: rows.map((row) => ({ task_id: "t", ...(row as object) })),
    };
    await new Promise<void>((resolve) => {
      service.release = resolve;
    });
    return { data: convert(whole), code: 0, msg: "" };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
});

/**
 * Frees the latest reading and waits for `action`. The timeout then lets readings finish that the
 * agent began by itself and nobody can await.
 */
async function released(action: unknown): Promise<void> {
  service.release();
  await action;
  await new Promise((resolve) => setTimeout(resolve));
}

/**
 * The reading has to come first: a new agent counts as ended, and `hold` opens a connection only
 * for a run it knows to be at work.
 */
async function openRun(): Promise<SearchAgent> {
  const agent = new SearchAgent("t");
  await released(agent.read());
  agent.hold();
  return agent;
}

/**
 * Stores the pieces and tells them if a connection is open. One piece goes out as an object,
 * several as an array, so both forms are tried.
 */
function say(...pieces: readonly Piece[]): void {
  service.rows = [...service.rows, ...pieces.map(output)];
  const messages = pieces.map((data) => ({ type: "feedback", data }));
  connections[0]?.onMessage(JSON.stringify(messages.length === 1 ? messages[0] : messages));
}
const changeStatus = (status: string) => {
  service.status = status;
  connections[0]?.onMessage(JSON.stringify({ type: "status_change", data: { status } }));
};
const last = (agent: SearchAgent) => agent.processes.at(-1)!;
const steps = (agent: SearchAgent) => last(agent).stages.map(({ data }) => data.message);

test("steps stand in their order, grow and fold when the answer begins, unless the user opened them", async () => {
  const agent = await openRun();
  say(stage(5, "five"), stage(3, "three"), stage(4, "hidden", { hidden: true }));
  // Data may also come as JSON text. Appended to the step with id 3, it turns "three" into
  // "three!".
  say({ ...stage(3, "!"), data: JSON.stringify({ message: "!" }), action: "append" });
  // Kinds that the agent doesn't know: the steps and the status below have to be as if they hadn't
  // come.
  connections[0]!.onMessage('[{"type":"feedback","data":{"id":1,"type":"hologram"}},{"type":"nonsense"}]');
  expect([steps(agent), last(agent).status, last(agent).expanded]).toEqual([["three!", "five"], "running", true]);
  say(words("An ", "create"));
  expect(last(agent).expanded).toBe(false);
  agent.toggleExpanded(last(agent));
  say(words("answer"));
  expect([last(agent).answer?.data, last(agent).expanded]).toEqual(["An answer", true]);
});

test("a run that ended without an answer is folded when it's opened later, but not before one's eyes", async () => {
  const seen = await openRun();
  // The error ends the run and sets off a last reading, which the next line frees. The service
  // still says "running" there, but after an end that counts as ended.
  say(stage(1, "one"), { id: 7, type: "error", data: { name: "E", message: "broken" } });
  await released(undefined);
  service.status = "ended";
  const opened = await openRun();
  await released(opened.read());
  expect([last(seen).expanded, last(opened).expanded]).toEqual([true, false]);
});

test("after a break the run goes on with all that was said, once and in order", async () => {
  const agent = await openRun();
  say(words("one ", "create"));
  // Taken from the list without being closed, so the agent believes it is still connected and "two
  // " gets no further than the store.
  const [connection] = connections.splice(0);
  say(words("two ")); // nobody hears it
  connections.push(connection!);
  connection!.onOpen();
  say(words("three ")); // the stored run that is on its way doesn't have it
  await released(undefined);
  expect(last(agent).answer?.data).toBe("one two three ");

  connection!.onOpen();
  const before = service.rows;
  // Heard while the run is being read. The stored end is "three ", which doesn't match it, so it
  // is added behind and not taken for a repetition.
  say(words("four "));
  service.rows = before;
  service.release();
  await new Promise((resolve) => setTimeout(resolve));
  expect(last(agent).answer?.data).toBe("one two three four ");
});

test("a run that has ended meanwhile ends its connection, and what was lost at the end is read", async () => {
  const agent = await openRun();
  say(words("one ", "create"));
  // Stored but never told, as if the connection had lost it just before the end.
  service.rows = [...service.rows, output(words("two"))];
  changeStatus("ended");
  // Closed within the same call, before the reading that follows the end has brought anything.
  expect(connections).toHaveLength(0);
  await released(undefined);
  expect([last(agent).answer?.data, last(agent).status]).toEqual(["one two", "success"]);
});

test("what was heard stays where the service hasn't stored it yet, beside what was lost on the way", async () => {
  const agent = await openRun();
  const before = service.rows;
  say(stage(1, "one"), { ...stage(1, "!"), action: "append" }, words("An answer", "create"));
  // The store lags behind in two places and is ahead in one. "one!" and "An answer" begin with the
  // stored "one" and "An " and are longer, so the heard ones stay, while step 2 comes from the
  // store.
  service.rows = [...before, output(stage(1, "one")), output(stage(2, "two")), output(words("An ", "create"))];
  changeStatus("ended");
  await released(undefined);
  expect([steps(agent), last(agent).answer?.data, last(agent).status]).toEqual([
    ["one!", "two"],
    "An answer",
    "success",
  ]);
});

test("what was entered in a form stays, also behind a hidden step and a break", async () => {
  const agent = await openRun();
  say(ask);
  changeStatus("waiting");
  agent.changeAnswer(last(agent), 0, { selected: ["there"], freeAnswer: "far away" });
  // A hidden step doesn't count as going on, so the form has to outlast it as well as the reading
  // after it.
  say(stage(10, "", { hidden: true }));
  connections[0]!.onOpen();
  await released(undefined);
  expect([last(agent).status, last(agent).form?.answers[0]]).toMatchObject([
    "waiting",
    { selected: ["there"], freeAnswer: "far away" },
  ]);
  // No change of status is told with it: a visible step alone has to take the form away and set
  // the process running.
  say(stage(11, "going on"));
  expect([last(agent).status, last(agent).form]).toEqual(["running", undefined]);

  // Another question takes the place of an answer.
  service.rows = [question("Why?"), output(ask), question("And then?")];
  await released(agent.read());
  // The service still says "waiting", but the second question has no form, so it is expected to
  // run. The first is no longer the last and counts as ended, which without an answer means
  // stopped.
  expect(agent.processes.map(({ status, form }) => [status, form])).toEqual([
    ["stopped", undefined],
    ["running", undefined],
  ]);
});

test("a run that is deleted while one looks at it can be read on until one leaves it", async () => {
  service.status = "ended";
  const agent = new SearchAgent("t");
  await released(agent.read());
  const leave = agent.hold();
  // With a viewer left this only marks the run. Calling `leave` takes the viewer count to 0, and
  // that disposes of it.
  agent.delete();
  expect(agent.disposed).toBe(false);
  leave();
  expect(agent.disposed).toBe(true);
});

test("an error ends the run, and output before any question is dropped", async () => {
  const agent = await openRun();
  say({ id: 7, type: "error", data: { name: "E", message: "broken" } });
  expect([agent.status, last(agent).status, last(agent).error?.data.message]).toEqual(["ended", "failure", "broken"]);
  service.rows = [];
  const empty = await openRun();
  // The error has closed the first agent's connection, so this reaches the second one, which has
  // no process that could take it.
  say(stage(1, "lost"));
  expect(empty.processes).toEqual([]);
});
