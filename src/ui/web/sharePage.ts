import { logWarning } from "../../foundation/log/logger";
import { webAddress } from "../../foundation/requests/webAddresses";
import type { PageMessage } from "./frameMessages";

/** The page's button to share something. Frames may not open the phone's own sheet. */
export function sharePage({ title, text, url }: Extract<PageMessage, { type: "share" }>): void {
  const address = url === undefined ? undefined : webAddress(url)?.href;
  const content = { title, text, ...(address && { url: address }) };
  navigator.share?.(content).catch((error) => logWarning("TsWebView", "the page shares nothing", error));
}
