import { deepEquals } from "../foundation/deepEquals";
import { useNotifier } from "../foundation/useNotifier";
import { onNextFrame } from "../platform/frames";
import { ValueStream } from "../platform/ValueStream";

/** From small to large. */
const sizeClasses = ["compact", "medium", "expanded"] as const;
export type SizeClass = (typeof sizeClasses)[number];

export function isAtLeast(size: SizeClass, least: SizeClass): boolean {
  return sizeClasses.indexOf(size) >= sizeClasses.indexOf(least);
}

/** The size of the app's window in px, sorted into the classes by which pages choose their layout. */
export interface WindowSizeClass {
  readonly width: SizeClass;
  readonly height: SizeClass;
  readonly widthValue: number;
  readonly heightValue: number;
}

function sizeClass(value: number, medium: number, expanded: number): SizeClass {
  return value < medium ? "compact" : value < expanded ? "medium" : "expanded";
}

export function windowSizeClassOf(width: number, height: number): WindowSizeClass {
  const classes = { width: sizeClass(width, 600, 840), height: sizeClass(height, 480, 900) };
  return { ...classes, widthValue: width, heightValue: height };
}

export const windowSize = new ValueStream(windowSizeClassOf(0, 0));

export function useWindowSize(): WindowSizeClass {
  if (windowSize.value.widthValue === 0) measure(); // the first page asks before `watchViewport`
  return useNotifier(windowSize);
}

interface Keyboard {
  readonly isOpen: boolean;
  /** How much of the window it takes, in px. The app already stands above it. */
  readonly height: number;
}

/** The phone's on-screen keyboard. */
export const keyboard = new ValueStream<Keyboard>({ isOpen: false, height: 0 });

export function useKeyboard(): Keyboard {
  return useNotifier(keyboard);
}

/**
 * A tap on a button leaves the keyboard open, so that one can go on typing. This is for what ends that. A button keeps
 * the focus: whoever has pressed it by a key goes on from there.
 */
export function closeKeyboard(): void {
  if (isTyping()) (document.activeElement as HTMLElement).blur();
}

/** For the clicks in a form: one beside its text fields closes the keyboard. */
export function leaveField({ target }: { readonly target: EventTarget }): void {
  if (!(target as Element).closest("label, input, textarea")) closeKeyboard();
}

/** In px. Less than any keyboard, more than a browser's bar that comes and goes. */
const lowestKeyboard = 100;
/** The window's height without a keyboard, for each width: the phone may be turned while someone types. */
const fullHeights = new Map<number, number>();
/** How much of the page the keyboard covers by its styles. To write the same again would style all of it anew. */
let drawnHeight = 0;

function isTyping(): boolean {
  const { activeElement } = document;
  const focused = activeElement?.shadowRoot?.activeElement ?? activeElement; // web pages stand in such roots
  return focused?.matches("input, textarea, [contenteditable], iframe") === true;
}

/** Some browsers shrink the window for the keyboard, others let it cover the page: `base.css` keeps the app above it. */
function measure(): void {
  const view = window.visualViewport;
  const covered = view?.scale === 1 ? Math.max(0, Math.round(innerHeight - view.height)) : 0;
  const fullHeight = isTyping() ? Math.max(innerHeight, fullHeights.get(innerWidth) ?? 0) : innerHeight;
  fullHeights.set(innerWidth, fullHeight);
  const size = windowSizeClassOf(innerWidth, fullHeight);
  if (!deepEquals(size, windowSize.value)) windowSize.set(size);

  const height = fullHeight - innerHeight + covered;
  const isOpen = height >= lowestKeyboard;
  const now = { isOpen, height: isOpen ? height : 0 };
  if (covered !== drawnHeight) document.documentElement.style.setProperty("--keyboardHeight", `${covered}px`);
  drawnHeight = covered;
  document.documentElement.toggleAttribute("data-keyboard", isOpen || covered > 0);
  if (view?.offsetTop) scrollTo(0, 0);
  if (deepEquals(now, keyboard.value)) return;
  keyboard.set(now);
  if (isOpen) onNextFrame(showField);
}

/** Some browsers scroll a field into sight before the app stands above the keyboard, or not at all. */
function showField(): void {
  const field = document.activeElement;
  let form = field?.parentElement;
  while (form && !/auto|scroll/.test(getComputedStyle(form).overflowY)) form = form.parentElement;
  if (!field || !form) return;
  const [{ top, bottom }, view] = [field.getBoundingClientRect(), form.getBoundingClientRect()];
  form.scrollTop += Math.max(0, Math.min(bottom - view.bottom, top - view.top));
}

/** Call it after the first frame: to measure the window has the browser lay out the page. */
export function watchViewport(): void {
  measure();
  addEventListener("resize", measure);
  window.visualViewport?.addEventListener("resize", measure);
  window.visualViewport?.addEventListener("scroll", measure);
}
