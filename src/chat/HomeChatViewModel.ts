import { builtInPersonaBot } from "../data/records/builtInPersonaBot";
import { extensionOf } from "../data/records/fileType";
import type { ConversationWithBot } from "../data/stores/ConversationRepository";
import { AppBotUid } from "../foundation/enumerations";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { afterFrame } from "../platform/frames";
import { pages } from "../ui/pages/pages";
import type { ChatInputHost } from "./input/ChatInputHost";
import { openPickerAtSign } from "./input/openPickerAtSign";
import { startRealtimeVoice } from "./input/startRealtimeVoice";
import { conversationToCome } from "./input/UnsentQuestions";
import { VeskConversationInputViewModel } from "./input/VeskConversationInputViewModel";
import { openChat } from "./openChat";

const lastingId = () => (services.temporaryChat.isOn ? undefined : conversationToCome);

/** The home page's input. Each question begins a new chat. */
export class HomeChatViewModel extends Notifier implements ChatInputHost {
  readonly #unsent = services.unsentQuestions;
  readonly input = new VeskConversationInputViewModel();
  /** The persona, with the skills that the user has given it. */
  bot = builtInPersonaBot();
  /** False until the chat of the last question is there. */
  canSend = true;
  lastConversation: ConversationWithBot | undefined;

  constructor() {
    super();
    this.#takeUnsent();
    this.#unsent.guard(this, lastingId);
    afterFrame(() => void this.#takeHomeless()); // by then the chats that are open again have taken what is theirs
    const takeAll = () => {
      this.#takeUnsent();
      void this.#takeHomeless();
    };
    this.onDispose(this.#unsent.subscribe(takeAll));
    const stopWatching = services.conversationRepository.watchLastConversation((last) => {
      const former = this.lastConversation?.conversation.botUid;
      this.lastConversation = last;
      this.notifyListenersSafely();
      if (!last || last.bot || last.conversation.botUid === former) return;
      void services.userBotsManager.findChatBotByUid(last.conversation.botUid, true); // its chat opens with it at once
    });
    this.onDispose(stopWatching);
    const stopFollowing = services.userBotsManager.userBots.follow(({ botsByUid }) => {
      this.bot = botsByUid.get(AppBotUid.persona) ?? this.bot;
      this.notifyListenersSafely();
    });
    this.onDispose(stopFollowing);
    openPickerAtSign(this, () => AppBotUid.persona);
  }

  sendInputText(text: string): void {
    if (!this.canSend || !this.input.canSend(text)) return;
    this.trackChatEvent("chat_send_text_click");
    this.input.unfocusInput();
    const question = { ...this.input.draft, text };
    this.input.take();
    const letGo = this.#unsent.follow(lastingId(), question);
    let isOpen = false;
    const end = () => {
      stopObserving();
      letGo();
      this.canSend = true;
      this.notifyListenersSafely();
    };
    const stopObserving = pages.observe(({ event, page }) => {
      if (event !== "push" || page.path !== "/chat") return;
      isOpen = true;
      end();
    });
    this.canSend = false;
    this.notifyListenersSafely();
    void openChat({ initialInput: question }).then(() => {
      if (isOpen) return;
      end();
      this.input.giveBack(question);
    });
  }

  /** Puts here what comes from outside: a text takes the place of the present one, files join the others. */
  fillInput(text = "", files: readonly string[] = []): void {
    if (text) this.input.setText(text);
    this.#attach(files, files);
    const { dictation } = this.input;
    if (!dictation) this.input.tryShowKeyboard();
    else if (text || files.length > 0) void dictation.finish(); // without them there is no reason to interrupt the user
  }

  async pickAttachments(): Promise<void> {
    this.input.unfocusInput();
    const picked = await services.fileManager.pickFile({ multiple: true });
    this.#attach(picked, picked.slice(0, 1));
  }

  startRealtimeVoice(): void {
    this.trackChatEvent("chat_audio_chat_click");
    void startRealtimeVoice(this.input);
  }

  /** On the home page only the persona's chat begins the mode, and not while a file is on its way. */
  toggleTemporaryChat(): void {
    const { temporaryChat } = services;
    if (!temporaryChat.isOn && !this.input.attachments.areSettled) return;
    void temporaryChat.setTemporaryChat(!temporaryChat.isOn);
    if (temporaryChat.isOn) void openChat();
  }

  trackChatEvent(name: string, parameters: Readonly<Record<string, string>> = {}): void {
    const { mentionedBot } = this.input;
    services.eventTracker.reportEvent(name, {
      model: this.bot.botConfig.modelOptions.usageModule,
      bot_id: AppBotUid.persona,
      scene: "home",
      ...(mentionedBot && { chat_at_bot: mentionedBot.uid }),
      ...parameters,
    });
  }

  #takeUnsent(): void {
    for (const input of this.#unsent.take(conversationToCome)) this.input.giveBack(input);
  }

  async #takeHomeless(): Promise<void> {
    if (this.disposed) return;
    for (const input of await this.#unsent.takeHomeless()) this.input.giveBack(input);
  }

  /** Files that are shared are reported one by one, of those that are picked together only the first. */
  #attach(paths: readonly string[], reported: readonly string[]): void {
    if (this.disposed) return;
    this.input.attachments.add(...paths);
    for (const path of reported) this.trackChatEvent("chat_attach_file", { file_type: extensionOf(path) });
  }

  override dispose(): void {
    super.dispose();
    this.input.dispose();
  }
}
