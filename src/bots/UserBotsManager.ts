import { builtInPersonaBot } from "../data/records/builtInPersonaBot";
import { type ChatBot, chatBotFromExploreBot } from "../data/records/ChatBot";
import { forgetUnsentTexts } from "../data/UnsentText";
import { deepEquals } from "../foundation/deepEquals";
import { AppBotUid } from "../foundation/enumerations";
import { logInfo, logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { foldCase } from "../foundation/values/foldCase";
import { text } from "../l10n/texts";
import { ValueStream } from "../platform/ValueStream";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showToast } from "../ui/overlay/showToast";
import { BotStars, withStar } from "./BotStars";
import {
  deleteBot,
  type ExploreBotGroups,
  exploreChatBots,
  exploreImageBots,
  getBotDetail,
  listCompareBots,
  listMyPinnedBots,
  pinBot,
} from "./botRequests";
import { OwnBots } from "./OwnBots";
import { type PersonaChange, PersonaSettings } from "./PersonaSettings";
import { SharedLoad } from "./SharedLoad";
import { createUserBots, type ListedUids, uidsOf } from "./UserBots";
import { UserBotsStore } from "./UserBotsStore";

/**
 * Holds all bots that the account knows. Each bot's data stands in one place, so a change shows in every list. What the
 * device knows can be seen without waiting for the service.
 */
