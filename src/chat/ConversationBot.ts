import { type ChatBot, copyChatBot } from "../data/records/ChatBot";
import { AppBotUid } from "../foundation/enumerations";
import { Notifier } from "../foundation/Notifier";
import { services } from "../foundation/services";
import { inTime } from "../platform/inTime";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { genBotSample } from "./requests/genBotSample";

/** How long the first question waits for the persona's skills, in ms. */
const patience = 2000;

/** The bot that a chat is with, as the account's bots have it. What is known of it shows before the service answers. */
export class ConversationBot extends Notifier {
  readonly #bots = services.userBotsManager;
  readonly uid: string;
  /** Resolves when a question can be asked: the bot is known, or can't be had. */
  readonly ready: Promise<unknown>;
  bot: ChatBot | undefined;
  /** The service makes up the bot's first words. */
  isSampleLoading = false;
  #isAsking = false;

  constructor(uid: string, given?: ChatBot) {
    super();
    this.uid = uid;
    this.bot = given;
    const unfollow = this.#bots.userBots.follow(({ botsByUid }) => {
      const known = botsByUid.get(uid);
      if (!known || known === this.bot) return;
      this.bot = known;
      this.notifyListenersSafely();
    });
    this.onDispose(unfollow);
    this.ready = this.#begin();
  }

  /** Nothing is known of the bot yet. */
  get isBotLoading(): boolean {
    return this.#isAsking && !this.bot;
  }

  /** Asks the service. What it can't tell stays as it is. */
  async refresh(): Promise<void> {
    this.#isAsking = true;
    this.notifyListenersSafely();
    const found = await this.#bots.findChatBotByUid(this.uid);
    this.#isAsking = false;
    this.notifyListenersSafely();
    if (found && !this.disposed) void this.#fillSample(found);
  }

  async #begin(): Promise<void> {
    const refreshed = this.refresh();
    await Promise.race([refreshed, this.#bots.ready]);
    if (!this.bot) return refreshed;
    // On the device's first start only the service knows which skills the user has given the persona.
    const isComplete = this.uid !== AppBotUid.persona || this.bot.toolData;
    if (!isComplete) await inTime(refreshed, patience);
  }

  async #fillSample({ welcomeMessage, exampleList, enableExample = true, deleted }: ChatBot): Promise<void> {
    const lacksStarters = enableExample && !exampleList?.length;
    if (this.uid === AppBotUid.persona || deleted || (welcomeMessage && !lacksStarters)) return;
    this.#showSampleLoading(true);
    const reply = await genBotSample({ botUid: this.uid });
    this.#showSampleLoading(false);
    if (commonHandleRespError(reply, false) || !this.bot) return;
    const { welcomeMsg, exampleList: starters } = reply.data;
    // Kept with the bot, so that the next chat begins with it at once.
    const sample = { welcomeMessage: welcomeMsg, exampleList: enableExample ? starters : undefined };
    this.#bots.saveChatBot(copyChatBot(this.bot, sample));
  }

  #showSampleLoading(isLoading: boolean): void {
    this.isSampleLoading = isLoading;
    this.notifyListenersSafely();
  }
}
