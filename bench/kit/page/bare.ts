import sprite from "virtual:icons/v3/line.svg";
import styles from "./bare.module.css";
import { notes, titles } from "./notes";

function element(name: string, className: string | undefined, ...content: (string | Node)[]): HTMLElement {
  const made = document.createElement(name);
  if (className) made.className = className;
  made.append(...content);
  return made;
}

/** The same list without the kit: all rows in a box that scrolls. */
export function showBareList(): void {
  const rows = notes.map(({ title, text }) =>
    element("div", styles.row, element("b", undefined, title), element("p", undefined, text)),
  );
  document.body.append(element("div", styles.list, ...rows));
}

/** The same sheet as the browser's own modal dialog, which keeps all below it out of reach. Returns what closes it. */
export function showBareSheet(): () => void {
  const close = element("button", styles.close);
  close.innerHTML = `<svg width="20" height="20" stroke="currentColor"><use href="${sprite}#v3/line/close" /></svg>`;
  const lines = titles.map((title) => element("p", undefined, title));
  const surface = element("div", styles.surface, element("h2", styles.title, "Notes"), close, ...lines);
  const sheet = element("dialog", styles.sheet, element("div", styles.barrier), surface) as HTMLDialogElement;
  document.body.append(sheet);
  sheet.showModal();
  return () => {
    sheet.dataset.closed = "";
    setTimeout(() => {
      sheet.close(); // gives the focus back
      sheet.remove();
    }, 250);
  };
}
