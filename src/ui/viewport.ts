import { useSyncExternalStore } from "react";
import { deepEquals } from "../foundation/deepEquals";
import { ValueStream } from "../platform/ValueStream";

export type SizeClass = "compact" | "medium" | "expanded";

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
  return useSyncExternalStore(windowSize.onChange, () => windowSize.value);
}

function isTyping(): boolean {
  return document.activeElement?.matches("input, textarea, [contenteditable]") === true;
}

/** Some browsers shrink the window for the keyboard. That is no other window size. */
function measureWindow(): void {
  const before = windowSize.value;
  const height =
    innerWidth === before.widthValue && isTyping() ? Math.max(innerHeight, before.heightValue) : innerHeight;
  const size = windowSizeClassOf(innerWidth, height);
  if (!deepEquals(size, before)) windowSize.set(size);
}

/** The others let the keyboard cover the page: `base.css` keeps the app above it. */
function measureKeyboard(view: VisualViewport): void {
  const keyboard = view.scale === 1 ? Math.max(0, Math.round(innerHeight - view.height)) : 0;
  document.documentElement.style.setProperty("--keyboardHeight", `${keyboard}px`);
  document.documentElement.toggleAttribute("data-keyboard", keyboard > 0);
  if (view.offsetTop) scrollTo(0, 0);
}

if (typeof window !== "undefined") {
  measureWindow();
  addEventListener("resize", measureWindow);
  const view = window.visualViewport;
  view?.addEventListener("resize", () => measureKeyboard(view));
  view?.addEventListener("scroll", () => measureKeyboard(view));
}
