import type { LiveRun } from "./LiveRun";

/** What tests do to runs of the search agent, and see of them. */
export class AgentScript {
  /** The runs that somebody has listened to, by their ids. */
  readonly runs = new Map<string, LiveRun>();
  /** How many times as long as usual the agent takes. */
  pace = 1;
  /** Runs at work wait for what the test makes them say. */
  isLed = false;
  /** Whatever a client says to the agent is a fault. */
  readonly heard: unknown[] = [];
}
