import type { ModelInfo } from "../../data/records/ModelInfo";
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

/** What is found again after a reload. */
export interface KeptEditor extends BotEditorRequest {
  readonly edits?: BotEdits;
}

/** A bot in the form: as it was loaded, and what the user has changed about it since. */
export class CreateBotViewModel extends Notifier {
  readonly #bots = services.userBotsManager;
  readonly type: EditBotType;
  readonly from: EditBotFrom;
  /** As the service has it, or as the device knows it until then. */
  bot: BotData;
  edits: BotEdits;
  /** The bot as the form shows it, and as it is saved. */
  form: BotData;
  /** How it stands with the service's answer. Only what has been loaded whole is saved. */
  loading: LoadState = "loading";
  /** One that was picked and hasn't gone up yet. */
  photo: Blob | undefined;
  upload: Promise<boolean> | undefined;
  isPictureBusy = false;
  /** The instructions are being written by the service. */
  isWriting = false;
  isSaving = false;
  #load: Promise<boolean> | undefined;

  constructor({ type, from = EditBotFrom.unknown, bot = { name: "" }, edits = {} }: KeptEditor) {
    super();
    this.type = type;
    this.from = from;
    this.bot = type === EditBotType.newBot ? { ...newBot(), ...bot } : bot;
    // What the device knows of a bot's greeting may be made up.
    if (type === EditBotType.editBot) this.bot = { ...bot, welcomeMessage: undefined, exampleList: undefined };
    this.edits = edits;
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

  /** Until the bot has been loaded, only what is known of it can be changed. */
  isKnown(field: keyof BotData): boolean {
    return this.loading === "loaded" || this.bot[field] !== undefined;
  }

  get isChanged(): boolean {
    return this.photo !== undefined || !deepEquals(this.form, this.bot);
  }

  /** A photo goes with the page's memory. */
  get kept(): KeptEditor {
    const { type, from, bot, edits } = this;
    return { type, from, bot, edits };
  }

  /** The one that answers for the bot. Undefined while the models are unknown. */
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
    this.notifyListenersSafely();
  }

  edit(edits: BotEdits): void {
    this.update({ edits: { ...this.edits, ...edits } });
  }

  /** Returns whether the whole bot is there. After a failure the next call tries again. */
  load(): Promise<boolean> {
    if (this.loading === "failed") this.#tellLoading("loading");
    this.#load ??= this.#loadBot().then((isLoaded) => {
      if (!isLoaded) this.#load = undefined;
      this.#tellLoading(isLoaded ? "loaded" : "failed");
      return isLoaded;
    });
    return this.#load;
  }

  #tellLoading(loading: LoadState): void {
    this.loading = loading;
    this.notifyListenersSafely();
  }

  #follow(): void {
    const { customBotModelList } = services.appConfigManager;
    if (!customBotModelList.value) void services.appConfigManager.refreshModelConfigs();
    const unfollow = [customBotModelList.subscribe(() => this.notifyListenersSafely())];
    // Of the persona and of others' bots the device knows the latest state.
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
    if (commonHandleRespError(reply, false)) return false;
    this.update({ bot: { ...reply.data, uid } });
    return true;
  }
}

/** The service doesn't keep it. Without a choice of its own the persona has the chat's voice. */
function withPersonaVoice(persona: BotData): BotData {
  return {
    ...persona,
    voice: readSetting("tessorVoice") ?? readSetting("chatVoiceSetting"),
    voiceName: readSetting("tessorVoiceName") ?? readSetting("chatVoiceName"),
  };
}
