/** How long to wait before each further try, in ms. */
const waits = [100, 1000];
const failures = new WeakMap<HTMLLinkElement, number>();

/**
 * Loads a stylesheet again that got lost on its way. The code that Vite puts around `import()` doesn't: it fails, and
 * then takes the stylesheet for loaded, so another `import()` would bring the code without its styles.
 */
export function loadLostStyles(): void {
  addEventListener("error", onError, true); // in the capture phase, before the listeners of those who wait for the file
  // This runs only when the first page's stylesheets have loaded or failed.
  for (const link of document.querySelectorAll<HTMLLinkElement>('link[rel="stylesheet"]')) {
    if (!link.disabled && !hasRules(link)) load(link); // one that is off has its styles in the page
  }
}

function hasRules({ sheet }: HTMLLinkElement): boolean {
  try {
    return Boolean(sheet?.cssRules.length);
  } catch {
    return false; // some browsers throw for a lost file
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
