import { services } from "../../foundation/services";
import type { ChatViewModel } from "../ChatViewModel";

type BotEditorRequest = Parameters<typeof services.openBotEditor>[0];

/** Opens the form of the chat's bot. What the service had made up for it, such as a greeting, is asked for anew then. */
export async function editChatBot(
  chat: ChatViewModel,
  request: Pick<BotEditorRequest, "type" | "showsPermissions">,
): Promise<void> {
  await services.openBotEditor({ ...request, from: "chat-page", bot: chat.bot });
  if (!chat.disposed) void chat.refreshChatBot();
}
