import { logDebug } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { readSetting } from "../../../foundation/storage/readSetting";
import { onNextFrame } from "../../../platform/frames";
import { wantsNoMotion } from "../../../ui/controls/wantsNoMotion";

/** How near to its bottom the list hides the button that leads there, and how near a scroll must end to follow again. */
const nearBottom = { hidesButton: 60, follows: 50 } as const;
/** In ms. */
const longestGlide = 300;
/** Less of a text can't be read, in px. */
const leastSeen = 32;
/** Between what comes into sight and the top of the view, in px. */
const gapAbove = 8;

/**
 * Where the message list stands, and what moves it: it follows its bottom while a reply grows, or stays where the user
 * or a new question has left it.
 */
export class StickyBottom extends Notifier {
  #list?: HTMLElement;
  /** Where the app has left the list. Any other place is the user's doing. */
  #position = 0;
  #wasAtBottom = true;
  /** The height in which messages can be seen. */
  #room = 0;
  #userScrolls = false;
  /** The app has moved the list since the last frame. */
  #hasMoved = false;
  #stopGlide?: () => void;
  #releasePlace = () => {};
  /** What the reader sees at the top of the view, and where it stands. */
  #read?: ReadPlace | undefined;
  /** Whether a new question begins a page of its own at the top of the view. A chat keeps the setting that it opened with. */
  readonly turnsPages = readSetting("chatScrollSetting") === "newPage";
  /** The list doesn't follow its bottom when a reply grows. */
  detachedFromBottom = false;
  showGoToBottom = false;

