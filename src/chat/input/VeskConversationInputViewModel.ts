import type { AtBotInfo } from "../../data/records/AtBotInfo";
import type { MessageData } from "../../data/records/MessageContent";
import { skillOf } from "../../data/records/skillCard";
import { FileUpLoadTask } from "../../data/uploads/FileUpLoadTask";
import { deepEquals } from "../../foundation/deepEquals";
import { Notifier } from "../../foundation/Notifier";
import { type ChatInput, isQuestion } from "./ChatInput";
import { InputAttachments, uploadedFiles } from "./InputAttachments";
import type { InputDictation } from "./InputDictation";

/** The text field on the screen, as far as the view model moves its focus. */
export interface InputField {
  focus(): void;
  blur(): void;
}

/** A question in the making. Its files stand beside it, since they change by themselves while they go up. */
interface Draft {
  readonly question: Omit<ChatInput, "files">;
  readonly tasks: readonly FileUpLoadTask[];
}

const nothing: Draft = { question: { text: "" }, tasks: [] };

/** The next question of a chat or of the home page, with all that goes along. It belongs to the bar's `ChatInputHost`. */
export class VeskConversationInputViewModel extends Notifier {
  #question = nothing.question;
  /** What stood here before a sent question came to be edited. */
  #waiting?: Draft;
  #field?: InputField;
  #wantsFocus = false;
  readonly attachments = new InputAttachments();
  /** The user is in the field. */
  isWriting = false;
  /** The ways to add photos and files are open. */
  isAttaching = false;
  /** The user speaks in place of typing. */
  dictation: InputDictation | undefined;

  constructor() {
    super();
    this.attachments.subscribe(() => {
      if (this.quoteText && this.attachments.tasks.length) this.#question = { ...this.#question, quote: undefined };
      this.notifyListenersSafely();
    });
  }

  /** As it stands now, with those files that the service has read. It is never changed, only replaced. */
  get draft(): ChatInput {
    return inputOf({ question: this.#question, tasks: this.attachments.tasks });
  }

  /** All that is written here, also what waits behind an edited question and what is just being spoken. */
  get drafts(): ChatInput[] {
    const { draft, dictation } = this;
    const text = [draft.text, dictation?.finalWords].filter(Boolean).join(" ");
    const drafts = [inputOf(this.#waiting ?? nothing), { ...draft, text }];
    return drafts.filter((each) => !deepEquals(each, nothing.question));
  }

  get text(): string {
    return this.#question.text;
  }

  get isTextEmpty(): boolean {
    return this.text === "";
  }

  /** The passage that the next question is about. */
  get quoteText(): string | undefined {
    return this.#question.quote;
  }

  /** Whom the next question goes to in place of the chat's own bot. */
  get mentionedBot(): AtBotInfo | undefined {
    return this.#question.atBot;
  }

  get isEditing(): boolean {
    return this.#question.editedMessage !== undefined;
  }

  /** Whether this text and what else stands here make a question. None leaves without one of its files. */
  canSend(text = this.text): boolean {
    return this.attachments.areUploaded && isQuestion({ ...this.draft, text });
  }

  setText(text: string): void {
    this.change({ text });
  }

  /** Takes the place of the attached files. */
  setQuote(quote: string | undefined): void {
    this.change({ quote: quote || undefined });
  }

  setMentionedBot(atBot: AtBotInfo | undefined): void {
    this.change({ atBot });
  }

  /** The one way in which the draft gets anything but files. */
  change(changes: Partial<Draft["question"]>): void {
    const question = { ...this.#question, ...changes };
    if (deepEquals(question, this.#question)) return;
    this.#question = question;
    if (changes.quote) this.attachments.clear();
    this.notifyListenersSafely();
  }

  /** Puts a sent question here with its files, in order to send another version of it. */
  edit(message: MessageData): void {
    const files = "fileInfos" in message ? message.fileInfos : [];
    this.#edit(
      draftOf({
        text: "message" in message ? message.message : "",
        files,
        quote: "quoteContent" in message ? message.quoteContent : undefined,
        atBot: message.atBotInfo,
        skill: skillOf(message),
        editedMessage: message,
      }),
    );
    this.tryShowKeyboard();
  }

  cancelEditing(): void {
    if (this.isEditing) this.take();
  }

  /** Returns the draft and makes room for the next one, or for what waited until an edited question was sent. */
  take(): ChatInput {
    const taken = this.draft;
    const next = this.#waiting ?? nothing;
    this.#waiting = undefined;
    for (const task of this.#show(next).tasks) task.cancel();
    return taken;
  }

  /** Takes back what couldn't be sent. What has been typed since stays as well. */
  giveBack(input: ChatInput): void {
    const returned = draftOf(input);
    if (this.isEditing) this.#waiting = joined(returned, this.#waiting);
    else if (input.editedMessage) this.#edit(returned);
    else this.#show(joined(returned, { question: this.#question, tasks: this.attachments.tasks }));
  }

  /** The user can see what stands here. */
  get isOnScreen(): boolean {
    return this.#field !== undefined;
  }

  /** The field registers itself while it is on the screen. Returns a function that takes it off the list again. */
  readonly attachField = (field: InputField): (() => void) => {
    this.#field = field;
    if (this.#wantsFocus) this.tryShowKeyboard();
    this.notifyListenersSafely();
    return () => {
      if (this.#field === field) this.#field = undefined;
    };
  };

  /** The field tells when the user comes and goes. */
  setWriting(isWriting: boolean): void {
    this.isWriting = isWriting;
    this.notifyListenersSafely();
  }

  setAttaching(isAttaching: boolean): void {
    this.isAttaching = isAttaching;
    this.notifyListenersSafely();
  }

  setDictation(dictation: InputDictation | undefined): void {
    this.dictation = dictation;
    this.notifyListenersSafely();
  }

  /** Opens the keyboard, also when the field comes to the screen only afterwards. */
  tryShowKeyboard(): void {
    this.#wantsFocus = !this.#field;
    this.#field?.focus();
  }

  /** Closes the keyboard. */
  unfocusInput(): void {
    this.#wantsFocus = false;
    this.#field?.blur();
  }

  override dispose(): void {
    super.dispose();
    this.attachments.dispose();
    for (const task of this.#waiting?.tasks ?? []) task.cancel();
  }

  #edit(draft: Draft): void {
    const wasEditing = this.isEditing;
    const former = this.#show(draft);
    if (!wasEditing) this.#waiting = former;
    else for (const task of former.tasks) task.cancel();
  }

  /** Returns what stood here. */
  #show({ question, tasks }: Draft): Draft {
    const former = this.#question;
    this.#question = question;
    return { question: former, tasks: this.attachments.swap(tasks) };
  }
}

function inputOf({ question, tasks }: Draft): ChatInput {
  const files = uploadedFiles(tasks);
  return files.length ? { ...question, files } : question;
}

function draftOf({ files = [], ...question }: ChatInput): Draft {
  return { question, tasks: files.map(FileUpLoadTask.uploaded) };
}

/** Both in one question. */
function joined(first: Draft, second = nothing): Draft {
  const text = [first.question.text, second.question.text].filter(Boolean).join("\n");
  return {
    question: { ...second.question, ...first.question, text, editedMessage: undefined },
    tasks: [...first.tasks, ...second.tasks],
  };
}
