const impacts = { light: 8, medium: 16 };
const pause = 80;

/** A short knock that the hand feels, once or twice, on phones whose browser can do that. */
export function hapticImpact(strength: keyof typeof impacts, times: 1 | 2 = 1): void {
  const length = impacts[strength];
  globalThis.navigator?.vibrate?.(times === 1 ? length : [length, pause, length]);
}
