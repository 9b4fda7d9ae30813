import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import type { ChatMessageList } from "../ChatMessageList";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { showEditMessageDialog } from "./EditMessageDialog";

/** What the messages are chosen from: a conversation's list, or any other. */
export type ListedMessages = Pick<ChatMessageList, "subscribe" | "shownIds" | "row">;

interface SelectionOptions {
  readonly canEdit?: boolean;
  /** What the user has left out already, such as before a reload. */
  readonly leftOut?: readonly string[];
}

/** Which messages of a conversation are to be passed on. At first that is all of them. */
export class MessageSelection extends Notifier {
  readonly #list: ListedMessages;
  readonly #leftOut: Set<string>;
  /** Undefined until the list is there. */
  #seen: Set<string> | undefined;
  #words = new Map<string, string>();
  /** The messages with these words. */
  readonly #edited = new Map<string, MessageItemViewModel>();
  readonly canEdit: boolean;

  constructor(list: ListedMessages, { canEdit = false, leftOut = [] }: SelectionOptions = {}) {
    super();
    this.#list = list;
    this.#leftOut = new Set(leftOut);
    this.canEdit = canEdit;
    this.onDispose(list.subscribe(() => this.#onListed()));
    this.#onListed();
  }

  get ids(): readonly string[] {
    return this.#list.shownIds;
  }

  /** In the order of the conversation. */
  get chosenIds(): readonly string[] {
    return this.ids.filter((id) => this.isChosen(id));
  }

  get leftOutIds(): readonly string[] {
    return [...this.#leftOut];
  }

  /** What the user has written in place of messages, by their ids. */
  get ownWords(): Readonly<Record<string, string>> {
    return Object.fromEntries(this.#words);
  }

  get isAllChosen(): boolean {
    return this.ids.every((id) => this.isChosen(id) || this.row(id).isGenerating);
  }

  isChosen(id: string): boolean {
    return !this.#leftOut.has(id);
  }

  /** The list is there. What comes in from now on, such as from another device, only the user chooses. */
  keepNewOnesOut(): void {
    this.#seen ??= new Set(this.ids);
  }

  /** Takes up an earlier choice. */
  restore(leftOut: readonly string[] = [], ownWords: Readonly<Record<string, string>> = {}): void {
    for (const id of leftOut) this.#leftOut.add(id);
    this.#words = new Map(Object.entries(ownWords));
    this.notifyListenersSafely();
  }

  /** The message as it is to be passed on. */
  row(id: string): MessageItemViewModel {
    const words = this.#words.get(id);
    if (words === undefined) return this.#list.row(id);
    const edited = this.#edited.get(id) ?? this.#list.row(id).withText(words);
    this.#edited.set(id, edited);
    return edited;
  }

  selectAll(): void {
    services.eventTracker.reportEvent("chat_share_select_all_click");
    this.#choose(this.ids, true);
  }

  deselectAll(): void {
    services.eventTracker.reportEvent("chat_share_deselect_all_click");
    this.#choose(this.ids, false);
  }

  /** A question takes its answer along, and the other way round. */
  toggle(id: string): void {
    const row = this.row(id);
    if (row.isGenerating) return;
    const chosen = !this.isChosen(id);
    services.eventTracker.reportEvent(chosen ? "chat_share_massage_select" : "chat_share_massage_unselect");
    const partner = this.ids[this.ids.indexOf(id) + (row.isFromUser ? 1 : -1)];
    const isPair = partner !== undefined && this.row(partner).isFromUser !== row.isFromUser;
    this.#choose(isPair ? [id, partner] : [id], chosen);
  }

  /** Asks for other words. They count here alone: the conversation keeps its own. */
  async edit(id: string): Promise<void> {
    services.eventTracker.reportEvent("mim_select_edit_msg_click");
    const row = this.row(id);
    const edited = await showEditMessageDialog(row);
    if (this.disposed || !edited || edited === row.text) return;
    this.#edited.get(id)?.dispose();
    this.#edited.delete(id);
    this.#words.set(id, edited);
    this.notifyListenersSafely();
  }

  override dispose(): void {
    super.dispose();
    for (const row of this.#edited.values()) row.dispose();
  }

  #choose(ids: readonly string[], chosen: boolean): void {
    for (const id of ids) {
      if (!chosen) this.#leftOut.add(id);
      else if (!this.row(id).isGenerating) this.#leftOut.delete(id);
    }
    this.notifyListenersSafely();
  }

  /** An answer that is still being written isn't chosen. Once it is complete, the user can do that. */
  #onListed(): void {
    for (const id of this.ids) {
      if (this.row(id).isGenerating || this.#seen?.has(id) === false) this.#leftOut.add(id);
      this.#seen?.add(id);
    }
    this.notifyListenersSafely();
  }
}
