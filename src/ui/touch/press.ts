import { onNextFrame } from "../../platform/frames";

/**
 * The touch behaviour of every button in the document:
 * - it has the attribute `data-pressed` as soon as a finger is on it (the browser's `:active` comes 100 ms later);
 * - a press that moved on or became something else was no tap;
 * - a tap is for the button that the finger has met, also where that moves on beneath it, as in a sheet that comes up;
 * - a tap on nothing goes to the button beside it whose touch area of 44 px reaches that far;
 * - a tap leaves the focus where it is, and with it the phone's keyboard, so that one can go on typing;
 * - the second tap of two does nothing to the page, sheet, menu or dialog that the first one has opened, nor to the page
 *   that it has come back to, unless the same button stands there again: two quick taps on "Back" go two steps.
 */
const touchArea = 44;
const slop = 10;
/** Two taps that are nearer to each other are in one place. */
const samePlace = 24;
/** Nobody answers sooner to what they see, in ms. */
const reactionTime = 200;
const buttons = "button, [role=button]";
const textFields = "input, textarea, [contenteditable]";
const otherTargets = "a, input, textarea, select, label, video, [contenteditable]";
const directions = [
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
  [-1, -1],
] as const;

let start: { x: number; y: number; touch: boolean } | undefined;
let pressed: HTMLElement | undefined;
/** What the latest press has met. */
let met: HTMLElement | undefined;
let isTap = true;
/** The press belongs to the tap before, which has opened what it meets. */
let isEcho = false;
/** Since when the latest layer is on the screen. */
let seenSince = 0;
/** The last press before it came. */
let opener: typeof start;
/** The name of the button that may be tapped twice, also when another element has taken its place. */
let repeated: string | undefined;

/** Another layer is on top with the next frame: a new page, sheet, drawer, menu or dialog, or the page below. */
export function expectOtherLayer(isNew: boolean): void {
  opener = start;
  repeated = isNew ? undefined : nameOf(met);
  seenSince = Number.POSITIVE_INFINITY;
  onNextFrame(() => {
    seenSince = performance.now();
  });
}

/** Whether the latest press was a finger's, and no key after it but those with which one writes something. */
export const isTouched = () => start?.touch === true;

const nameOf = (button: HTMLElement | undefined) => button?.ariaLabel ?? button?.textContent;

/** How far the point is from the element, or infinity when it is outside of the touch area. */
function distance(element: Element, x: number, y: number): number {
  const box = element.getBoundingClientRect();
  const dx = Math.max(box.left - x, 0, x - box.right);
  const dy = Math.max(box.top - y, 0, y - box.bottom);
  const reachable = box.width / 2 + dx <= touchArea / 2 && box.height / 2 + dy <= touchArea / 2;
  return reachable || (dx === 0 && dy === 0) ? Math.hypot(dx, dy) : Number.POSITIVE_INFINITY;
}

function nearbyButton(x: number, y: number): HTMLElement | undefined {
  let nearest: HTMLElement | undefined;
  let shortest = Number.POSITIVE_INFINITY;
  for (const reach of [touchArea / 4, touchArea / 2]) {
    for (const [right, down] of directions) {
      const hit = document.elementFromPoint(x + right * reach, y + down * reach);
      const button = hit?.closest<HTMLElement>(buttons);
      const length = button ? distance(button, x, y) : Number.POSITIVE_INFINITY;
      if (button && length < shortest) {
        nearest = button;
        shortest = length;
      }
    }
  }
  return nearest;
}

function buttonFor(event: MouseEvent): HTMLElement | undefined {
  const hit = event.target as Element;
  const button = hit.closest<HTMLElement>(buttons);
  if (button) return button;
  return start?.touch && !hit.closest(otherTargets) ? nearbyButton(event.clientX, event.clientY) : undefined;
}

function release(): void {
  pressed?.removeAttribute("data-pressed");
  pressed = undefined;
}

function onPointerDown(event: PointerEvent): void {
  release();
  if (!event.isPrimary) return;
  const { clientX: x, clientY: y, timeStamp } = event;
  const isSeen = timeStamp - seenSince > reactionTime; // also on a busy phone, which hears of the tap late
  const isSamePlace = opener !== undefined && Math.hypot(x - opener.x, y - opener.y) < samePlace;
  start = { x, y, touch: event.pointerType !== "mouse" };
  const button = buttonFor(event);
  const isRepeated = button !== undefined && (button === met || nameOf(button) === repeated);
  isEcho = !isSeen && isSamePlace && !isRepeated;
  isTap = !isEcho;
  if (isEcho) return;
  pressed = met = button;
  if (!pressed?.matches(":disabled")) pressed?.setAttribute("data-pressed", "");
}

function onPointerMove(event: PointerEvent): void {
  if (!start || !event.isPrimary || Math.hypot(event.clientX - start.x, event.clientY - start.y) <= slop) return;
  endPress();
}

/** Whatever the finger does from here on, this press is no tap. Returns whether it could still have become one. */
export function endPress(): boolean {
  const couldBeTap = isTap;
  isTap = false;
  release();
  return couldBeTap;
}

function onMouseDown(event: MouseEvent): void {
  const types = document.activeElement?.matches(textFields);
  if (isEcho || (types && start?.touch && buttonFor(event))) event.preventDefault();
}

function onClick(event: MouseEvent): void {
  if (event.detail === 0) return; // from a key or from a script
  const hit = buttonFor(event);
  const meant = met?.isConnected === false ? hit : met; // what was drawn anew has its successor there
  if (isTap && (meant ? meant.contains(event.target as Element) : !hit)) return;
  event.preventDefault();
  event.stopPropagation();
  if (isTap) meant?.click();
}

function onKeyDown({ key, target }: KeyboardEvent): void {
  if (key === "Tab" || !(target as Element).matches(textFields)) start = undefined;
}

if (typeof document !== "undefined") {
  const options = { capture: true, passive: true };
  document.addEventListener("pointerdown", onPointerDown, options);
  document.addEventListener("pointermove", onPointerMove, options);
  document.addEventListener("pointerup", release, options);
  document.addEventListener("pointercancel", release, options);
  document.addEventListener("keydown", onKeyDown, options);
  document.addEventListener("mousedown", onMouseDown, { capture: true });
  document.addEventListener("click", onClick, { capture: true });
}
