/** Not yet among the types. Older browsers don't know it. */
declare class CloseWatcher extends EventTarget {
  onclose: (() => void) | null;
  destroy(): void;
}

/**
 * Chromium's own "back" passes over a page's entries that came on without a touch, and so leaves the app: at the start,
 * or after another "back". The next touch makes up for that. Until then a phone's "back" is heard here.
 */
export class UntouchedBack {
  readonly #onBack: () => boolean;
  #touched = false;
  #watcher: CloseWatcher | undefined;

  /** `onBack` returns whether there is more to go back from. */
  constructor(onBack: () => boolean) {
    this.#onBack = onBack;
    for (const type of ["pointerup", "mousedown", "keydown", "click"]) {
      const onEvent = ({ isTrusted }: Event) => isTrusted && navigator.userActivation?.isActive && this.#onTouch();
      addEventListener(type, onEvent, { capture: true });
    }
  }

  /** The browser went back or forward. */
  travelled(): void {
    this.#touched = false;
  }

  /** The app has opened something, or has it open again after a reload. */
  opened(): void {
    if (this.#touched || this.#watcher || !("CloseWatcher" in globalThis)) return;
    this.#watcher = new CloseWatcher();
    this.#watcher.onclose = () => {
      this.#watcher = undefined;
      if (this.#onBack()) this.opened();
    };
  }

  /** There is nothing more to go back from: the next "back" leaves the app. */
  closed(): void {
    this.#watcher?.destroy();
    this.#watcher = undefined;
  }

  #onTouch(): void {
    this.#touched = true;
    this.closed();
  }
}
