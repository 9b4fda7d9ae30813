import { networkErrorText } from "../../l10n/texts";
import { showToast } from "../overlay/showToast";

/** Its name carries a digest of the app's code. */
const mainScriptOf = (page: ParentNode) =>
  page.querySelector('script[type="module"][src^="/assets/"]')?.getAttribute("src");

/** Hosts of two versions behind one address could have the app loaded anew for ever. */
function isLoadedAnew(): boolean {
  const [loading] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[];
  return loading?.type === "reload" && performance.now() < 60_000;
}

/**
 * After an update the files of the version that is open are gone. Then the app is loaded anew, with the given address
 * above the pages that are open, and returns true. They find again what was typed.
 */
export async function openInNewVersion(location?: string): Promise<boolean> {
  if (isLoadedAnew()) return false;
  try {
    const html = await (await fetch("/", { cache: "no-store", signal: AbortSignal.timeout(10_000) })).text();
    const [open, newest] = [document, new DOMParser().parseFromString(html, "text/html")].map(mainScriptOf);
    if (!open || !newest || open === newest) return false;
  } catch {
    return false;
  }
  if (location !== undefined) history.pushState(null, "", location);
  window.location.reload();
  return true;
}

/** What browsers have thrown because code of the app can't be had. */
const missing = new WeakSet<Error>();

export const isMissingCode = (error: unknown): boolean => missing.has(error as Error);

/** For a tap whose code can't be had. */
export async function answerWithoutCode(location?: string): Promise<void> {
  if (!(await openInNewVersion(location))) showToast(networkErrorText(), { type: "error" });
}

/** Most taps don't say themselves that their code can't be had, and would do nothing. */
export function answerTapsWithoutCode(): void {
  addEventListener("vite:preloadError", ({ payload }) => missing.add(payload));
  addEventListener("unhandledrejection", ({ reason }) => {
    if (isMissingCode(reason) && navigator.userActivation?.isActive) void answerWithoutCode();
  });
}
