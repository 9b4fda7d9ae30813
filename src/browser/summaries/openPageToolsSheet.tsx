/*
 * Opens the sheet of page tools and ties a `PageAssistant` to it: made just before the sheet
 * shows, disposed once it has closed. The kind decides what starts at once, a summary, a talk
 * about the page or nothing. The panel draws what the assistant and its chat report, at first the
 * tools with an input, then the whole chat after something has been asked. Summaries of videos and
 * translations happen outside the sheet, so they close it or never open it.
 */
import { useEffect } from "react";
import { ChatContent } from "../../chat/page/ChatContent";
import { CurrentChat } from "../../chat/page/CurrentChat";
import { MainInputArea } from "../../chat/page/input/MainInputArea";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { onAbort } from "../../platform/onAbort";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { SheetDragHandle } from "../../ui/pages/SheetDragHandle";
import { showPlainSheet } from "../../ui/pages/showPlainSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { Tappable } from "../../ui/touch/Tappable";
import { PageAssistantKind } from "../page/BrowserPageArgs";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { translationOf } from "../translation/translationOf";
import { isSummaryWritten } from "../videos/SummaryTaskState";
import { videoSummariesOf, videoSummaryOf } from "../videos/videoSummaryOf";
import styles from "./openPageToolsSheet.module.css";
import { PageAssistant } from "./PageAssistant";

/** What can be done with the page: have it summarised, or talk about it. */
export async function openPageToolsSheet(browser: BrowserViewModel, kind: PageAssistantKind): Promise<void> {
  // Only people who came for a summary are sent straight to the video's; for other kinds the sheet
  // opens over a video page, too.
  const video = kind === PageAssistantKind.webSummary ? videoSummaryOf(browser) : undefined;
  if (video) return video.summarize();
  // The caller loads code before it gets here, and the page may have closed in the meantime.
  if (browser.disposed) return;
  const assistant = new PageAssistant(browser);
  assistant.chat.trackChatEvent("chat_detail_show");
  // Not awaited, so that the sheet appears at once and can show that the page is being read.
  if (kind === PageAssistantKind.webSummary) void assistant.summarize();
  if (kind === PageAssistantKind.webChat) void assistant.chatAboutPage();
  // The sheet itself stays invisible and fills the height; the panel brings its own look, and the
  // space around it takes taps.
  const look = { background: "transparent", radius: 0, heightFactor: 1 } as const;
  await showPlainSheet(<PageToolsPanel assistant={assistant} browser={browser} />, look);
  // Runs only when the sheet has closed. Until then the panel uses the chat, and what was written
  // but not asked is put aside here for the next opening.
  assistant.dispose();
}

function PageToolsPanel({ assistant, browser }: { assistant: PageAssistant; browser: BrowserViewModel }) {
  const text = useTexts();
  const sheet = usePage();
  // The assistant replaces its chat when an earlier conversation is found or a new one starts, so
  // the chat is read through the notifier and not kept from the first drawing.
  const { chat, isExpanded, isReading } = useNotifier(assistant, ({ chat, isExpanded, isReading }) => ({
    chat,
    isExpanded,
    isReading,
  }));
  // Bound to the current chat's input; while someone writes, the tools make room for it.
  const isWriting = useNotifier(chat.input, ({ isWriting }) => isWriting);
  const isVideo = videoSummaryOf(browser) !== undefined;
  const isWritten = useNotifier(videoSummariesOf(browser), ({ state }) => isSummaryWritten(state));

  // Their page can close below them, as when it belongs to a temporary chat that ends.
  useEffect(() => onAbort(browser.lifetime, () => sheet.close()), [browser, sheet]);

  // A tap beside the panel goes back one step at a time: with the cursor in the text field it only
  // takes the focus away, and the next tap closes the sheet.
  function leave() {
    const { activeElement } = document;
    if (activeElement instanceof HTMLTextAreaElement) chat.input.unfocusInput();
    else sheet.back();
  }
  function summarize() {
    browser.reporter.report("browser_tool_summarize_click");
    // Asked again at the tap, since `isVideo` holds only what was true when the panel was last
    // drawn.
    const video = videoSummaryOf(browser);
    // A plain page is summarised in this sheet, which stays open and expands once the chat has
    // accepted the request.
    if (!video) return void assistant.summarize();
    browser.reporter.report("browser_youtube_summary_click", {
      summary_finished: String(video.state.kind === "succeeded"),
    });
    // Closing also ends the assistant, which the video's summary doesn't need.
    sheet.close();
    void video.summarize();
  }
  function translate() {
    browser.reporter.report("browser_tool_translate_click");
    // The translation bar belongs to the page, so the sheet over it goes first.
    sheet.close();
    translationOf(browser).showBar(true);
  }
  // `data-expanded` becomes `undefined` when not expanded because React would write `false` out as
  // an attribute, which a selector for its mere presence would match. The conversation's id as the
  // key of `ChatContent` makes a new chat start with fresh component state. While the page is
  // being read, the summary button is disabled and shows a spinner, but translating stays
  // possible.
  return (
    <CurrentChat value={chat}>
      <Tappable className={styles.outside} ariaLabel={text("commonClose")} onTap={leave} />
      <div className={styles.panel} data-expanded={isExpanded || undefined}>
        <div className={styles.handle}>
          <SheetDragHandle />
        </div>
        <header className={styles.header}>
          <h2 className={styles.title}>Tessor</h2>
          {isExpanded && (
            <SizedAssetIcon
              name="v5/line/new_chat"
              ariaLabel={text("newChat")}
              iconSize={20}
              boxSize={44}
              onTap={() => assistant.startNewChat()}
            />
          )}
        </header>
        {isExpanded ? (
          <div className={styles.chat}>
            <ChatContent key={chat.conversation.id} />
          </div>
        ) : (
          <>
            {!isWriting && (
              <div className={styles.tools}>
                <TapOpacity className={styles.tool} disabled={isReading} onTap={summarize}>
                  <span className={styles.sign} data-tool="summary">
                    {isReading ? (
                      <Spinner size={20} color="currentColor" />
                    ) : (
                      <Icon name={isVideo ? "v3/line/play_border" : "v3/line/read"} size={20} />
                    )}
                  </span>
                  <span className={styles.label}>{text("summary")}</span>
                  {isWritten && <Icon name="v3/line/check" size={16} className={styles.done} />}
                </TapOpacity>
                <TapOpacity className={styles.tool} onTap={translate}>
                  <span className={styles.sign}>
                    <Icon name="v3/line/translation" size={20} />
                  </span>
                  <span className={styles.label}>{text("translate")}</span>
                </TapOpacity>
              </div>
            )}
            <MainInputArea host={chat} />
          </>
        )}
      </div>
    </CurrentChat>
  );
}
