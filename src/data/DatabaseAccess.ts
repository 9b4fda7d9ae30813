import { until } from "../foundation/until";
import { lifeCycle } from "../platform/lifeCycle";
import { ValueStream } from "../platform/ValueStream";
import { Database } from "./Database";
import { DatabaseWorker } from "./DatabaseWorker";
import type { Connection } from "./SqliteDriver";
import type { DatabaseFile, Opening } from "./worker/DatabaseRequest";

export type DatabaseState =
  /** Not known yet, for a few milliseconds. */
  | "starting"
  /** This tab has the databases. */
  | "owner"
  /** Like "owner". The user's file was damaged: a new one holds what the service could give back. */
  | "refilled"
  /** Another tab has them. Queries wait until that one is closed or this one takes over. */
  | "elsewhere"
  /** This tab had them until another one took over. Queries fail, so that nothing outdated is written. */
  | "steppedBack"
  /** The device has no room for them. Queries fail until `tryAgain`. */
  | "noSpace"
  /** A newer version of the app has written them. Queries fail until the page is loaded again. */
  | "newerVersion";

const lockName = "databases";
/** How long the tab that has the databases may take to close them. */
const patience = 1000;

/** Sees to it that one tab at a time works with the databases: the browser lets no second one open their files. */
export class DatabaseAccess {
  readonly state = new ValueStream<DatabaseState>("starting");
  /** Whether no other tab had the databases when this one began: then what a former run of the app left can go. */
  readonly beganAlone: Promise<boolean>;
  readonly #firstOwned = this.owned();
  readonly #otherTabs = new BroadcastChannel(lockName);
  /** Those of former accounts among them watch nothing any more. */
  readonly #databases: Database<never>[] = [];
  readonly #openedFiles = new Set<string>();
  /** Something couldn't be stored since the page began, because the device was full. */
  hasLackedRoom = false;
  #holdsLock = false;
  #waiting = new AbortController();
  #worker?: DatabaseWorker;

  constructor() {
    let steppedBack = false;
    this.state.subscribe((state) => {
      // Another tab has written meanwhile.
      if (state === "owner" && steppedBack) for (const database of this.#databases) database.runWatchesAgain();
      steppedBack = state === "steppedBack";
    });
    this.#otherTabs.addEventListener("message", ({ data }) => data === "release" && this.#holdsLock && this.#release());
    lifeCycle.state.subscribe(() => {
      if (!this.#holdsLock && this.state.value !== "starting") this.#waitForLock();
    });
    this.beganAlone = this.#start();
  }

  /** Makes this the tab that works with the databases. */
  async takeOver(): Promise<void> {
    if (!this.#holdsLock) {
      this.#waiting.abort();
      await this.#askForRelease();
      await this.#requestLock({ steal: true });
    }
    this.state.set("owner");
  }

  /** This tab has the databases, and they answer. */
  get isOwner(): boolean {
    return this.state.value === "owner" || this.state.value === "refilled";
  }

  /** Resolves when this tab has the databases, perhaps once more. */
  owned(): Promise<void> {
    return until(this.state, () => this.isOwner);
  }

  /** The user has made room. */
  tryAgain(): void {
    this.#worker?.end("it had no room");
    this.state.set("owner");
    for (const database of this.#databases) database.runFailedWatches();
  }

  /** A database whose file this tab opens when somebody asks it. */
  database<Tables>(file: DatabaseFile, onOpened: (opening: Opening) => void = () => {}): Database<Tables> {
    const database = new Database<Tables>(() => this.connect(file, onOpened));
    this.#databases.push(database as unknown as Database<never>);
    return database;
  }

  connect(file: DatabaseFile, onOpened: (opening: Opening) => void): Connection {
    this.#getWorker().catch(() => {}); // it loads the engine while the page loads what writes the queries
    return {
      execute: async (statement) => {
        const worker = await this.#getWorker();
        const cleansUp = (await this.beganAlone) && !this.#openedFiles.has(file.path);
        const reply = await worker.ask({ file: { ...file, cleansUp }, statement });
        const { result, error, opened, obstacle } = reply;
        if (obstacle) this.state.set(obstacle);
        this.hasLackedRoom ||= reply.lacksRoom ?? false;
        if (opened) {
          this.#openedFiles.add(file.path);
          onOpened(opened);
          for (const database of this.#databases) database.runFailedWatches();
        }
        if (error !== undefined) throw new Error(error);
        return result!;
      },
      close: async () => {
        await this.#worker?.ask({ file });
      },
    };
  }

  /** Nobody may have the file open any more. */
  async erase(file: DatabaseFile): Promise<void> {
    const { error } = await (await this.#getWorker()).ask({ file, erases: true });
    if (error !== undefined) throw new Error(error);
  }

  async #getWorker(): Promise<DatabaseWorker> {
    await this.#firstOwned;
    if (this.state.value === "steppedBack") throw new Error("Another tab works with the databases.");
    if (this.state.value === "noSpace") throw new Error("The device has no room for the databases.");
    this.#worker ??= new DatabaseWorker(() => {
      this.#worker = undefined;
    });
    return this.#worker;
  }

  async #start(): Promise<boolean> {
    if (await this.#requestLock({ ifAvailable: true })) return true;
    this.state.set("elsewhere");
    this.#waitForLock();
    return false;
  }

  /** A forgotten tab must not take the databases while the one that the user sees is loaded again. */
  #waitForLock(): void {
    this.#waiting.abort();
    if (lifeCycle.state.value !== "resumed") return;
    this.#waiting = new AbortController();
    void this.#requestLock({ signal: this.#waiting.signal });
  }

  /** Returns whether this tab got the lock. It keeps it until the page ends or another tab takes it away. */
  #requestLock(options: LockOptions): Promise<boolean> {
    return new Promise((answer) => {
      const keep = (lock: Lock | null) => {
        this.#holdsLock = lock !== null;
        if (lock) this.state.set("owner");
        answer(this.#holdsLock);
        return lock && new Promise(() => {});
      };
      navigator.locks.request(lockName, options, keep).catch(() => this.#holdsLock && this.#loseLock());
    });
  }

  #loseLock(): void {
    this.#holdsLock = false;
    this.state.set("steppedBack");
    this.#worker?.end("another tab took over");
    this.#waitForLock();
  }

  /** Another tab wants the databases and takes the lock as soon as it hears that they are closed. */
  async #release(): Promise<void> {
    this.state.set("steppedBack");
    await this.#worker?.ask({}).catch(() => {}); // it took too long, and the other tab has ended the worker
    this.#worker?.end("another tab takes over");
    this.#otherTabs.postMessage("released");
  }

  #askForRelease(): Promise<void> {
    return new Promise((resolve) => {
      const answered = new AbortController();
      const goOn = () => {
        answered.abort();
        resolve();
      };
      this.#otherTabs.addEventListener("message", ({ data }) => data === "released" && goOn(), answered);
      setTimeout(goOn, patience);
      this.#otherTabs.postMessage("release");
    });
  }
}
