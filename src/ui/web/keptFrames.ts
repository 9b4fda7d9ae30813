import { currentAccount } from "../../foundation/account";
import { WebFrame } from "./WebFrame";

/** How many pages run on. */
const mostPages = 3;

/** The one used last stands at the end. */
const frames = new Map<string, WebFrame>();
currentAccount.subscribe(() => frames.clear()); // they end with their account by themselves

/**
 * Frames whose pages run on when they are left, so that a half-typed form or a film is as it was when one comes back. Where
 * a browser can't move a running frame, it loads its page anew.
 */
export const keptFrames = {
  /** The frame that was kept under this key, or a new one. A fourth one ends the page that was used longest ago. */
  of(key: string, make = () => new WebFrame()): WebFrame {
    const frame = frames.get(key) ?? make();
    frames.delete(key);
    frames.set(key, frame);
    for (const older of [...frames.values()].slice(0, -mostPages)) older.rest();
    return frame;
  },

  /** For a tab that is closed. */
  end(key: string): void {
    frames.get(key)?.dispose();
    frames.delete(key);
  },
};
