import type { ServerResponse } from "node:http";

/** Breaks the connection in the middle of a reply, once what was written before is out. */
export function breakConnection(response: ServerResponse): void {
  setImmediate(() => response.destroy(new Error("The connection is broken on purpose")));
}
