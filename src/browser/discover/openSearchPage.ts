/*
 * Opens the search page, waits for what is typed there, and passes it to `openTyped`, which turns
 * it into an address and shows it.
 */
import { logInfo } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { pages } from "../../ui/pages/pages";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import type { PageAssistantKind } from "../page/BrowserPageArgs";
import { openOwnLink } from "../page/openOwnLink";
import { openInCurrentTab } from "./openInCurrentTab";

/** Asks for an address or a question, and shows it in the current tab. */
export async function openSearchPage(kind?: PageAssistantKind): Promise<void> {
  // Entries already closed can still be among those drawn; counted, they would block a new search
  // page.
  const open = pages.drawing.entries.filter(({ closed }) => !closed);
  if (open.at(-1)?.entry.path === "/browser/search") {
    logInfo("BrowserSearchPage", "search page is already in stack");
    return;
  }
  const { visitHistory } = services;
  const typed = await pages.push("/browser/search", { isAwaited: true });
  // Drops the answer if the services were exchanged during the wait.
  if (typed && visitHistory === services.visitHistory) await openTyped(typed, kind);
}

/** Shows in the current tab what was entered. */
export async function openTyped(typed: string, kind?: PageAssistantKind): Promise<void> {
  const url = submitAddressInput(typed);
  // Links that `openOwnLink` handles are neither recorded as visits nor opened in the tab.
  if (await openOwnLink(url)) return;
  void services.visitHistory.recordVisit(url, typed);
  await openInCurrentTab(url, kind);
}
