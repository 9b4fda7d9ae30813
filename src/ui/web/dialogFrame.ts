/** Where the host answers an empty page, under each site's name. */
export const dialogPath = "/_host/dialogs";

/**
 * An empty page of a site, by which the site's own pages can show the browser's dialogs. They have no right to that
 * themselves, since it couldn't be taken back: people would take the dialog of a page that nobody sees for the app's.
 */
export function dialogFrame(origin: string): HTMLIFrameElement {
  const frame = document.createElement("iframe");
  frame.hidden = true;
  frame.name = crypto.randomUUID(); // as for pages
  frame.setAttribute("sandbox", "allow-modals allow-same-origin");
  frame.src = origin + dialogPath;
  return frame;
}
