import { ChatViewModel } from "../../chat/ChatViewModel";
import type { ChatInput } from "../../chat/input/ChatInput";
import { type PageArticle, uploadArticle } from "../../chat/replies/page/PageArticle";
import { startPageSummary } from "../../chat/replies/page/startPageSummary";
import type { TabPage } from "../../data/records/TabPage";
import type { ConversationEntity } from "../../data/tables/coreTables";
import { AppBotUid } from "../../foundation/enumerations";
import { logError, logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { type PlainMessageKey, text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { untilRead } from "../page/untilRead";
import { currentTabPage } from "../tabs/tabPages";

/** What was being written about a page when its tools closed. They open again with it. */
const unasked = new WeakMap<BrowserViewModel, { readonly address: string; readonly drafts: readonly ChatInput[] }>();

/** Talks about the page that a tab shows. Each page has a conversation of its own, which is there again later. */
export class PageAssistant extends Notifier {
  chat: ChatViewModel;
  /** Something has been asked, and the chat takes the room that there is. */
  isExpanded = false;
  /** The page is being read. */
  isReading = false;
  readonly #browser: BrowserViewModel;
  readonly #tabs = services.browserTabs;
  readonly #address: string;
  readonly #ready: Promise<void>;

  constructor(browser: BrowserViewModel) {
    super();
    this.#browser = browser;
    this.#address = browser.address;
    this.chat = this.#open(newConversation());
    this.#takeUnasked();
    this.#ready = this.#resume();
  }

  /** Shows the page's summary, and has it written unless it was before. */
  async summarize(): Promise<void> {
    await this.#ready;
    if (this.isReading || this.disposed) return;
    const { page } = this;
    if (page?.summarized && page.conversationId === this.chat.conversation.id) return this.#expand();
    const article = await this.#readPage("summarizeError");
    if (!article || this.disposed) return;
    logInfo("TessorCopilotViewModel", "summarizeConversationId is null, initial generateConversationId");
    if (this.chat.hasContent) this.#show(newConversation());
    const { chat } = this;
    const { id } = chat.conversation;
    logInfo("page_assistant", `summarizeConversationId: ${this.#browser.tabId} ${id}`);
    const isTaken = chat.ask((conversation) =>
      startPageSummary(
        conversation,
        chat.bot,
        article,
        () => void this.#note({ conversationId: id, summarized: true }),
      ),
    );
    if (isTaken) this.#expand();
  }

  /** The page goes along with the next question. */
  async chatAboutPage(): Promise<void> {
    await this.#ready;
    const article = await this.#readPage("pageUnreadable");
    if (!article || this.disposed) return;
    try {
      const upload = await uploadArticle(article);
      const { attachments } = this.chat.input;
      if (this.disposed) upload.cancel();
      else attachments.swap([...attachments.tasks, upload]);
    } catch (error) {
      logError("QaConversationWebChatMixin", "startSummarize error:", error);
      if (!this.disposed) showToast(text("pageUnreadable"), { type: "error" });
    }
  }

  async startNewChat(): Promise<void> {
    await this.#ready;
    this.#show(newConversation());
    this.isExpanded = false;
    this.notifyListenersSafely();
    await this.#note({ conversationId: this.chat.conversation.id, summarized: false });
  }

  override dispose(): void {
    super.dispose();
    const { hasContent, conversation, input } = this.chat;
    // A chat in which something was asked keeps it by itself.
    if (conversation.isLocal && !conversation.isIncognito && !hasContent && input.drafts.length) {
      unasked.set(this.#browser, { address: this.#address, drafts: input.drafts });
    }
    this.chat.dispose();
  }

  /** What the tab knows of the page. */
  get page(): TabPage | undefined {
    const tab = this.#tabs.state.value.tabs.find(({ id }) => id === this.#browser.tabId);
    const page = tab && currentTabPage(tab);
    return page?.url === this.#address ? page : undefined;
  }

  #takeUnasked(): void {
    const left = unasked.get(this.#browser);
    if (left?.address !== this.#address) return;
    unasked.delete(this.#browser);
    for (const draft of left.drafts) this.chat.input.giveBack(draft);
  }

  async #resume(): Promise<void> {
    const { page } = this;
    if (!page?.conversationId) return;
    const known = await services.conversationRepository.getConversationEntityById(page.conversationId);
    if (known && !this.disposed) this.#show(known);
  }

  /** `failure` is what the user is told when the page can't be read. */
  async #readPage(failure: PlainMessageKey): Promise<PageArticle | undefined> {
    this.isReading = true;
    this.notifyListenersSafely();
    try {
      if (!(await untilRead(this.#browser))) throw new Error("The page has gone.");
      const detail = JSON.parse(await this.#browser.frame!.callPageMethod("getPageDetail", [])) as Partial<PageArticle>;
      const { title = "", content = "", fullContent = "" } = detail;
      return { url: this.#address, title, content, fullContent }; // a page could name another site's
    } catch (error) {
      logError("TessorCopilotViewModel", "getPageDetail error:", error);
      if (!this.disposed) showToast(text(failure), { type: "error" });
      return undefined;
    } finally {
      this.isReading = false;
      this.notifyListenersSafely();
    }
  }

  #show(conversation: ConversationEntity): void {
    this.chat.dispose();
    this.chat = this.#open(conversation);
    this.notifyListenersSafely();
  }

  #open(conversation: ConversationEntity): ChatViewModel {
    const chat = new ChatViewModel({ conversation, scene: "browser" });
    chat.subscribe(() => {
      if (chat !== this.chat || this.isExpanded || !chat.replyId) return;
      void this.#note({ conversationId: chat.conversation.id });
      this.#expand();
    });
    return chat;
  }

  #expand(): void {
    this.isExpanded = true;
    this.notifyListenersSafely();
  }

  /** A temporary conversation is gone with its mode, so no tab keeps it. */
  async #note(change: Partial<TabPage>): Promise<void> {
    if (this.chat.conversation.isIncognito) return;
    await this.#tabs.notePage(this.#browser.tabId, this.#address, change);
  }
}

const newConversation = () =>
  services.conversationRepository.createNewConversationEntity(AppBotUid.persona, services.temporaryChat.isOn);
