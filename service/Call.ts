import type { IncomingMessage, ServerResponse } from "node:http";
import type { Control } from "./Control";
import type { Fields } from "./fields";
import type { State } from "./State";

export interface LocalService {
  readonly state: State;
  /** What is said in temporary chats: it is never listed and gone with the process. */
  readonly temporaryState: State;
  readonly control: Control;
  /** Where the service itself listens. To browsers it is a foreign address, like those of most pictures in answers. */
  readonly url: string;
  /** The absolute addresses that the service writes begin with it. */
  readonly appOrigin: string;
}

/** One request, as the areas of endpoints see it. */
export interface Call {
  readonly service: LocalService;
  readonly request: IncomingMessage;
  readonly response: ServerResponse;
  /** Without "/api". */
  readonly path: string;
  readonly query: URLSearchParams;
  /** The JSON or form that was sent. */
  readonly body: Fields;
  readonly clientGone: AbortSignal;
  /** After how many streamed lines the connection is to break, as a test wished. */
  readonly cutAfter?: number;
}

/**
 * The calls of one area by method and path. "GET /files/*" takes all paths below, "*" whatever is left. A call returns
 * its reply, an object for JSON or a text for HTML; one that returns nothing has written the response itself.
 */
export type Calls = Readonly<Record<string, (call: Call) => unknown>>;