  /** The list or what lies in it has another height. */
  readonly onResize = (list: HTMLElement): void => {
    this.#list = list;
    const covered = (list.lastElementChild as HTMLElement).offsetHeight;
    const room = list.clientHeight - covered;
    // What gets the focus by a key comes into sight above the input bar.
    if (room !== this.#room) list.style.scrollPaddingBlockEnd = `${covered}px`;
    // Neither the keyboard nor a longer text in the input bar covers what stands at the bottom.
    const follows = !this.detachedFromBottom || (this.#wasAtBottom && room !== this.#room);
    if (follows && !this.#userScrolls && !this.#stopGlide) this.#moveTo(list.scrollHeight);
    else if (!this.#stopGlide && this.#read) {
      const moved = movementOf(this.#read, list);
      if (Math.abs(moved) > 1) this.#moveTo(list.scrollTop + moved);
    }
    this.#room = room;
    this.#onMoved();
  };

  onScroll(target: EventTarget): void {
    const list = this.#list;
    if (target !== list || Math.abs(list.scrollTop - this.#position) <= 1) return;
    this.#stopGlide?.();
    this.#userScrolls = true;
    this.detachedFromBottom = true;
    this.#onMoved();
  }

  /** A finger pulls the messages upwards. At the bottom they can't scroll on, but it asks to follow. */
  onPullUp(): void {
    if (this.isAtBottom(1)) this.detachedFromBottom = false;
  }

  onScrollEnd(target: EventTarget): void {
    // The app's own movement ends too, while a finger may have just begun to pull.
    if (target !== this.#list || !this.#userScrolls || this.#hasMoved) return;
    this.#userScrolls = false;
    this.detachedFromBottom = !this.isAtBottom(nearBottom.follows);
  }

  isAtBottom(tolerance: number = nearBottom.hidesButton): boolean {
    return !this.#list || this.#list.scrollTop >= bottomOf(this.#list) - tolerance;
  }

  scrollToBottom(): void {
    logDebug("StickyBottomMixin", "scrollToBottom");
    this.#glideTo(bottomOf, longestGlide);
  }

  /** The user chooses another version of a message: it comes to the same place, even if less follows it. */
  keepPlace(): void {
    const list = this.#list!;
    const rows = list.querySelector<HTMLElement>("[role=list]")!;
    this.detachedFromBottom = true;
    rows.style.minBlockSize = `${list.scrollTop + this.#room - rows.offsetTop}px`;
    this.#releasePlace = () => rows.style.removeProperty("min-block-size");
  }

  /** A new question has come into the list. Its page can be longer than the view already. */
  turnPage(): void {
    this.#releasePlace();
    this.detachedFromBottom = this.turnsPages;
    this.#glideTo(this.turnsPages ? newestPageOf : bottomOf, longestGlide);
  }

  /** What the reader has turned to may lie above the view, beside something longer. Then it comes into sight. */
  showBeginning(element: Element): void {
    const list = this.#list!;
    if (element.getBoundingClientRect().bottom - list.getBoundingClientRect().top > leastSeen) return;
    this.detachedFromBottom = true;
    this.#glideTo(() => topOf(element, list) - gapAbove, longestGlide);
  }

  /** The way back to the newest message, from where the list follows it again. */
  goToBottom(): void {
    this.detachedFromBottom = false;
    this.scrollToBottom();
  }

  scrollToTop(): void {
    if (!this.#stopGlide) this.#glideTo(() => 0, 200);
  }

  override dispose(): void {
    super.dispose();
    this.#stopGlide?.();
  }

  /**
   * Begins with the next frame, when new rows are there. The way is measured anew for each frame, since the content
   * grows and rows get their real height as they come.
   */
  #glideTo(targetIn: (list: HTMLElement) => number, longest: number): void {
    const list = this.#list;
    if (!list) return;
    this.#stopGlide?.();
    this.#userScrolls = false;
    const wayIn = () => targetIn(list) - list.scrollTop;
    const farthest = list.clientHeight * 2;
    if (Math.abs(wayIn()) > farthest) this.#moveTo(targetIn(list) - Math.sign(wayIn()) * farthest);

    let start: number | undefined;
    let duration = 1;
    let left = 1;
    const step = () => {
      const now = performance.now();
      if (start === undefined) {
        start = now;
        if (!wantsNoMotion()) duration = Math.max(1, Math.min(Math.abs(wayIn()), longest));
      }
      const leftNow = Math.max(0, 1 - (now - start) / duration);
      this.#moveTo(targetIn(list) - wayIn() * (leftNow / left) ** 3);
      left = leftNow;
      if (left > 0) cancel = onNextFrame(step);
      else this.#stopGlide = undefined;
      this.#onMoved();
    };
    let cancel = onNextFrame(step);
    this.#stopGlide = () => {
      cancel();
      this.#stopGlide = undefined;
    };
    this.#onMoved();
  }

  /** The browser tells of the end of this right before the next frame. */
  #moveTo(position: number): void {
    this.#list!.scrollTop = position;
    this.#hasMoved = true;
    onNextFrame(() => {
      this.#hasMoved = false;
    });
  }

  #onMoved(): void {
    this.#read = this.detachedFromBottom ? readPlaceIn(this.#list!) : undefined;
    this.#position = this.#list!.scrollTop;
    this.#wasAtBottom = this.isAtBottom(1);
    const showGoToBottom = !this.#stopGlide && !this.isAtBottom();
    if (showGoToBottom === this.showGoToBottom) return;
    this.showGoToBottom = showGoToBottom;
    this.notifyListenersSafely();
  }
}

interface ReadPlace {
  readonly block: Element;
  /** Below the upper edge of the list. */
  readonly top: number;
  readonly height: number;
  readonly listWidth: number;
}

/** The innermost block that reaches into the view at its top. */
function readPlaceIn(list: HTMLElement): ReadPlace | undefined {
  const { top: edge } = list.getBoundingClientRect();
  let block: Element | undefined;
  for (let next = firstBlockBelow(edge, list); next; next = firstBlockBelow(edge, next)) block = next;
  if (!block) return undefined;
  const { top, height } = block.getBoundingClientRect();
  return { block, top: top - edge, height, listWidth: list.clientWidth };
}

/** Words, pictures and the typing mark within lines don't count: they move on with the text before them. */
function firstBlockBelow(edge: number, parent: Element): Element | undefined {
  for (const child of parent.children) {
    const { bottom, height } = child.getBoundingClientRect();
    if (height > 0 && bottom <= edge) continue; // most of them
    const { display, position } = getComputedStyle(child);
    const isBlock = !display.startsWith("inline") && position !== "absolute";
    const found = display === "contents" ? firstBlockBelow(edge, child) : isBlock && bottom > edge && child;
    if (found) return found;
  }
  return undefined;
}

/** How far it has been pushed. Where lines were broken anew, the line at the top of the view counts. */
function movementOf({ block, top, height, listWidth }: ReadPlace, list: HTMLElement): number {
  if (!block.isConnected) return 0;
  const now = block.getBoundingClientRect();
  const isReflowed = list.clientWidth !== listWidth && top < 0;
  return now.top - list.getBoundingClientRect().top - (isReflowed ? (top / height) * now.height : top);
}

/** Where the list stands when this is at the top of the view. */
function topOf(element: Element, list: HTMLElement): number {
  return list.scrollTop + element.getBoundingClientRect().top - list.getBoundingClientRect().top;
}

function newestPageOf(list: HTMLElement): number {
  const page = list.querySelector("[role=list]")!.lastElementChild;
  return Math.min(page ? topOf(page, list) : 0, bottomOf(list));
}

function bottomOf(list: HTMLElement): number {
  return list.scrollHeight - list.clientHeight;
}
