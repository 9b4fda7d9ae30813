/*
 * Plays the prepared answer to a run's question, piece by piece, to every socket that listens. The
 * run itself stays in the state's table, and each step writes there before it sends, so a row
 * survives without listeners. The stored count of finished pieces tells where the work goes on.
 */
import { setTimeout as wait } from "node:timers/promises";
import type { Socket } from "socket.io";
import type { LocalService } from "../Call";
import type { Fields } from "../fields";
import { type AgentRun, agentRuns } from "./AgentRun";
import { AgentScript } from "./AgentScript";
import { answerTo } from "./answerTo";

/** A run that somebody listens to. What it says is stored, whether or not somebody hears it. */
export class LiveRun {
  readonly sockets = new Set<Socket>();
  readonly #service: LocalService;
  readonly #id: string;
  #isWorking = false;

  constructor(service: LocalService, id: string) {
    this.#service = service;
    this.#id = id;
  }

  /** Pieces of output in one message, several as a list. */
  say(...feedback: readonly Fields[]): void {
    const rows = feedback.map((data) => ({ is_feedback: true, data }));
    // Pieces are counted, not messages: two joined ones raise done from 2 to 4. The work skips
    // that many pieces when it starts, so both must grow together.
    this.#change((run) => ({ rows: [...run.rows, ...rows], done: run.done + rows.length }));
    const messages = feedback.map((data) => ({ type: "feedback", data }));
    this.#send(messages.length === 1 ? messages[0] : messages);
  }

  changeStatus(status: AgentRun["status"]): void {
    this.#change(() => ({ status }));
    this.#send({ type: "status_change", data: { status } });
  }

  breakConnections(): void {
    for (const socket of this.sockets) socket.conn.close(true);
  }

  /** Goes on with its work, unless it does already. */
  async work(): Promise<void> {
    const run = agentRuns(this.#service.state).get(this.#id);
    // Nothing is awaited between this check and setting the flag, so a second listener can't start
    // a second loop.
    if (this.#isWorking || run?.status !== "running") return;
    this.#isWorking = true;
    let waiting: Fields[] = [];
    for (const { data, after, joined } of answerTo(run.title, 1).slice(run.done)) {
      // The pace is read anew for each piece, so a test can change it midway. The timer doesn't
      // keep the process alive.
      await wait(after * this.#service.control.of(AgentScript).pace, undefined, { ref: false });
      waiting.push(data);
      if (joined) continue;
      this.say(...waiting);
      waiting = [];
    }
    this.changeStatus("ended");
    this.#isWorking = false;
  }

  #change(change: (run: AgentRun) => Partial<AgentRun>): void {
    const runs = agentRuns(this.#service.state);
    const run = runs.get(this.#id);
    // A run deleted meanwhile isn't made again.
    if (run) runs.set(this.#id, { ...run, ...change(run), updatedAt: Date.now() });
  }

  #send(message: unknown): void {
    for (const socket of this.sockets) socket.emit("message", JSON.stringify(message));
  }
}
