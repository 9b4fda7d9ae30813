import { Allowance } from "../../foundation/values/Allowance";
import { livingFrames } from "./livingFrames";

/*
 * Each page's bridge keeps it out of the browser's history, but frames within it can do without one. When these write on
 * and on, "back" leads nowhere, and the app's own entries are pushed out.
 */

/** In a minute. Somebody can lead such a frame on by hand, but not where nobody sees its page. */
const mostEntries = 20;
const unseenEntry = 10;
const written = new Allowance(mostEntries, 60_000);
const countForeignEntries = () => history.length - navigation.entries().length;
/** Undefined until there is a page. */
let known: number | undefined;

/** Begins with the first page. */
export function guardHistory(): void {
  if (known !== undefined) return;
  known = countForeignEntries();
  setInterval(() => livingFrames.size > 0 && endWriters(), 1000);
  navigation.addEventListener("currententrychange", () => {
    known = countForeignEntries() + 2; // a full history drops its oldest entries a moment later
  });
}

function endWriters(): void {
  const added = Math.max(countForeignEntries() - known!, 0);
  known = countForeignEntries();
  const frames = [...livingFrames];
  if (written.take(frames.some(({ isSeen }) => isSeen) ? added : added * unseenEntry)) return;
  for (const frame of frames) frame.refuse();
  history.go(-added);
}
