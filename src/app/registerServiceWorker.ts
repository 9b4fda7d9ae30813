import { logWarning } from "../foundation/log/logger";

/** Only the built app has a service worker: during development nothing may come from a cache. */
export async function registerServiceWorker(): Promise<void> {
  if (!import.meta.env.PROD) return;
  try {
    await navigator.serviceWorker.register("/serviceWorker.js", { type: "module" });
  } catch (error) {
    logWarning("base", "The app won't open without a network.", error); // a private window may forbid it
  }
}
