import { pages } from "../../ui/pages/pages";
import type { BotEditorRequest } from "./BotEditorRequest";

/**
 * Opens the form for a bot, and resolves when it's closed. After the service's web page for making a bot, the form
 * replaces that page, and also the form from which the page was opened.
 */
export async function openBotEditor(request: BotEditorRequest): Promise<void> {
  const isFromWeb = pages.current?.path === "/new_bot";
  if (isFromWeb) pages.current?.close();
  const open = isFromWeb && pages.current?.path === "/create_bot" ? "replace" : "push";
  await pages[open]("/create_bot", request);
}
