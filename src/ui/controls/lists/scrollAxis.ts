import { lineDirection } from "../../lineDirection";

/** How a scroller is read and moved along the way in which its rows follow one another. */
interface ScrollAxis {
  /** How much of the content is seen. */
  viewLength(view: HTMLElement): number;
  contentLength(view: HTMLElement): number;
  /** The room across, by which lines are broken. */
  breadth(view: HTMLElement): number;
  position(view: HTMLElement): number;
  scrollTo(view: HTMLElement, position: number): void;
  /** Where an element in the scroller begins. */
  startOf(element: HTMLElement, view: HTMLElement): number;
  lengthOf(box: DOMRectReadOnly): number;
  readonly padding: "paddingBlock" | "paddingInline";
}

export const downwards: ScrollAxis = {
  viewLength: (view) => view.clientHeight,
  contentLength: (view) => view.scrollHeight,
  breadth: (view) => view.clientWidth,
  position: (view) => view.scrollTop,
  scrollTo: (view, position) => {
    view.scrollTop = position;
  },
  startOf: (element) => element.offsetTop,
  lengthOf: (box) => box.height,
  padding: "paddingBlock",
};

/** From the side where lines of text begin. */
export const sideways: ScrollAxis = {
  viewLength: (view) => view.clientWidth,
  contentLength: (view) => view.scrollWidth,
  breadth: (view) => view.clientHeight,
  position: (view) => Math.abs(view.scrollLeft),
  scrollTo: (view, position) => {
    view.scrollLeft = position * lineDirection(view);
  },
  startOf: (element, view) =>
    lineDirection(view) < 0 ? view.clientWidth - element.offsetLeft - element.offsetWidth : element.offsetLeft,
  lengthOf: (box) => box.width,
  padding: "paddingInline",
};
