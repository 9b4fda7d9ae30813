import { type ComponentProps, type MouseEvent, useState } from "react";
import "./press";
import { TapThrottle } from "./TapThrottle";

interface TappableProps extends Omit<ComponentProps<"button">, "type" | "onClick" | "aria-label"> {
  /** Without it the button is disabled. */
  onTap?: ((event: MouseEvent<HTMLButtonElement>) => unknown) | undefined;
  ariaLabel?: string | undefined;
  /** Ignores a tap within this many milliseconds of the last one, and while that one's promise is pending. */
  throttle?: number | undefined;
}

/**
 * What everything that can be tapped is made of. It looks like its content; while it is pressed it has the attribute
 * `data-pressed` for its styles. Its touch area is at least 44 px wide and high where no neighbour is in the way.
 */
export function Tappable({ onTap, ariaLabel, throttle = 0, disabled, ...button }: TappableProps) {
  const [taps] = useState(() => new TapThrottle());
  return (
    <button
      {...button}
      type="button"
      aria-label={ariaLabel}
      disabled={disabled || !onTap}
      onClick={(event) => onTap && (throttle ? taps.run(() => onTap(event), throttle) : onTap(event))}
    />
  );
}
