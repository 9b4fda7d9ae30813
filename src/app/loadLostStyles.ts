/** How long to wait before each further try, in ms. */
const waits = [100, 1000];
const failures = new WeakMap<HTMLLinkElement, number>();

/**
 * Asks again for a stylesheet that gets lost on its way. Nothing else does: what loads a part of the app gives up with
 * it and takes it for loaded from then on, so the next try would bring the part without its looks.
 */
export function loadLostStyles(): void {
  addEventListener("error", onError, true); // before whoever waits for the file
  // Code runs only after the first page's styles, so one of them may be lost already.
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel="stylesheet"]')) {
    if (!hasRules(link)) load(link);
  }
}

function hasRules({ sheet }: HTMLLinkElement): boolean {
  try {
    return Boolean(sheet?.cssRules.length);
  } catch {
    return false; // some browsers forbid to read those of a lost file
  }
}

function onError(event: Event): void {
  const { target: link } = event;
  if (!(link instanceof HTMLLinkElement) || link.rel !== "stylesheet") return;
  const count = failures.get(link) ?? 0;
  if (count === waits.length) return;
  failures.set(link, count + 1);
  event.stopImmediatePropagation();
  setTimeout(() => load(link), waits[count]);
}

function load(link: HTMLLinkElement): void {
  link.rel = "";
  link.rel = "stylesheet";
}
