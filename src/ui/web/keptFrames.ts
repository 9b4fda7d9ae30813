import { currentAccount } from "../../foundation/account";
import { WebFrame } from "./WebFrame";

const mostFrames = 3;

/** The one used last stands at the end. */
const frames = new Map<string, WebFrame>();
currentAccount.subscribe(() => frames.clear()); // they end with their account by themselves

/**
 * Frames that run on when their page is left, so that a half-typed form or a film is as it was when one comes back. Where
 * a browser can't move a running frame, it loads its page anew.
 */
export const keptFrames = {
  /** The frame that was kept under this key, or a new one. A fourth one ends the one that was used longest ago. */
  of(key: string, make = () => new WebFrame()): WebFrame {
    const known = frames.get(key);
    const frame = known && !known.disposed ? known : make();
    frames.delete(key);
    frames.set(key, frame);
    for (const oldest of [...frames.keys()].slice(0, -mostFrames)) keptFrames.end(oldest);
    return frame;
  },

  /** For a tab that is closed. */
  end(key: string): void {
    frames.get(key)?.dispose();
    frames.delete(key);
  },
};
