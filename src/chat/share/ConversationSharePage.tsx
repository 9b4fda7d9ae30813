/*
 * Shows a conversation's messages to choose among, with the actions that share them. The view
 * model loads the messages and holds the selection, and the page follows both through notifiers.
 * For a picture, the view model sets `making`, the page then mounts ConversationCaptureView, and
 * its `onDrawn` leads back into `takePicture` and on to the preview.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import type { PageProps } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { isAboutFile } from "../page/messages/isAboutFile";
import { ConversationCaptureView } from "./ConversationCaptureView";
import styles from "./ConversationSharePage.module.css";
import { ConversationShareViewModel, type ConversationToShare } from "./ConversationShareViewModel";
import { MessageSelectionList } from "./MessageSelectionList";
import { ShareActions } from "./ShareActions";
import { showSharePreview } from "./showSharePreview";

export const model = (given: ConversationToShare) => new ConversationShareViewModel(given);

/** How much of the list the panel covers, in px. */
const panelHeight = 110;

/** Chooses messages of a conversation and passes them on, as a link or as one picture. */
export default function ConversationSharePage({
  model: share,
}: PageProps<"/home/conversation/share", ConversationShareViewModel>) {
  const text = useTexts();
  const page = usePage();
  const { conversation, selection } = share;
  const { botUid } = conversation.record;
  // The view model's constructor starts the look-up of the bot. Until the bot is in the store, its
  // uid with an empty name stands in, so the rows can be drawn without waiting.
  const bot = useNotifier(services.userBotsManager.userBots, ({ value }) => value.botsByUid.get(botUid)) ?? {
    uid: botUid,
    name: "",
  };
  // Both are needed: a list that is loaded while a request still runs shows the spinner, not the
  // rows.
  const isLoaded = useNotifier(
    conversation,
    ({ messageList, isLoadingMessages }) => messageList.loaded && !isLoadingMessages,
  );
  // Goes before `isLoaded` below, so a failure offers the retry even when the list counts as
  // loaded.
  const lacksMessages = useNotifier(conversation, ({ lacksMessages }) => lacksMessages);
  const isFileConversation = useNotifier(conversation, ({ record }) => isAboutFile(record));
  // Mounts the capture view. `takePicture` clears `making` when it ends, whether it succeeded or
  // not, which unmounts the view again and lets the next picture start with a fresh one.
  const isDrawing = useNotifier(share, ({ making }) => making === "picture");

  // `takePicture` gives undefined after a failure, which it reports by itself, or once the page is
  // gone. The page closes only if the preview ends with a truthy result. Otherwise it stays, with
  // the choice as it was.
  const onDrawn = async (messages: HTMLElement) => {
    const picture = await share.takePicture(messages);
    if (picture && (await showSharePreview(picture))) page.close();
  };
  return (
    <AppPageFrame
      background="var(--colorPair_FFFFFF_1B1C1D)"
      top={
        <TopBar
          title={text("shareConversation")}
          leading={
            <SizedAssetIcon
              name="v3/line/close"
              ariaLabel={text("commonClose")}
              iconSize={20}
              onTap={() => page.back()}
            />
          }
        />
      }
    >
      {lacksMessages ? (
        <FailureView onRetry={() => share.loadMessages()} />
      ) : isLoaded ? (
        <>
          <MessageSelectionList
            selection={selection}
            bot={bot}
            isFileConversation={isFileConversation}
            bottomSpace={panelHeight}
          />
          <ShareActions share={share} />
        </>
      ) : (
        <div className={styles.loading}>
          <Spinner />
        </div>
      )}
      {isDrawing && (
        <ConversationCaptureView
          selection={selection}
          bot={bot}
          isFileConversation={isFileConversation}
          onDrawn={onDrawn}
        />
      )}
    </AppPageFrame>
  );
}
