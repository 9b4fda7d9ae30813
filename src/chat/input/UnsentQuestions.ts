import { currentAccount } from "../../foundation/account";
import { logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { files } from "../../platform/files";
import { lifeCycle } from "../../platform/lifeCycle";
import { showToast } from "../../ui/overlay/showToast";
import type { ChatInput } from "./ChatInput";
import type { ChatInputHost } from "./ChatInputHost";
import type { VeskConversationInputViewModel } from "./VeskConversationInputViewModel";

/** Stands for the conversation that the home page's next question begins. */
export const conversationToCome = "home";
/** Where the device keeps them for each account. */
const storageKey = "unsent_questions";

interface UnsentQuestion {
  readonly conversationId: string;
  readonly input: ChatInput;
  /** Its chat is temporary, so it goes with the page. */
  readonly isTemporary?: boolean;
}

interface KeptQuestions {
  readonly questions: readonly UnsentQuestion[];
  /** The names of files that hadn't gone up yet. They are lost, and the user is told. */
  readonly lostFiles: readonly string[];
}

interface GuardedInput {
  readonly input: VeskConversationInputViewModel;
  /** Undefined where nothing is kept, as in a temporary chat. */
  conversationId(): string | undefined;
}

/**
 * Questions without a place among the messages: their chat was left before they could be sent, or the end of the page or
 * of the account came first. They wait until their conversation is open again, however long that takes.
 */
export class UnsentQuestions extends Notifier {
  readonly #account = currentAccount.value;
  readonly #speech = `dictations/${encodeURIComponent(this.#account.uid)}`;
  readonly #databaseAccess = services.databaseAccess;
  readonly #conversations = services.conversationRepository;
  #waiting: readonly UnsentQuestion[] = [];
  #underWay: readonly UnsentQuestion[] = [];
  readonly #inputs = new Set<GuardedInput>();
  /** They go along with the databases, which one tab has at a time. */
  #isKeeper = false;

  constructor() {
    super();
    this.onDispose(
      this.#databaseAccess.state.follow((state) => {
        if (this.#databaseAccess.isOwner && !this.#isKeeper) this.#takeOver();
        if (state === "steppedBack") this.#handOver();
      }),
      lifeCycle.state.subscribe(() => this.#keep()), // an input may be for a temporary chat by now
      this.#conversations.deleted.subscribe((ids) => this.#forget(ids)),
      // Whoever deleted them there didn't know what was being written here.
      this.#conversations.deletedElsewhere.subscribe(() => this.notifyListenersSafely()),
      () => this.#removeSpeech(this.#speech),
    );
  }

  add(conversationId: string, input: ChatInput, isTemporary = false): void {
    this.#waiting = [...this.#waiting, { conversationId, input, isTemporary }];
    this.#keep();
    this.notifyListenersSafely();
  }

  /** The chat with this input is left. Files that haven't gone up yet go with it. */
  addDrafts(conversationId: string, { drafts, attachments }: VeskConversationInputViewModel): void {
    for (const draft of drafts) this.add(conversationId, draft);
    if (!this.disposed) tellLostFiles(attachments.unfinishedNames);
  }

  /** The newest first: in an input, what comes back stands before what is there. */
  take(conversationId: string): ChatInput[] {
    const taken = this.#waiting.filter((each) => each.conversationId === conversationId);
    this.#waiting = this.#waiting.filter((each) => !taken.includes(each));
    return taken.map(({ input }) => input).reverse();
  }

  /** Those whose conversation nobody can open any more: its chat was left before anything was asked there. */
  async takeHomeless(): Promise<ChatInput[]> {
    const ids = this.#lasting.map(({ conversationId }) => conversationId);
    return (await this.#homeless(ids)).flatMap((id) => this.take(id));
  }

  /**
   * A question is on its way to its place. Call the result when it is there, or has come back. What has no id, as in a
   * temporary chat, goes with the page.
   */
  follow(conversationId: string | undefined, input: ChatInput): () => void {
    if (conversationId === undefined) return () => {};
    const question = { conversationId, input };
    this.#underWay = [...this.#underWay, question];
    this.#keep();
    return () => {
      this.#underWay = this.#underWay.filter((other) => other !== question);
      this.#keep();
    };
  }

  /** Keeps what stands in this input, too. */
  guard({ input, lifetime }: ChatInputHost, conversationId: () => string | undefined): void {
    const guarded = { input, conversationId };
    this.#inputs.add(guarded);
    input.subscribe(() => this.#keep());
    lifetime.addEventListener("abort", () => {
      this.#inputs.delete(guarded);
      this.#keep();
    });
  }

  /** Returns a function that tells which conversation the input is for, also once the input is gone. */
  placeOf(input: VeskConversationInputViewModel): GuardedInput["conversationId"] {
    return [...this.#inputs].find((each) => each.input === input)?.conversationId ?? (() => undefined);
  }

  /** Where the app's files have what was said for a conversation and isn't recognised yet. */
  speechFolder(conversationId: string): string {
    return `${this.#speech}/${encodeURIComponent(conversationId)}`;
  }

  /** The files with what was said for this input's conversation. The home page's input has the homeless ones, too. */
  async speechFor(input: VeskConversationInputViewModel): Promise<string[]> {
    const id = this.placeOf(input)();
    if (id === undefined) return [];
    const ids = [id];
    if (id === conversationToCome) {
      ids.push(...(await this.#homeless((await files.list(this.#speech)).map(decodeURIComponent))));
    }
    const sounds = ids.map(async (each) => {
      const folder = this.speechFolder(each);
      return (await files.list(folder)).map((name) => `${folder}/${name}`);
    });
    return (await Promise.all(sounds)).flat();
  }

  /** Those of the conversations that neither the device has nor an open chat, and that no question is about to begin. */
  async #homeless(conversationIds: readonly string[]): Promise<string[]> {
    const ids = [...new Set(conversationIds)];
    const stored = await Promise.all(ids.map((id) => this.#conversations.getConversationEntityById(id)));
    if (!this.#databaseAccess.isOwner) return []; // the device couldn't tell
    const open = [...this.#inputs].map(({ conversationId }) => conversationId());
    const begun = this.#underWay.map(({ conversationId }) => conversationId);
    return ids.filter((id, index) => !stored[index] && !open.includes(id) && !begun.includes(id));
  }

  get #lasting(): readonly UnsentQuestion[] {
    return this.#waiting.filter(({ isTemporary }) => !isTemporary);
  }

  /** What the last tab with the databases has kept, perhaps days ago. */
  #takeOver(): void {
    this.#isKeeper = true;
    const { questions, lostFiles } = readKept();
    this.#waiting = [...questions, ...this.#waiting];
    this.notifyListenersSafely();
    this.#keep();
    tellLostFiles(lostFiles);
  }

  /** Another tab goes on with them, so they must not stand here as well. */
  #handOver(): void {
    this.#isKeeper = false;
    this.#waiting = this.#waiting.filter(({ isTemporary }) => isTemporary);
    for (const { input, conversationId } of this.#inputs) {
      if (conversationId() === undefined) continue;
      input.cancelEditing();
      input.take();
    }
  }

  /** They go with the conversations that the user deletes here. */
  #forget(conversationIds: readonly string[]): void {
    this.#waiting = this.#waiting.filter(({ conversationId }) => !conversationIds.includes(conversationId));
    this.#keep();
    for (const id of conversationIds) this.#removeSpeech(this.speechFolder(id));
  }

  #removeSpeech(path: string): void {
    files.remove(path).catch((error) => logWarning("record", "dictated sound stays", error));
  }

  /** Stores what isn't sent at each change, since the page can end at any time. */
  #keep(): void {
    if (!this.#isKeeper || currentAccount.value !== this.#account) return;
    const drafts: UnsentQuestion[] = [];
    const lostFiles: string[] = [];
    for (const { input, conversationId } of this.#inputs) {
      const id = conversationId();
      if (id === undefined) continue;
      drafts.push(...input.drafts.map((draft) => ({ conversationId: id, input: draft })));
      lostFiles.push(...input.attachments.unfinishedNames);
    }
    const questions = [...this.#lasting, ...this.#underWay, ...drafts];
    const kept: KeptQuestions = { questions, lostFiles };
    const { keyValueStore } = services;
    if (questions.length + lostFiles.length === 0) return void keyValueStore.removeKey(storageKey);
    keyValueStore
      .writeString(storageKey, JSON.stringify(kept))
      .catch((error) => logWarning("conversation", "what was typed last isn't kept", error));
  }
}

function readKept(): KeptQuestions {
  // Earlier versions of the app kept them there, for one tab.
  const formerKey = `${currentAccount.value.uid}_${storageKey}`;
  const stored = services.keyValueStore.readString(storageKey) ?? sessionStorage.getItem(formerKey);
  sessionStorage.removeItem(formerKey);
  return stored ? JSON.parse(stored) : { questions: [], lostFiles: [] };
}

function tellLostFiles(names: readonly string[]): void {
  if (names.length === 0) return;
  showToast(names.map((name) => `${name}: ${text("uploadIncomplete")}`).join("\n"), { type: "warning" });
}
