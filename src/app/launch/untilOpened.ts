import { pages } from "../../ui/pages/pages";

/** Enough for a page's code to come. */
const patience = 3000;

/** Resolves when the page is there, since what opens it resolves only when it is closed. */
export function untilOpened(open: () => Promise<unknown>): Promise<void> {
  return new Promise((resolve) => {
    const goOn = () => {
      stop();
      clearTimeout(timer);
      resolve();
    };
    const stop = pages.observe(goOn);
    const timer = setTimeout(goOn, patience); // it was open already
    open().then(goOn, goOn);
  });
}
