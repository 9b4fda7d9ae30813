import type { ReactNode } from "react";
import type { BackLayer } from "../pages/BackOrder";
import type { Placing } from "./placePanel";

export interface OverlayOptions {
  /** The name under which any code can close it. */
  tag?: string;
  place?: "top" | "center" | "bottom";
  /** Puts it beside an element instead, below its middle unless `placing` says otherwise. */
  anchor?: Element;
  placing?: Placing;
  /** The colour over all that lies below. */
  mask?: string;
  /** Blurs all that lies below, by so many px. */
  blur?: number;
  /** A tap beside the content closes it, as it does by default. */
  closesOnMask?: boolean;
  /** Touches beside the content reach what lies below. Such an entry takes neither the focus nor "back". */
  touchThrough?: boolean;
  /** "Back" doesn't close it. */
  keepsOnBack?: boolean;
  /** At the centre and beside an anchor; elsewhere it slides in from its edge. */
  motion?: "scale" | "fade" | "none";
  duration?: number;
  /** Closes it by itself after so many milliseconds. */
  closeAfter?: number;
  onDismiss?: () => void;
  /** Its name for a screen reader, where it shows no title. */
  label?: string;
}

let lastId = 0;

/** Something that lies above all pages until it is closed. */
export class OverlayEntry implements BackLayer {
  readonly id = ++lastId;
  readonly content: ReactNode;
  readonly options: OverlayOptions;
  readonly #close: (entry: OverlayEntry, result: unknown) => void;

  constructor(content: ReactNode, options: OverlayOptions, close: (entry: OverlayEntry, result: unknown) => void) {
    this.content = content;
    this.options = options;
    this.#close = close;
  }

  close(result?: unknown): void {
    this.#close(this, result);
  }

  back(): void {
    if (!this.options.keepsOnBack) this.close();
  }
}
