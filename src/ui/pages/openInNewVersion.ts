/** Its name carries a digest of the app's code. */
const mainScriptOf = (page: ParentNode) =>
  page.querySelector('script[type="module"][src^="/assets/"]')?.getAttribute("src");

/**
 * After an update the files of the version that is open are gone. Then the app is loaded anew with this address above
 * the pages that are open, and returns true. They find again what was typed.
 */
export async function openInNewVersion(location: string): Promise<boolean> {
  try {
    const html = await (await fetch("/", { cache: "no-store", signal: AbortSignal.timeout(10_000) })).text();
    const [open, newest] = [document, new DOMParser().parseFromString(html, "text/html")].map(mainScriptOf);
    if (!open || !newest || open === newest) return false;
  } catch {
    return false;
  }
  history.pushState(null, "", location);
  window.location.reload();
  return true;
}