export class UserBotsManager {
  readonly #store = new UserBotsStore(services.coreDatabase);
  readonly #stars = new BotStars({
    find: (uid) => this.userBots.value.botsByUid.get(uid),
    show: (bot) => this.#show([bot]),
    send: sendStar,
  });
  readonly #lookUps = new Map<string, Promise<ChatBot | undefined>>();
  readonly userBots = new ValueStream(createUserBots([builtInPersonaBot()], { recent: [], featured: [] }));
  /** Resolves when `userBots` contains the bots that the device has stored. */
  readonly ready = this.#restore();
  readonly ownBots = new OwnBots((bots) => this.#put(bots));
  readonly #personaSettings = new PersonaSettings(
    () => this.ready,
    () => this.userBots.value.botsByUid.get(AppBotUid.persona)!,
    (persona) => this.#show([persona]),
  );
  /** The catalogue of all bots, undefined until it has been loaded. */
  readonly exploreGroups = new ValueStream<ExploreBotGroups | undefined>(undefined);
  /** The bots that can answer the same question side by side, undefined until they have been loaded. */
  readonly compareBots = new ValueStream<readonly ChatBot[] | undefined>(undefined);
  /** The bots that know about what a photo shows, in the service's order. */
  readonly imageBots = new ValueStream<readonly ChatBot[]>([]);
  /** Loads the lists in `userBots`. */
  readonly lists = new SharedLoad(() => this.#loadLists());
  readonly catalogue = new SharedLoad(() => this.#loadCatalogue());
  readonly imageBotList = new SharedLoad(() => this.#loadImageBots());

  /** Brings the lists in `userBots` and the persona up to date. Shows no error, but returns whether it went well. */
  refreshFromRemote(): Promise<boolean> {
    return this.lists.run();
  }

  loadExploreBots(): Promise<boolean> {
    return this.catalogue.run();
  }

  loadImageBots(): Promise<boolean> {
    return this.imageBotList.run();
  }

  async loadCompareBots(): Promise<void> {
    const reply = await listCompareBots();
    if (!commonHandleRespError(reply, false)) this.compareBots.set(this.#existing(reply.data.items ?? []));
  }

  /** Returns the bot as the service has it now. With `preferCache` the device's copy is enough, if there is one. */
  async findChatBotByUid(uid: string, preferCache = false): Promise<ChatBot | undefined> {
    if (!uid) {
      logWarning("UserBotsManager", "findChatBotByUid uid is empty");
      return undefined;
    }
    const known = preferCache ? await this.#findKnown(uid) : undefined;
    return known ?? this.#lookUp(uid);
  }

  /** Takes in what is new about a bot. Fields that are left out stay as they were. */
  saveChatBot(bot: ChatBot): void {
    this.#put(this.#stars.corrected([bot], 0));
  }

  /** Takes in a bot that the user has just saved. Texts that are empty in it have been emptied. */
  keepOwnBot(bot: ChatBot): void {
    this.#show([mergeBot(this.userBots.value.botsByUid.get(bot.uid), bot, true)]);
    void this.ownBots.refresh();
  }

  /** Notes at what `time` the user last chatted with the bot, in ms since the epoch. */
  async updateBotLastMessage(uid: string, time: number): Promise<void> {
    const known = await this.#findKnown(uid);
    if (known) this.#put([{ ...known, lastMessageInfo: { botUid: uid, lastMessageTime: time } }]);
  }

  /**
   * Finds the user's bots whose name contains the keyword, each once: the favourites, those used last and, with `own`,
   * also those that the user has made, as far as the device knows them.
   */
  searchLocalBots(keyword: string, own = false): readonly ChatBot[] {
    const { pinned, recent, botsByUid } = this.userBots.value;
    const isOwn = ({ userId, deleted }: ChatBot) => userId === services.accountManager.userInfo.id && !deleted;
    const bots = new Set([...pinned, ...recent, ...(own ? [...botsByUid.values()].filter(isOwn) : [])]);
    return [...bots].filter(({ name }) => foldCase(name).includes(foldCase(keyword)));
  }

  /** Sets the bot's star or takes it away, at once. If the service refuses, it's undone, and the user is told. */
  async pinBot(bot: ChatBot, mark: boolean): Promise<void> {
    if (await this.#stars.mark(bot, mark)) void this.refreshFromRemote();
  }

  /** Deletes a bot that the user has made. Returns whether that worked; if not, the user is told. */
  async deleteBot(bot: ChatBot): Promise<boolean> {
    const reply = await deleteBot({ uid: bot.uid });
    if (commonHandleRespError(reply)) return false;
    this.#put([{ ...bot, deleted: true }]);
    return true;
  }

  /**
   * Changes the persona's instruction or skills, as in `changePersona(() => ({ prompt: "Be brief." }))`. That shows at
   * once. Returns whether the service has accepted it. If not, it's undone, and the user is told.
   */
  changePersona(change: PersonaChange): Promise<boolean> {
    return this.#personaSettings.change(change);
  }

  /** Adds the bots that the device has stored. If the service has answered already, its answer is the newer one. */
  async #restore(): Promise<void> {
    const stored = await this.#store.readUserBots();
    if (!stored) return;
    const { botsByUid, pinned, recent, featured } = this.userBots.value;
    const isListed = this.lists.state.value === "loaded";
    const hasLostStar = ({ uid }: ChatBot) => isListed && !uidsOf(pinned).includes(uid);
    this.userBots.set(stored);
    this.#put(
      [...stored.pinned.filter(hasLostStar).map((bot) => withStar(bot, false)), ...botsByUid.values()],
      isListed ? { recent: uidsOf(recent), featured: uidsOf(featured) } : undefined,
    );
  }

  async #findKnown(uid: string): Promise<ChatBot | undefined> {
    if (!this.userBots.value.botsByUid.has(uid)) await this.ready;
    return this.userBots.value.botsByUid.get(uid);
  }

  /** Several look-ups of one bot at the same time share a request. */
  #lookUp(uid: string): Promise<ChatBot | undefined> {
    const running = this.#lookUps.get(uid);
    if (running) return running;
    logInfo("UserBotsManager", `refreshBotFromRemote ${uid}`);
    const askedAt = performance.now();
    const lookUp = (uid === AppBotUid.persona ? this.#fetchPersona() : this.#fetchBot(uid, askedAt)).finally(() =>
      this.#lookUps.delete(uid),
    );
    this.#lookUps.set(uid, lookUp);
    return lookUp;
  }

  async #fetchBot(uid: string, askedAt: number): Promise<ChatBot | undefined> {
    const reply = await getBotDetail({ uid });
    if (commonHandleRespError(reply, false)) return undefined;
    this.#put(this.#stars.corrected([{ ...reply.data, uid }], askedAt));
    return this.userBots.value.botsByUid.get(uid);
  }

  async #fetchPersona(): Promise<ChatBot | undefined> {
    const isTold = await this.#personaSettings.refresh();
    return isTold ? this.userBots.value.botsByUid.get(AppBotUid.persona) : undefined;
  }

  async #loadLists(): Promise<boolean> {
    const askedAt = performance.now();
    const [reply] = await Promise.all([listMyPinnedBots({}), this.#lookUp(AppBotUid.persona)]);
    if (commonHandleRespError(reply, false)) {
      logWarning("UserBotsManager", `refreshFromRemote error: ${reply.error}`, reply.error);
      return false;
    }
    const { featured = [], pinBots = [], sentPins, recent = [] } = reply.data;
    const pins = uidsOf(pinBots);
    // One that can't be read may be any of the former ones.
    const former = pins.length < sentPins ? [] : this.userBots.value.pinned.filter(({ uid }) => !pins.includes(uid));
    const listed = [...recent, ...pinBots, ...featured].filter(({ uid }) => uid !== AppBotUid.persona);
    const bots = [...former.map((bot) => withStar(bot, false)), ...listed];
    this.#put(this.#stars.corrected(bots, askedAt), { recent: uidsOf(recent), featured: uidsOf(featured) });
    return true;
  }

  async #loadCatalogue(): Promise<boolean> {
    const reply = await exploreChatBots({});
    if (commonHandleRespError(reply, false)) return false;
    this.#showCatalogue(reply.data);
    return true;
  }

  async #loadImageBots(): Promise<boolean> {
    const askedAt = performance.now();
    const reply = await exploreImageBots({});
    if (commonHandleRespError(reply, false)) return false;
    const bots = (reply.data.bots ?? []).map(chatBotFromExploreBot);
    this.#put(this.#stars.corrected(bots, askedAt));
    this.imageBots.set(bots);
    return true;
  }

  /** Takes in bots. Fields that are left out stay as they were. */
  #put(bots: readonly ChatBot[], lists?: ListedUids): void {
    const { botsByUid } = this.userBots.value;
    const merged = new Map<string, ChatBot>();
    for (const bot of bots) merged.set(bot.uid, mergeBot(merged.get(bot.uid) ?? botsByUid.get(bot.uid), bot));
    this.#show([...merged.values()], lists);
  }

  #show(bots: readonly ChatBot[], lists?: ListedUids): void {
    const { botsByUid, recent, featured } = this.userBots.value;
    const changed = bots.filter((bot) => !deepEquals(bot, botsByUid.get(bot.uid)));
    const listed = { recent: uidsOf(recent), featured: uidsOf(featured) };
    if (changed.length === 0 && (!lists || deepEquals(lists, listed))) return;
    const latest = createUserBots([...botsByUid.values(), ...changed], lists ?? listed);
    this.userBots.set(latest);
    void this.ready.then(() => this.#store.keepUserBots(latest));
    const deleted = changed.filter((bot) => bot.deleted);
    if (deleted.length === 0) return;
    for (const { uid } of deleted) this.ownBots.remove(uid);
    void forgetUnsentTexts("bot", (id) => deleted.some(({ uid }) => uid === id));
    if (this.compareBots.value) this.compareBots.set(this.#existing(this.compareBots.value));
    if (this.exploreGroups.value) this.#showCatalogue(this.exploreGroups.value);
  }

  #showCatalogue({ groups, botGroupRelation }: ExploreBotGroups): void {
    const relations = botGroupRelation.map((each) => ({ ...each, botList: this.#existing(each.botList) }));
    this.exploreGroups.set({ groups, botGroupRelation: relations });
  }

  /** Leaves out bots that the user has deleted: an answer from before that still has them. */
  #existing<Bot extends ChatBot>(bots: readonly Bot[]): readonly Bot[] {
    return bots.filter(({ uid }) => !this.userBots.value.botsByUid.get(uid)?.deleted);
  }
}

async function sendStar(uid: string, mark: boolean): Promise<boolean> {
  const isRefused = commonHandleRespError(await pinBot({ pin: mark, uid }));
  if (!isRefused) showToast(text(mark ? "botCollected" : "botUncollected"), { type: "success" });
  return !isRefused;
}

/** Until somebody changes the bot, it keeps a greeting that the service has made up and doesn't send again. */
function mergeBot(known: ChatBot | undefined, told: ChatBot, isChanged = isNewer(told, known)): ChatBot {
  if (!known) return told;
  const given = Object.entries(told).filter(([, value]) => value !== undefined);
  const { prompt, description, welcomeMessage, exampleList } = told;
  const greeting = {
    welcomeMessage: welcomeMessage || known.welcomeMessage,
    exampleList: exampleList?.length ? exampleList : known.exampleList,
  };
  return {
    ...known,
    ...Object.fromEntries(given),
    ...(isChanged ? { prompt, description, welcomeMessage, exampleList } : greeting),
    lastMessageInfo: told.lastMessageInfo?.lastMessageTime ? told.lastMessageInfo : known.lastMessageInfo,
  };
}

function isNewer(told: ChatBot, known: ChatBot | undefined): boolean {
  return (told.updatedAt ?? 0) > (known?.updatedAt ?? 0);
}
