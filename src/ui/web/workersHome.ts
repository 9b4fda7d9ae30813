import { startRecord } from "../../foundation/startRecord";

/** The first part of the host name under which no website ever stands. */
export const wayName = "way";
/** There the host answers an empty page. */
export const workersHomePath = "/home";

let home: HTMLElement | undefined;

/**
 * An empty page beside those of the websites, for as long as there are some. Browsers run a page's worker in a process of
 * its site that is already there, and each website has one for itself alone: without this page every worker would need
 * another process, which takes memory and time.
 */
export function keepWorkersHome(isWanted: boolean): void {
  if (isWanted === (home !== undefined)) return;
  home?.remove();
  home = isWanted ? document.createElement("div") : undefined;
  if (!home) return;
  const frame = document.createElement("iframe");
  frame.hidden = true;
  frame.name = crypto.randomUUID(); // as for pages, which don't find it in there either
  frame.setAttribute("sandbox", "allow-same-origin");
  frame.src = startRecord().pagesOrigin.replace("*", wayName) + workersHomePath;
  home.attachShadow({ mode: "open" }).append(frame);
  document.body.prepend(home);
}
