import type { ChatViewModel } from "../chat/ChatViewModel";
import { AppBotUid } from "../foundation/enumerations";
import { logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { networkErrorText } from "../l10n/texts";
import { onAbort } from "../platform/onAbort";
import { showToast } from "../ui/overlay/showToast";
import { pages } from "../ui/pages/pages";
import { soundInTap } from "./soundInTap";

let isTalking = false;

/**
 * Lets the user talk as on the phone: live with the persona, in turns with any other bot. What is said stands in the
 * given chat, or in a new one. Resolves when the talk is over.
 */
export async function startVoiceCall(chat?: ChatViewModel): Promise<void> {
  // The home page reports this itself, with more details.
  if (chat) services.eventTracker.reportEvent("chat_audio_chat_click", { scene: "chat" });
  if (isTalking || chat?.isGenerating) return;
  isTalking = true;
  try {
    if (!chat || chat.botUid === AppBotUid.persona) await talkLive(chat);
    else await talkInTurns(chat);
  } catch (error) {
    logWarning("startVoiceCall", "a call can't begin", error);
    showToast(networkErrorText(), { type: "error" });
  } finally {
    isTalking = false;
  }
}

async function talkInTurns(chat: ChatViewModel): Promise<void> {
  const element = soundInTap();
  const isAllowed = await services.permissionHelper.checkPermissions(["microphone", "speechRecognition"]);
  const { conversation, bot } = chat;
  if (isAllowed && !chat.disposed) await pages.push("/talk", { conversation, bot, element });
}

async function talkLive(chat: ChatViewModel | undefined): Promise<void> {
  const { openSceneSelector } = await import("./realtime/openSceneSelector");
  const scene = await openSceneSelector("newChat");
  if (!scene || chat?.disposed) return;
  // The talk hangs under the chat's latest message, which may still be loading.
  const isKnown = !chat || (await Promise.race([chat.loadMessages(), untilLeft(chat)]));
  if (chat?.disposed) return;
  if (!isKnown) return void showToast(networkErrorText(), { type: "error" });
  const { conversationRepository, temporaryChat } = services;
  await pages.push("/home/chat/real_time", {
    from: chat ? "chat" : "home",
    scene,
    conversation:
      chat?.conversation ?? conversationRepository.createNewConversationEntity(AppBotUid.persona, temporaryChat.isOn),
    lastItemId: chat?.messageList.shownItems.at(-1)?.id,
  });
}

function untilLeft({ lifetime }: ChatViewModel): Promise<false> {
  return new Promise((resolve) => {
    onAbort(lifetime, () => resolve(false));
  });
}
