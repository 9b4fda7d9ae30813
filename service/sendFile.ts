import type { FileHandle } from "node:fs/promises";
import { pipeline } from "node:stream/promises";
import type { Call } from "./Call";

/** Sends a file, whole or the part that `Range` names: without that no film and no long sound can be sought. */
export async function sendFile(
  { request, response }: Pick<Call, "request" | "response">,
  file: Uint8Array | FileHandle,
  type: string,
): Promise<void> {
  const size = file instanceof Uint8Array ? file.length : (await file.stat()).size;
  const range = rangeIn(request.headers.range, size);
  const { start, end } = range ?? { start: 0, end: size };
  const isMissing = range !== undefined && start >= end;
  response.writeHead(isMissing ? 416 : range ? 206 : 200, {
    "content-type": type,
    "content-length": isMissing ? 0 : end - start,
    "accept-ranges": "bytes",
    ...(range && { "content-range": isMissing ? `bytes */${size}` : `bytes ${start}-${end - 1}/${size}` }),
    // Nothing that was uploaded may act as a page of this origin.
    "content-security-policy": "sandbox; default-src 'none'",
    "x-content-type-options": "nosniff",
  });
  const hasBody = request.method !== "HEAD" && end > start;
  if (file instanceof Uint8Array) response.end(hasBody ? file.subarray(start, end) : undefined);
  else if (hasBody) await pipeline(file.createReadStream({ start, end: end - 1 }), response);
  else {
    await file.close();
    response.end();
  }
}

/** "bytes=-500" means the last 500. Several ranges at once are answered with the whole file, as is allowed. */
function rangeIn(header: string | undefined, size: number): { start: number; end: number } | undefined {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? "") ?? [];
  if (from) return { start: Number(from), end: to ? Math.min(size, Number(to) + 1) : size };
  return to ? { start: Math.max(0, size - Number(to)), end: size } : undefined;
}
