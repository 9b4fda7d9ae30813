import type { KeyboardEvent } from "react";

/**
 * Whether a key is an Enter that sends what was typed. One that only takes over a suggestion of the keyboard isn't:
 * Safari ends the suggestion before it tells of that key, and marks the key by its code.
 */
export function isEnter({ key, keyCode, nativeEvent }: KeyboardEvent): boolean {
  return key === "Enter" && !nativeEvent.isComposing && keyCode !== 229;
}
