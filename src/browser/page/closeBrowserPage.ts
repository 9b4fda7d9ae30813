import { pages } from "../../ui/pages/pages";
import type { BrowserViewModel } from "./BrowserViewModel";

/** Leads back to the chat that the browser was opened from, at its old place. From elsewhere to the home page. */
export function closeBrowserPage({ args, page }: BrowserViewModel): void {
  if (args.origin === "chat" || !pages.popTo("/home")) page.close();
}
