import type { ConversationEntity } from "../../data/tables/coreTables";
import { AppBotUid } from "../../foundation/enumerations";
import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { webBaseUrl } from "../../foundation/requests/hosts";
import { services } from "../../foundation/services";
import { requestFailedText, text } from "../../l10n/texts";
import { copyWhenReady, openShareSheet } from "../../platform/shareSheet";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";
import { capture, PictureTooLargeError } from "../../ui/pictures/capture";
import { OpenConversation } from "../OpenConversation";
import { createChatShare } from "./createChatShare";
import { MessageSelection } from "./MessageSelection";
import { showLateLink } from "./showLateLink";

export interface ConversationToShare {
  readonly conversation: ConversationEntity;
  /** The last message in view. It names the branch, since a reader may have turned back to an earlier answer. */
  readonly lastId?: string | undefined;
  /** Messages that the user has left out before a reload. */
  readonly leftOut?: readonly string[];
}

/** The page on which messages of a conversation are chosen and passed on. */
export class ConversationShareViewModel extends Notifier {
  readonly #lastId: string | undefined;
  readonly conversation: OpenConversation;
  readonly selection: MessageSelection;
  /** What is being made. One thing at a time. */
  making: "link" | "picture" | undefined;

  constructor({ conversation, lastId, leftOut = [] }: ConversationToShare) {
    super();
    this.#lastId = lastId;
    this.conversation = new OpenConversation(conversation);
    const { messageList } = this.conversation;
    const showBranch = () => {
      if (!lastId || !messageList.has(lastId)) return;
      stopLooking();
      messageList.showBranchOf(lastId);
    };
    const stopLooking = messageList.subscribe(showBranch);
    this.selection = new MessageSelection(messageList, { leftOut });
    void this.loadMessages();
    void services.userBotsManager.findChatBotByUid(conversation.botUid);
  }

  /** For a reload, which ends a temporary chat. */
  get kept(): ConversationToShare | undefined {
    const { record } = this.conversation;
    const { leftOutIds: leftOut } = this.selection;
    return record.isIncognito ? undefined : { conversation: record, lastId: this.#lastId, leftOut };
  }

  /** Nothing of a temporary chat goes to the service, and the picture bot's answers are no messages there. */
  get canShareLink(): boolean {
    const { isIncognito, botUid } = this.conversation.record;
    return !isIncognito && botUid !== AppBotUid.artist;
  }

  async loadMessages(): Promise<void> {
    if (await this.conversation.loadMessages()) this.selection.keepNewOnesOut();
  }

  /** Call it within the user's tap, or nothing can be copied any more. */
  async shareLink(): Promise<void> {
    const ids = this.selection.chosenIds;
    if (this.making || !this.canShareLink || ids.length === 0) return;
    this.#make("link");
    const creating = this.#createLink(ids);
    const copying = copyWhenReady(creating.then((address) => address ?? Promise.reject(new Error("no link"))));
    const address = await creating;
    const isCopied = address !== undefined && (await copying);
    if (this.disposed) return;
    this.#make(undefined);
    if (!address) return;
    this.#report("chat_share_share_link_click", ids);
    if (isCopied) showToast(text("linkCopied"), { type: "success" });
    const outcome = await openShareSheet({ url: address }).catch((error) => {
      logWarning("share", "the link could not be shared", error);
      return "missing" as const;
    });
    if (this.disposed) return;
    if (outcome === "late" || (outcome === "missing" && !isCopied)) showLateLink(address);
  }

  /** The page draws the chosen messages once more, for `takePicture`. */
  drawPicture(): void {
    if (!this.making && this.selection.chosenIds.length > 0) this.#make("picture");
  }

  /** Returns undefined, and says why, when there is none. */
  async takePicture(messages: HTMLElement): Promise<Blob | undefined> {
    const ids = this.selection.chosenIds;
    try {
      logInfo(
        "ConversationSelectionViewModel",
        `capture message picture size: ${messages.offsetWidth} x ${messages.offsetHeight}`,
      );
      const picture = await capture(messages);
      if (this.disposed) return undefined;
      this.#report("chat_share_generate_photo_click", ids);
      return picture;
    } catch (error) {
      if (this.disposed) return undefined;
      const isTooLarge = error instanceof PictureTooLargeError;
      if (isTooLarge) logWarning("ConversationSelectionViewModel", "capture message picture size too large");
      else logError("share Message", "generateImage", error);
      showToast(text(isTooLarge ? "imageSharingFailed" : "generateFailed"), { type: "error" });
      return undefined;
    } finally {
      this.#make(undefined);
    }
  }

  override dispose(): void {
    super.dispose();
    this.selection.dispose();
    this.conversation.dispose();
  }

  #make(thing: "link" | "picture" | undefined): void {
    this.making = thing;
    this.notifyListenersSafely();
  }

  /** Returns undefined, and says why, when there is none. */
  async #createLink(itemIds: readonly string[]): Promise<string | undefined> {
    const { record } = this.conversation;
    if (!(await this.#bringToService(itemIds))) {
      if (!this.disposed) showToast(requestFailedText(), { type: "error" });
      return undefined;
    }
    if (this.disposed) return undefined;
    const reply = await createChatShare({ conversationId: record.id, itemIds: [...itemIds] });
    if (this.disposed || commonHandleRespError(reply)) return undefined;
    return `${webBaseUrl()}/share/chat?${new URLSearchParams({ shareId: reply.data.shareId })}`;
  }

  /** Some messages stand on the device alone, such as an answer that was stopped. The link would lack them. */
  async #bringToService(itemIds: readonly string[]): Promise<boolean> {
    const { record, messageList } = this.conversation;
    const rows = messageList.shownItems;
    const upToLast = rows.slice(0, rows.findIndex(({ id }) => id === itemIds.at(-1)) + 1);
    const unnumbered = upToLast.flatMap(({ data }) => (data && (data.co?.id ?? -1) < 0 ? [data] : []));
    return unnumbered.length === 0 || services.conversationSync.sync(record, unnumbered);
  }

  #report(event: string, ids: readonly string[]): void {
    const [chosen, all] = [ids.length, this.selection.ids.length];
    services.eventTracker.reportEvent(event, { message_count: `${chosen}`, total_message_count: `${all}` });
  }
}
