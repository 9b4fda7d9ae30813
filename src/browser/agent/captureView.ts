import { capture } from "../../ui/pictures/capture";
import styles from "./captureView.module.css";

/** A picture of what can be seen of an element that scrolls. It may leave the page meanwhile. */
export async function captureView(scroller: HTMLElement): Promise<Blob> {
  const view = scroller.getBoundingClientRect();
  const desk = document.createElement("div");
  desk.className = styles.desk!;
  desk.inert = true;
  desk.ariaHidden = "true";
  const copy = scroller.cloneNode(false) as HTMLElement;
  copy.className = styles.view!;
  copy.style.inlineSize = `${view.width}px`;
  copy.style.blockSize = `${view.height}px`;
  copy.style.background = getComputedStyle(scroller).backgroundColor;
  const content = scroller.firstElementChild!.cloneNode(true) as HTMLElement;
  content.style.marginBlockStart = `${-scroller.scrollTop}px`;
  copy.append(content);
  desk.append(copy);
  document.body.append(desk);
  try {
    return await capture(copy);
  } finally {
    desk.remove();
  }
}
