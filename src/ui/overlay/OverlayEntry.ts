import type { ReactNode } from "react";
import type { BackLayer } from "../pages/BackOrder";
import type { PageHandle } from "../pages/StackEntry";
import type { Placing } from "./AnchoredPanel";

export interface OverlayOptions {
  /** The name under which any code can close it. */
  tag?: string;
  /** At the lower edge unless it has an anchor. */
  place?: "top" | "center" | "bottom";
  /** The element of a page that it belongs to, and beside which it stands unless it has a place. */
  anchor?: Element;
  /** The page about which it asks or tells something. */
  page?: PageHandle | undefined;
  /** Below the anchor's middle without one. */
  placing?: Placing;
  /** The colour over all that lies below. */
  mask?: string;
  /** Blurs all that lies below, by this many px. */
  blur?: number;
  /** A tap beside the content closes it, as it does by default. */
  closesOnMask?: boolean;
  /** Touches beside the content reach what lies below. Such an entry takes neither the focus nor "back". */
  touchThrough?: boolean;
  /** "Back" closes it although touches go through. */
  takesBack?: boolean;
  /** "Back" doesn't close it. */
  keepsOnBack?: boolean;
  /** At an edge it slides in unless told otherwise, elsewhere it grows a little. With "none" the content itself moves. */
  motion?: "slide" | "scale" | "fade" | "none";
  duration?: number;
  /** Closes it by itself after this many milliseconds. */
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
