import { openUrlExternally } from "../../foundation/requests/webAddresses";

/** Where the link stood. */
export type BrowserOpenOrigin = "chat" | "other";

/** Opens a tapped link of any text. There is no browser of the app's own yet, so it leads outside. */
export function openLink(address: string, _origin: BrowserOpenOrigin): void {
  openUrlExternally(address);
}
