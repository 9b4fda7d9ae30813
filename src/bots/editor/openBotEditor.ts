import { pages } from "../../ui/pages/pages";
import type { BotEditorRequest } from "./BotEditorRequest";

/**
 * Opens the form of a bot. Resolves when it is closed. A bot that was made on the web page takes the place of that page
 * and of the form from which it was opened.
 */
export async function openBotEditor(request: BotEditorRequest): Promise<void> {
  const isFromWeb = pages.current?.path === "/new_bot";
  if (isFromWeb) pages.current?.close();
  const open = isFromWeb && pages.current?.path === "/create_bot" ? "replace" : "push";
  await pages[open]("/create_bot", request);
}
