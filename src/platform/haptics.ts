const impacts = { light: 8, medium: 16 };
const pause = 80;

type Impact = keyof typeof impacts;

/** A short knock that the hand feels, once, twice or with another one behind it. */
export function hapticImpact(strength: Impact, next: 1 | 2 | Impact = 1): void {
  const second = next === 2 ? strength : next;
  vibrate(second === 1 ? impacts[strength] : [impacts[strength], pause, impacts[second]]);
}

/** For so many ms, or with pauses in between, on phones whose browser can do that. */
export function vibrate(lengths: number | number[]): void {
  globalThis.navigator?.vibrate?.(lengths);
}
