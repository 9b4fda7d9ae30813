import { Allowance } from "../../foundation/values/Allowance";
import { backOrder } from "../pages/pages";
import { livingFrames } from "./livingFrames";

/*
 * Each page's bridge keeps it out of the browser's history, but frames within it can do without one. When these write on
 * and on, "back" leads nowhere, and the app's own entries are pushed out: a browser keeps 50 in all.
 */

/** In a minute. Somebody can lead such a frame on by hand, but not where nobody sees its page. */
const mostEntries = 20;
const unseenEntry = 10;
const written = new Allowance(mostEntries, 60_000);
/** Above one of the app's own. Ordinary pages get there, too: advertisements change all the time. */
const mostAbove = 30;
/** What stands above each of the app's own entries, by their keys, and how much of it came soon after a tap. */
const above = new Map<string, { all: number; tapped: number }>();
const countForeignEntries = () => history.length - navigation.entries().length;
/** Undefined until there is a page. */
let known: number | undefined;
/** After a change of the app's own a full history drops its oldest entries a moment later, which looks like new ones. */
let isChanged = false;
let timer: ReturnType<typeof setInterval> | undefined;

/** Call it for each page that comes. It ends with the last one. */
export function guardHistory(): void {
  timer ??= setInterval(() => {
    if (livingFrames.size > 0) checkEntries();
    if ([...livingFrames].some(({ isRunning }) => isRunning)) return;
    clearInterval(timer);
    timer = undefined;
  }, 1000);
  if (known !== undefined) return;
  known = countForeignEntries();
  navigation.addEventListener("currententrychange", ({ from }) => {
    const left = countForeignEntries();
    const former = above.get(from.key);
    if (former) former.all -= Math.max(known! - left, 0); // a new entry of the app's own has taken their place
    known = left;
    isChanged = true;
  });
}

function checkEntries(): void {
  const more = countForeignEntries() - known!;
  const added = isChanged && more > 0 ? Math.max(more - 2, 0) : more;
  known = countForeignEntries();
  isChanged = false;
  const { key } = navigation.currentEntry!;
  const here = above.get(key) ?? { all: 0, tapped: 0 };
  above.set(key, here);
  here.all = Math.max(here.all + added, 0);
  if (added <= 0) return;
  if (navigator.userActivation.isActive) here.tapped += added;
  const frames = [...livingFrames];
  const isFlood = !written.take(frames.some(({ isSeen }) => isSeen) ? added : added * unseenEntry);
  if (isFlood) for (const frame of frames) frame.refuse();
  // Frames that write by themselves go back to where they were. Those that somebody leads on stay.
  if (!isFlood && (here.all < mostAbove || here.tapped > here.all / 2)) return;
  backOrder.passOver(here.all); // they stay there, and count, until the next entry takes their place
  here.tapped = 0;
}
