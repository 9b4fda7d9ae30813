import type { KeyboardEvent } from "react";
import { lineDirection } from "../lineDirection";

/** How far an arrow key leads along the line: 1 is one on, -1 one back. Any other key leads nowhere. */
export function arrowStep({ key, currentTarget }: KeyboardEvent<HTMLElement>): number {
  const toTheRight = { ArrowRight: 1, ArrowLeft: -1 }[key] ?? 0;
  return toTheRight * lineDirection(currentTarget);
}
