import styles from "./WebFrame.module.css";

/** Where a frame's pages stand: in a place on the screen, or off it, where they run on. */
export class FrameBox {
  readonly element = document.createElement("div");

  constructor() {
    this.element.className = styles.box!;
  }

  get place(): ParentNode | null {
    return this.element.parentNode;
  }

  /** It's on the screen, and nothing of the app covers it. */
  get isUncovered(): boolean {
    return this.element.isConnected && this.element.closest("[inert], [aria-hidden='true']") === null;
  }

  contains(element: Element | null): boolean {
    return this.element.contains(element);
  }

  show(place: Element): void {
    this.element.style.inlineSize = "";
    this.element.style.blockSize = "";
    this.#moveTo(place);
  }

  hide(): void {
    // As large as it was: else the page would lay itself out anew, and lose its place.
    this.element.style.inlineSize = `${this.element.offsetWidth}px`;
    this.element.style.blockSize = `${this.element.offsetHeight}px`;
    this.#moveTo(findHiddenPlace());
  }

  /** Pages run on while they move. Where a browser can't do that, they come to the host again, which tells of them. */
  #moveTo(place: Element): void {
    if (this.place === place) return;
    if (this.element.isConnected && "moveBefore" in place) place.moveBefore(this.element, null);
    else place.append(this.element);
  }
}

let hiddenPlace: HTMLElement | undefined;

function findHiddenPlace(): HTMLElement {
  if (hiddenPlace) return hiddenPlace;
  hiddenPlace = document.createElement("div");
  hiddenPlace.className = styles.hidden!;
  hiddenPlace.inert = true;
  document.body.append(hiddenPlace);
  return hiddenPlace;
}
