import type { Readable } from "node:stream";

/** A shorter piece of a body is a crumb. In bytes. */
const shortestPiece = 512;
/** More crumbs in one go have to wait for their turn. */
const mostAtOnce = 500;

/** Of each body that came in too many crumbs, what hands them on. */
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
 * Has a request or an answer hand on its body in larger pieces. A body can come letter by letter, and each piece takes the
 * time of thousands of letters: three such requests would hold up everybody else. So those that have many crumbs are read
 * one at a time, and all that else runs goes on in between.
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
  // What nobody reads any more Node would let pass without all this.
  Object.assign(message, { _dump: () => message.removeAllListeners("data").resume() });
}
