import { ValueStream } from "../../platform/ValueStream";

/** Opens and closes a drawer from any code. The page that it belongs to draws it with `Drawer`. */
export class DrawerController {
  /** True from the moment when it is sure to open, false from the moment when it closes. */
  readonly isOpen = new ValueStream(false);
  #show: (() => void) | undefined;
  #hide: (() => void) | undefined;

  /** Does nothing while its page is covered by another one. */
  open(): void {
    if (!this.#hide) this.#show?.();
    if (this.#hide) this.isOpen.set(true);
  }

  close(): void {
    const hide = this.#hide;
    this.#hide = undefined;
    this.isOpen.set(false);
    hide?.();
  }

  /** For `Drawer`: how to bring the drawer up. */
  attach(show: () => void): () => void {
    this.#show = show;
    return () => {
      this.#show = undefined;
      this.close();
    };
  }

  /** For `Drawer`: it has come up, perhaps only under a finger that still pulls it. */
  shown(hide: () => void): void {
    this.#hide = hide;
  }

  /** It has gone, in whatever way. Another one may have come up since. */
  hidden(hide: () => void): void {
    if (this.#hide === hide) this.close();
  }
}
