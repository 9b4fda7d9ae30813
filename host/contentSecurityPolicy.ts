import type { Settings } from "./settings";

/**
 * What the app's pages and workers may load. Only its own scripts run, and frames show web pages of the host alone.
 * Google's sign-in client is the one exception, where it is set up.
 */
export function contentSecurityPolicy(settings: Settings): string {
  const outside = Object.values(settings.outsideAddresses).map((address) => address && new URL(address).origin);
  const google = settings.googleClientId ? ["https://accounts.google.com/gsi/"] : [];
  const googleProfile = settings.googleClientId ? ["https://www.googleapis.com"] : [];
  return [
    "default-src 'self'",
    ["script-src 'self' 'wasm-unsafe-eval'", ...google].join(" "),
    ["style-src 'self' 'unsafe-inline'", ...google].join(" "),
    "img-src 'self' blob: data:",
    "media-src 'self' blob: data:",
    "font-src 'self' data:",
    ["connect-src 'self' blob: data:", ...outside.filter(Boolean), ...google, ...googleProfile].join(" "),
    "worker-src 'self'",
    ["frame-src", settings.pagesOrigin, ...google].join(" "),
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'self'",
    "frame-ancestors 'none'",
  ].join("; ");
}
