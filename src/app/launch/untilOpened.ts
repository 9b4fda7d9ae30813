import { pages } from "../../ui/pages/pages";

/** How long a page's code may take to load, in ms. */
const patience = 3000;

/** Resolves when the page is open. The promise of `open` itself resolves only when the page is closed. */
export function untilOpened(open: () => Promise<unknown>): Promise<void> {
  return new Promise((resolve) => {
    const goOn = () => {
      stop();
      clearTimeout(timer);
      resolve();
    };
    const stop = pages.observe(goOn);
    const timer = setTimeout(goOn, patience); // in case the page was open already
    open().then(goOn, goOn);
  });
}
