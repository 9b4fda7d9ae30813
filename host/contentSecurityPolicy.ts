import type { Settings } from "./settings";

/** What the app's pages and workers may load. Only its own scripts run, and frames show web pages of the host alone. */
export function contentSecurityPolicy(settings: Settings): string {
  const outside = Object.values(settings.outsideAddresses).map((address) => address && new URL(address).origin);
  return [
    "default-src 'self'",
    "script-src 'self' 'wasm-unsafe-eval'",
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' blob: data:",
    "media-src 'self' blob: data:",
    "font-src 'self' data:",
    ["connect-src 'self' blob: data:", ...outside.filter(Boolean)].join(" "),
    "worker-src 'self'",
    `frame-src ${settings.pagesOrigin}`,
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'self'",
    "frame-ancestors 'none'",
  ].join("; ");
}
