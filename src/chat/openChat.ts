import { pages } from "../ui/pages/pages";
import type { ChatToOpen } from "./routes";

/** The one way into a chat, from every area. Resolves when the chat is closed or couldn't be opened. */
export async function openChat({ replace, ...chat }: ChatToOpen & { replace?: boolean } = {}): Promise<void> {
  await (replace ? pages.replace("/chat", chat) : pages.push("/chat", chat));
}
