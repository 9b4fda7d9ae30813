import { parentItemIdOf } from "../data/records/ChatItem";
import type { MessageContent } from "../data/records/MessageContent";
import type { MessageEntity } from "../data/tables/coreTables";
import { MessageType } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { drawnFrame } from "../platform/frames";
import { recordMemoryUsage } from "../ui/recordMemoryUsage";
import { MessageItemViewModel } from "./MessageItemViewModel";
import { branchTo, linkMessages, type MessageNode, rootId } from "./messageTree";

/** How many messages are read first: more than a phone shows at once. */
const newestCount = 20;

/**
 * The messages of one conversation: a tree, of which one branch shows. Notifies when messages come, go or change
 * places. What a message says is its row's matter.
 */
export class ChatMessageList extends Notifier {
  readonly #store = services.chatItemStore;
  readonly #conversationId: string;
  /** They stay, so that the screen can still ask for a row that has just gone. */
  readonly #rows = new Map<string, MessageItemViewModel>();
  /** Under each message the version that was shown last. */
  readonly #chosenVersions = new Map<string, string>();
  #nodes: readonly MessageNode[] = [];
  #branch: readonly MessageNode[] = [];
  #stopWatching = () => {};

  /** False until the device's newest messages have been read. */
  loaded = false;
  /** The item ids of the messages to draw, oldest first. The bot's opening message isn't among them. */
  shownIds: readonly string[] = [];
  /** The same ids in pages, each a question with its answers. */
  pageGroups: readonly (readonly string[])[] = [];

  constructor(conversationId: string) {
    super();
    this.#conversationId = conversationId;
  }

  /** The whole branch, oldest first. */
  get shownItems(): readonly MessageItemViewModel[] {
    return this.#branch.map(({ id }) => this.row(id));
  }

  get lastQuestion(): MessageItemViewModel | undefined {
    return this.shownItems.findLast(({ isFromUser }) => isFromUser);
  }

  has(id: string): boolean {
    return this.#rows.has(id);
  }

  row(id: string): MessageItemViewModel {
    return this.#rows.get(id)!;
  }

  /** The message that this one hangs under. A conversation's first has none. */
  rowAbove(id: string): MessageItemViewModel | undefined {
    return this.#rows.get(this.#nodes.find((node) => node.id === id)?.parent?.id ?? rootId);
  }

  /** Shows the branch on which this message stands. */
  showBranchOf(id: string): void {
    this.#showBranch(this.#nodes.find((node) => node.id === id));
  }

  /** Follows the device's messages from now on. Resolves once they are there. */
  async load(): Promise<void> {
    this.#stopWatching();
    if (!this.loaded) {
      const newest = await this.#store.getNewestMessages(this.#conversationId, newestCount);
      if (this.disposed) return;
      this.#showEntities(newest, newest.length < newestCount);
      // The end of a long conversation is seen before the rest is read.
      if (newest.length === newestCount) await drawnFrame();
      if (this.disposed) return;
    }
    await new Promise<void>((resolve) => {
      this.#stopWatching = this.#store.loadMessagesForConversation(this.#conversationId, (entities) => {
        this.#showEntities(entities);
        resolve();
      });
    });
    const { length } = this.#nodes;
    if (length) logInfo("Conversation", `Message Size: ${length}`); // error reports carry it
  }

  override dispose(): void {
    super.dispose();
    this.#stopWatching();
    for (const row of this.#rows.values()) row.dispose();
  }

  #showEntities(entities: readonly MessageEntity[], isWhole = true): void {
    recordMemoryUsage(); // before and after, since nothing takes more than a long conversation
    this.loaded = true;
    const former = { newest: this.#nodes.at(-1)?.id, shown: this.#branch.at(-1)?.id };
    this.#nodes = linkMessages(
      entities.map(({ msgUid, content }) => ({ id: msgUid, parentId: parentIdOf(content) })),
      isWhole,
    );
    entities.forEach((entity, index) => {
      const node = this.#nodes[index]!;
      this.#updateRow(entity, node, isWhole || node.parent?.id !== rootId);
    });
    const newest = this.#nodes.at(-1);
    const shown = this.#nodes.find(({ id }) => id === former.shown);
    // A new message shows itself, wherever it was said. Otherwise readers stay on the branch that they chose.
    this.#showBranch(newest?.id === former.newest && shown ? shown : newest);
    recordMemoryUsage();
  }

  #updateRow(entity: MessageEntity, { id, parent }: MessageNode, isParentKnown: boolean): void {
    const siblings = (isParentKnown && parent?.children) || [];
    const index = siblings.findIndex((sibling) => sibling.id === id);
    const versions = siblings.length > 1 ? { index, count: siblings.length } : undefined;
    const row = this.#rows.get(id) ?? new MessageItemViewModel(entity, (version) => this.#selectSibling(id, version));
    this.#rows.set(id, row);
    row.updateMessageModel(entity, versions);
  }

  #selectSibling(id: string, index: number): void {
    const node = this.#nodes.find((each) => each.id === id);
    const sibling = node?.parent?.children[index];
    if (sibling) this.#showBranch(sibling);
  }

  /** Shows the messages above this one, and below it those that were shown last. */
  #showBranch(node: MessageNode | undefined): void {
    const branch = node ? branchTo(node) : [];
    for (let last = node; last?.children.length; branch.push(last)) {
      const { id, children }: MessageNode = last;
      last = children.find((child) => child.id === this.#chosenVersions.get(id)) ?? children[0]!;
    }
    for (const { id, parent } of branch) this.#chosenVersions.set(parent!.id, id);
    this.#branch = branch;

    const [first] = branch;
    const isOpening = first && this.row(first.id).isOpening;
    this.shownIds = (isOpening ? branch.slice(1) : branch).map(({ id }) => id);
    this.pageGroups = groupShownPages(this.shownIds.map((id) => this.row(id)));
    this.notifyListenersSafely();
  }
}

function parentIdOf(content: MessageContent): string | undefined {
  return content.type === MessageType.unknown ? undefined : parentItemIdOf(content.co);
}

/** Every question begins a page. What comes before the first one has pages of its own, but the parts of a reply one. */
function groupShownPages(rows: readonly MessageItemViewModel[]): string[][] {
  const pages: string[][] = [];
  let hasQuestion = false;
  for (const { id, isFromUser, data } of rows) {
    hasQuestion ||= isFromUser;
    const begins = isFromUser || !(hasQuestion || data?.partial);
    if (begins || !pages.length) pages.push([id]);
    else pages.at(-1)!.push(id);
  }
  return pages;
}
