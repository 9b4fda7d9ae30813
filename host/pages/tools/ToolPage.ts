import type { PageMessage } from "../../../src/ui/web/frameMessages";

/** What the bridge gives each of its tools beside the caller's arguments. */
export interface ToolPage {
  /** Addresses in the page can have the name that the page has here. */
  realAddress(address: string): URL;
  tell(message: PageMessage): void;
}
