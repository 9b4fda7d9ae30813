import type { Readable } from "node:stream";

/** A shorter piece of a body is a crumb. In bytes. */
const shortestPiece = 512;
/** A body with more crumbs than this in one go waits for its turn. */
const mostAtOnce = 500;

/** Of each body with too many crumbs, the function that hands them on. */
const waiting = new Set<() => void>();
let isTurnNear = false;

function bringTurn(): void {
  if (isTurnNear || waiting.size === 0) return;
  isTurnNear = true;
  setImmediate(() => {
    isTurnNear = false;
    const [next] = waiting;
    next?.();
    bringTurn();
  });
}

/**
 * Has a request or an answer hand on its body in larger pieces. A body can come byte by byte, and each piece takes as
 * much time as thousands of bytes: three such requests would hold up everybody else. So bodies with many crumbs are
 * read one at a time, and everything else goes on in between.
 */
export function gatherCrumbs(message: Readable): void {
  const push = message.push.bind(message);
  let crumbs: Buffer[] = [];
  let size = 0;
  const handOn = () => {
    waiting.delete(handOn);
    if (!size) return;
    const piece = Buffer.concat(crumbs, size);
    [crumbs, size] = [[], 0];
    push(piece);
  };
  message.push = (piece: Buffer | null) => {
    if (!piece || piece.length >= shortestPiece) {
      handOn();
      return push(piece);
    }
    if (!size) setImmediate(() => waiting.has(handOn) || handOn());
    crumbs.push(piece);
    size += piece.length;
    if (crumbs.length > mostAtOnce) {
      crumbs = [Buffer.concat(crumbs, size)];
      waiting.add(handOn);
      bringTurn();
    }
    // Nothing more is read before they are handed on.
    return !waiting.has(handOn) && message.readableLength + size < message.readableHighWaterMark;
  };
  // Node calls this when nobody reads the body any more. By itself it would let the rest pass crumb by crumb.
  Object.assign(message, { _dump: () => message.removeAllListeners("data").resume() });
}
