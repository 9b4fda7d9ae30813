import { once } from "node:events";
import { Worker } from "node:worker_threads";
import { hostScript } from "../hostScripts";
import type { Script, ScriptChange } from "./changeScript";

/** Whose other scripts have to wait when one takes long. */
export interface ScriptOwner {
  readonly person: string;
  /** The page's, also for all that it embeds. */
  readonly site: string;
}

interface Job extends ScriptOwner {
  readonly script: Script;
  /** As a time, later for longer scripts: they let shorter ones go ahead. */
  readonly turn: number;
  resolve(change: ScriptChange): void;
  reject(error: unknown): void;
}

/** How many threads there are, and how many of them one may take, so that others find one. */
const most = { all: 12, person: 4, site: 3 };
const idleTime = 20_000;
/** Honest scripts take a tenth of it. Some are made to take hours. */
const longestTime = ({ bytes }: Script) => Math.min(3_000 + Math.round(bytes.length / 50), 30_000);
/** In MB. The largest honest scripts need a quarter of it. */
const resourceLimits = { maxOldGenerationSizeMb: 256, maxYoungGenerationSizeMb: 64, stackSizeMb: 32 };

/** Changes scripts in threads, which begin when they are needed. A script that hangs one keeps only its owner waiting. */
export class ScriptThreads {
  readonly #waiting = new Set<Job>();
  readonly #running = new Set<Job>();
  readonly #idle = new Map<Worker, NodeJS.Timeout>();

  /** Fails when it takes longer, or more memory, than a script of its length can need. */
  change(script: Script, owner: ScriptOwner): Promise<ScriptChange> {
    return new Promise((resolve, reject) => {
      const turn = performance.now() + script.bytes.length / 1000;
      this.#waiting.add({ ...owner, script, turn, resolve, reject });
      this.#startNext();
    });
  }

  #startNext(): void {
    for (let job = this.#next(); job; job = this.#next()) {
      this.#waiting.delete(job);
      this.#running.add(job);
      void this.#run(job);
    }
  }

  /** The person with the fewest threads comes first. */
  #next(): Job | undefined {
    if (this.#running.size >= most.all) return undefined;
    const taken = (by: "person" | "site", job: Job) => [...this.#running].filter((it) => it[by] === job[by]).length;
    const ready = [...this.#waiting]
      .map((job) => ({ job, ofPerson: taken("person", job), ofSite: taken("site", job) }))
      .filter(({ ofPerson, ofSite }) => ofPerson < most.person && ofSite < most.site);
    ready.sort((a, b) => a.ofPerson - b.ofPerson || a.ofSite - b.ofSite || a.job.turn - b.job.turn);
    return ready[0]?.job;
  }

  async #run(job: Job): Promise<void> {
    let thread: Worker | undefined;
    try {
      thread = await this.#thread();
      thread.postMessage(job.script);
      const [change] = await once(thread, "message", { signal: AbortSignal.timeout(longestTime(job.script)) });
      this.#rest(thread);
      job.resolve(change);
    } catch (error) {
      void thread?.terminate();
      job.reject(error);
    }
    this.#running.delete(job);
    this.#startNext();
  }

  async #thread(): Promise<Worker> {
    const [known] = this.#idle.keys();
    if (known) {
      clearTimeout(this.#idle.get(known));
      this.#idle.delete(known);
      return known;
    }
    const { text } = await hostScript("scripts/changeScript.thread.ts");
    const thread = new Worker(text, { eval: true, execArgv: [], resourceLimits });
    thread.unref();
    thread.on("error", () => {}); // the script that waits for it fails, too
    return thread;
  }

  #rest(thread: Worker): void {
    const end = () => {
      this.#idle.delete(thread);
      void thread.terminate();
    };
    this.#idle.set(thread, setTimeout(end, idleTime).unref());
  }
}
