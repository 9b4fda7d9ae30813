import type { IncomingMessage, ServerResponse } from "node:http";
import { pipeline, type Readable, type Transform } from "node:stream";
import { promisify } from "node:util";
import { createBrotliDecompress, createGunzip, createInflate, gzip } from "node:zlib";
import { cut } from "../forward";

const unpackers: Readonly<Record<string, () => Transform>> = {
  br: createBrotliDecompress,
  deflate: createInflate,
  gzip: createGunzip,
  "x-gzip": createGunzip,
};

/** What the host can read. Browsers know more. */
export const readableCodings = "gzip, deflate, br";

/** An answer's body, unpacked. */
export function unpacked(answer: IncomingMessage): Readable {
  const unpacker = unpackers[(answer.headers["content-encoding"] ?? "").toLowerCase()]?.();
  return unpacker ? pipeline(answer, unpacker, () => {}) : answer;
}

export async function bufferUpTo(most: number, body: Readable, hold: (size: number) => void): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  for await (const chunk of body) {
    chunks.push(chunk);
    size += chunk.length;
    hold(size);
    if (size > most) throw new Error("The answer is too long");
  }
  return Buffer.concat(chunks);
}

/** In bytes. */
const shortPiece = 2 ** 14;
/** In ms. */
const moment = 2;

/**
 * Sends a body as it comes. A cut at one end cuts the other. Short pieces wait a moment for the next one, or the end: for
 * an end that comes by itself browsers keep the connection, and open another one for the page's next request.
 */
export function passOn(body: Readable, response: ServerResponse, ...through: Transform[]): void {
  const last = through.length ? (pipeline([body, ...through], () => {}) as unknown as Readable) : body;
  last.on("error", () => cut(response));
  endWith(response, body);
  last.on("data", ({ length }: Buffer) => {
    if (length > shortPiece || response.writableCorked) return;
    response.cork();
    setTimeout(() => response.uncork(), moment);
  });
  last.pipe(response);
}

/** The browser can be gone before the site answers. */
export function endWith(response: ServerResponse, body: Readable): void {
  if (response.closed) body.destroy();
  else response.on("close", () => body.destroy());
}

/** In bytes, and in ms. */
const mostUnread = 2 ** 16;
const longestUnread = 5000;

/** For an answer that nobody reads. A short one leaves its connection to the next request, others may never end. */
export function letGo(answer: IncomingMessage): void {
  let room = mostUnread;
  const end = () => void answer.destroy();
  const timer = setTimeout(end, longestUnread).unref();
  answer.on("error", () => {}).on("close", () => clearTimeout(timer));
  answer.on("data", ({ length }: Buffer) => {
    room -= length;
    if (room < 0) end();
  });
}

const pack = promisify(gzip);

export async function packed(body: Buffer, accepted: string): Promise<{ body: Buffer; encoding?: "gzip" }> {
  return accepted.includes("gzip") ? { body: await pack(body, { level: 4 }), encoding: "gzip" } : { body };
}
