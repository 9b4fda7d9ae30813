/*
 * Draws the chat page around one view model, which `model` builds and the page hands to the list,
 * the chips, the film button and the input. The page itself holds just two things: a
 * `StickyBottom`, shared through context so that the list feeds it scroll events while the input
 * asks it to go down, and the measured height of the lower bar. That height flows to the list or
 * the intro as `covered`, so that their content can end above the bar. The view model's flags
 * choose between list and intro.
 */
import { useEffect, useState } from "react";
import { CurrentStickyBottom } from "../../../chat/page/messages/CurrentStickyBottom";
import { GoToBottomButton } from "../../../chat/page/messages/GoToBottomButton";
import { StickyBottom } from "../../../chat/page/messages/StickyBottom";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { AppPageFrame } from "../../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import { useElementSize } from "../../../ui/controls/useElementSize";
import type { PageProps, ParametersOf } from "../../../ui/pages/routes";
import type { PageHandle } from "../../../ui/pages/StackEntry";
import { openMoreHistory, takeChosenConversation } from "../history/openMoreHistory";
import { CreateVideoButton } from "./CreateVideoButton";
import { MakeItMoreChatViewModel } from "./MakeItMoreChatViewModel";
import styles from "./MakeItMorePage.module.css";
import { MoreInput } from "./MoreInput";
import { MoreIntro } from "./MoreIntro";
import { MoreMessages } from "./MoreMessages";
import { SuggestionChips } from "./SuggestionChips";

export function model({ kept }: ParametersOf<"/make_it_more">, page: PageHandle): MakeItMoreChatViewModel {
  // Without `kept` in the route's parameters the view model starts from an empty object.
  const chat = new MakeItMoreChatViewModel(kept ?? {});
  takeChosenConversation(chat, page);
  return chat;
}

/** A conversation in which each message brings a stronger picture of the same thing. */
export default function MakeItMorePage({
  model: chat,
  needRequestNotificationPermission = false,
}: PageProps<"/make_it_more", MakeItMoreChatViewModel>) {
  const text = useTexts();
  // The initializer runs once per mount, so every render shares one instance. A new one on each
  // render would lose the scroll state that the list has reported.
  const [stickyBottom] = useState(() => new StickyBottom());
  const [lower, { height: lowerHeight }] = useElementSize<HTMLDivElement>();
  // `hasMessages` and `isEmpty` are read separately because both can be false. Then neither list
  // nor intro is drawn, which keeps the intro from standing in for a conversation that isn't known
  // to be empty.
  const hasMessages = useNotifier(chat, ({ hasMessages }) => hasMessages);
  const isEmpty = useNotifier(chat, ({ isEmpty }) => isEmpty);
  // Serves as the `key` of the list and the film button: when it changes, both are mounted anew
  // and keep no local state of the former conversation.
  const conversationId = useNotifier(chat, ({ conversationId }) => conversationId);
  useEffect(() => () => stickyBottom.dispose(), [stickyBottom]);
  useEffect(() => {
    // Runs after the first render and again only if the flag changes. The result isn't awaited, so
    // the page doesn't depend on the user's reply.
    if (needRequestNotificationPermission) void services.pushNotificationService.askNotificationPermission();
  }, [needRequestNotificationPermission]);

  const startNewChat = () => {
    services.eventTracker.reportEvent("mim_chat_new_chat_click");
    void chat.newChat();
  };
  const actions = (
    <>
      <SizedAssetIcon
        name="v3/line/history"
        ariaLabel={text("history")}
        boxSize={44}
        onTap={() => openMoreHistory(chat)}
      />
      {hasMessages && (
        <SizedAssetIcon name="v5/line/new_chat" ariaLabel={text("newChat")} boxSize={44} onTap={startNewChat} />
      )}
    </>
  );
  return (
    <CurrentStickyBottom value={stickyBottom}>
      <AppPageFrame
        top={<TopBar title={hasMessages && text("makeItMore")} actions={actions} />}
        background="var(--colorPair_FFFFFF_1B1C1D)"
      >
        {hasMessages ? (
          <MoreMessages key={conversationId} chat={chat} covered={lowerHeight} />
        ) : (
          isEmpty && <MoreIntro covered={lowerHeight} />
        )}
        <div ref={lower} className={styles.lower} data-lower-bar>
          <GoToBottomButton />
          <div className={styles.band}>
            <SuggestionChips chat={chat} />
            <CreateVideoButton key={conversationId} chat={chat} />
          </div>
          <MoreInput chat={chat} onFocus={() => stickyBottom.scrollToBottom()} />
        </div>
      </AppPageFrame>
    </CurrentStickyBottom>
  );
}
