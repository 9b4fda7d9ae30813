import type { Duplex } from "node:stream";
import type { WebSocket } from "ws";
import type { Answer } from "./Answer";
import type { Call } from "./Call";
import type { Fields } from "./fields";

/** A websocket that a client wants to open, as the topics see it. */
export interface SocketCall extends Pick<Call, "service" | "request" | "path" | "query"> {
  /**
   * Opens it. `hear` gets each JSON object that the client sends. What it throws ends the websocket, a `Refusal` with
   * its reason.
   */
  accept(hear: (message: Fields) => unknown): WebSocket;
  /** Sends the answer, a message for each part, until `signal` stops it. Only the ending "cut" ends the websocket. */
  play(answer: Answer<object>, signal?: AbortSignal): Promise<void>;
  /** The bare connection and what came with the handshake, for a library that opens the websocket itself. */
  readonly connection: Duplex;
  readonly head: Buffer;
}

/**
 * The websockets of a topic by path, which is without "/api". A call that throws a `Refusal` before `accept` refuses
 * the handshake.
 */
export type Sockets = Readonly<Record<string, (call: SocketCall) => unknown>>;
