import type { ModelInfo } from "../../data/records/ModelInfo";
import { UnsentText } from "../../data/UnsentText";
import { deepEquals } from "../../foundation/deepEquals";
import { AppBotUid } from "../../foundation/enumerations";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { readSetting } from "../../foundation/storage/readSetting";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import type { LoadState } from "../SharedLoad";
import type { BotData } from "./BotData";
import { type BotEditorRequest, EditBotFrom, EditBotType } from "./BotEditorRequest";
import { getBotEditDetail } from "./editorRequests";
import { type BotEdits, newBot, withEdits } from "./withEdits";

/** What the form finds again after a reload. */
export interface KeptEditor extends BotEditorRequest {
  readonly edits?: BotEdits;
}

/** The edits, and what the fields had held before. */
interface UnsentEdits {
  readonly edits: BotEdits;
  readonly former: Partial<BotData>;
}

/** A bot in the form: as it was loaded, and what the user has changed about it since. */
export class CreateBotViewModel extends Notifier {
  readonly #bots = services.userBotsManager;
  readonly #unsent: UnsentText<UnsentEdits | undefined>;
  /** What stood in the form when the phone ended the app. */
  readonly #interrupted: UnsentEdits | undefined;
  readonly type: EditBotType;
  readonly from: EditBotFrom;
  /** The bot as the service has it. Until that has loaded, as the device knows it. */
  bot: BotData;
  edits: BotEdits;
  /** The bot as the form shows it, and as it is saved. */
  form: BotData;
  /** Whether `bot` has been loaded from the service. Only a bot that has been loaded whole is saved. */
  loading: LoadState = "loading";
  /** It can't be loaded because another device has deleted it. */
  isDeleted = false;
  /** A picture that the user has chosen and that isn't uploaded yet. */
  photo: Blob | undefined;
  upload: Promise<boolean> | undefined;
  isPictureBusy = false;
  /** The service is writing the bot's texts. */
  isWriting = false;
  isSaving = false;
  #load: Promise<boolean> | undefined;

  constructor({ type, from = EditBotFrom.unknown, bot = { name: "" }, edits = {} }: KeptEditor) {
    super();
    this.type = type;
    this.from = from;
    this.bot = type === EditBotType.newBot ? { ...newBot(), ...bot } : bot;
    // The greeting that the device knows may be one that the service has made up.
    if (type === EditBotType.editBot) this.bot = { ...bot, welcomeMessage: undefined, exampleList: undefined };
    this.edits = edits;
    this.#unsent = new UnsentText<UnsentEdits | undefined>(`bot/${this.bot.uid ?? "to come"}/${type}`, undefined);
    this.#interrupted = this.#unsent.value;
    this.onDispose(() => this.#unsent.forget());
    this.form = withEdits(this.bot, edits);
    this.#follow();
    void this.load();
  }

  get isPersona(): boolean {
    return this.bot.uid === AppBotUid.persona;
  }

  get canEdit(): boolean {
    return this.type !== EditBotType.botDetail;
  }

  /** Until the bot has been loaded, the user can change only the fields that are known. */
  isKnown(field: keyof BotData): boolean {
    return this.loading === "loaded" || this.bot[field] !== undefined;
  }

  get isChanged(): boolean {
    return this.photo !== undefined || !deepEquals(this.form, this.bot);
  }

  /** Without the photo, which a reload loses. */
  get kept(): KeptEditor {
    const { type, from, bot, edits } = this;
    return { type, from, bot, edits };
  }

  /** The model that writes the bot's answers. Undefined while the models are unknown. */
  get model(): ModelInfo | undefined {
    const { appConfigManager } = services;
    const { useModel } = this.form.toolData ?? {};
    if (!this.canEdit) return useModel ? appConfigManager.findModel(useModel) : undefined;
    const { advance = [], basic = [] } = appConfigManager.customBotModelList.value ?? {};
    const chosen = [...advance, ...basic].find((model) => model.key === useModel || model.useModel === useModel);
    return chosen ?? basic[0] ?? advance[0];
  }

  update(changes: Partial<Pick<this, "bot" | "edits" | "photo" | "isPictureBusy" | "isWriting" | "isSaving">>): void {
    Object.assign(this, changes);
    if (changes.bot || changes.edits) this.form = withEdits(this.bot, this.edits);
    if (changes.edits && !this.disposed) this.#keepEdits();
    this.notifyListenersSafely();
  }

  edit(edits: BotEdits): void {
    this.update({ edits: { ...this.edits, ...edits } });
  }

  /** Returns whether the whole bot is there. After a failure the next call tries again. */
  load(): Promise<boolean> {
    if (this.loading === "failed") this.#tellLoading("loading");
    this.#load ??= this.#loadBot().then((isLoaded) => {
      if (isLoaded) this.#resume();
      else this.#load = undefined;
      this.#tellLoading(isLoaded ? "loaded" : "failed");
      return isLoaded;
    });
    return this.#load;
  }

  /** Takes in what another device has changed. The user's edits stay. Returns false when the bot can't be had. */
  refresh(): Promise<boolean> {
    return this.#loadBot();
  }

  #tellLoading(loading: LoadState): void {
    this.loading = loading;
    this.notifyListenersSafely();
  }

  #keepEdits(): void {
    const { edits, bot } = this;
    const isEdited = Object.keys(edits).length > 0;
    this.#unsent.set(isEdited ? { edits, former: formerOf(edits, bot) } : undefined);
  }

  /** Brings back what was interrupted, unless one of its fields has changed elsewhere since. */
  #resume(): void {
    const { edits = {}, former } = this.#interrupted ?? {};
    if (former && deepEquals(former, formerOf(edits, this.bot))) this.edit({ ...edits, ...this.edits });
  }

  #follow(): void {
    const { customBotModelList } = services.appConfigManager;
    if (!customBotModelList.value) void services.appConfigManager.refreshModelConfigs();
    const unfollow = [customBotModelList.subscribe(() => this.notifyListenersSafely())];
    // For the persona and others' bots, `userBots` always has the latest state.
    if (this.isPersona || !this.canEdit) {
      const { uid = "" } = this.bot;
      unfollow.push(
        this.#bots.userBots.follow(({ botsByUid }) => {
          const bot = botsByUid.get(uid) ?? this.bot;
          this.update({ bot: this.isPersona ? withPersonaVoice(bot) : bot });
        }),
      );
    }
    this.onDispose(...unfollow);
  }

  async #loadBot(): Promise<boolean> {
    const { uid } = this.bot;
    if (!uid) return true;
    if (this.isPersona || !this.canEdit) {
      return (await this.#bots.findChatBotByUid(uid, !this.canEdit)) !== undefined;
    }
    const reply = await getBotEditDetail({ uid });
    if (commonHandleRespError(reply, false)) {
      this.isDeleted = reply.code > 0 && (await this.#bots.findChatBotByUid(uid))?.deleted === true;
      return false;
    }
    this.update({ bot: { ...reply.data, uid } });
    return true;
  }
}

/** What these edits change, and in which bot. */
function formerOf(edits: BotEdits, bot: BotData): Partial<BotData> {
  return Object.fromEntries(Object.entries(bot).filter(([field]) => field === "uid" || field in edits));
}

/** The persona's voice is stored only on the device. Until the user chooses one, it's the chat's voice. */
function withPersonaVoice(persona: BotData): BotData {
  return {
    ...persona,
    voice: readSetting("tessorVoice") ?? readSetting("chatVoiceSetting"),
    voiceName: readSetting("tessorVoiceName") ?? readSetting("chatVoiceName"),
  };
}
