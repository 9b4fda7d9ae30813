import { ImageModelCapabilityEnum } from "../../data/records/config/generationOptions";
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { type ImageDraft, keepImageDraft, readImageDraft } from "../../generation/create/ImageDraft";
import { RunViewModel } from "../../generation/create/RunViewModel";
import { showModelPicker } from "../../generation/create/showModelPicker";
import { videoConfig } from "../../generation/engine/argsFromHistory";
import { resultPictures } from "../../generation/engine/GenerationRecord";
import { type VideoGenerationConfig, webAttachment } from "../../generation/engine/generationArgs";
import { ImageToolsParams } from "../../generation/engine/ImageToolsParams";
import type { SpecialEffect, VideoGenerationMethod, VideoModel } from "../../generation/engine/VideoModel";
import { pickPhotoAttachment } from "../../generation/photos/pickPhotoAttachment";
import { shareResults } from "../../generation/results/keepResults";
import { showResultMenu } from "../../generation/results/showResultMenu";
import type { ParametersOf } from "../../ui/pages/routes";
import { videoParams } from "./videoParams";

/** The pictures with which the video begins and ends. */
export type Frame = "first" | "last";
type Frames = Partial<Record<Frame, FileAttachmentEntity | undefined>>;

/** What the user wants the video to be, and the run that the page shows. */
export class VideoGenerationViewModel extends RunViewModel {
  readonly #models = services.imageToolsProvider.videoModels;
  /** What the user has chosen. `config` has as much of it as the chosen model offers. */
  #wanted: ImageToolsParams;
  #frames: Frames;
  /** The ids of the pictures that are still being read from the device. */
  #awaitedFrames: Partial<Record<Frame, number | undefined>> = {};
  /** The user has changed something here. */
  #isTouched: boolean;
  readonly #storeDraft: () => void;
  /** What the next run is to make. Undefined until a model is known. */
  config: VideoGenerationConfig | undefined;
  /** The frame for which the user is choosing a picture. */
  pickedFrame: Frame | undefined;

  constructor({ taskId, payload, photo, draft, openedFromHistory }: ParametersOf<"/ai_video">) {
    super();
    const asked = readPayload(payload);
    const stored = taskId || photo || openedFromHistory ? undefined : readImageDraft("videoDraft");
    const former = draft ?? (stored && canReplace(stored.params, asked) ? stored : undefined);
    this.#isTouched = former?.isTouched ?? false;
    this.#wanted = former?.params ?? asked;
    const { originUrl, originTailUrl } = this.#wanted;
    this.#frames = {
      first: originUrl ? webAttachment(originUrl) : photo,
      last: originTailUrl ? webAttachment(originTailUrl) : undefined,
    };
    this.onDispose(this.#models.state.follow(() => this.#fit()));
    this.#storeDraft = keepImageDraft(this, () => (this.#isTouched ? this.kept : undefined), "videoDraft");
    void this.#models.refresh();
    if (former?.attachmentId) void this.#findFrame("first", former.attachmentId);
    if (former?.lastAttachmentId) void this.#findFrame("last", former.lastAttachmentId);
    const shownTask = former ? former.taskId : taskId;
    if (shownTask) void this.#showTaskOf(shownTask);
  }

  get kept(): ImageDraft {
    const rowOf = (frame: Frame) => this.#frames[frame]?.id || this.#awaitedFrames[frame];
    const addressOf = (frame: Frame) => (rowOf(frame) ? undefined : this.#frames[frame]?.cdnUrl);
    return {
      params: { ...this.#wanted, originUrl: addressOf("first"), originTailUrl: addressOf("last") },
      attachmentId: rowOf("first"),
      lastAttachmentId: rowOf("last"),
      taskId: this.taskId,
      isTouched: this.#isTouched,
    };
  }

  /** No models could be loaded. */
  get hasNoModels(): boolean {
    const { items, loading } = this.#models.state.value;
    return items.length === 0 && !loading;
  }

  get canGenerate(): boolean {
    const { config } = this;
    const awaitsPicture = this.pickedFrame !== undefined || Object.values(this.#awaitedFrames).some(Boolean);
    if (!config || this.isRunning || awaitsPicture) return false;
    const needsWords = config.args.method === "textToVideo" || config.model.model === "pixverse";
    const needsPicture = config.args.method === "imageToVideo";
    return (!!config.prompt || !needsWords) && (config.imageAttachment !== undefined || !needsPicture);
  }

  /** The words aren't those of an effect. */
  get hasOwnWords(): boolean {
    return this.#wanted.prompt !== undefined;
  }

  retryModels = (): Promise<void> => this.#models.refresh();

  setPrompt = (prompt: string): void => this.choose({ prompt });

  /** Another model begins with the method that it does best. */
  selectModel({ model, argsOption }: VideoModel): void {
    if (model !== this.config?.model.model) this.selectMethod(argsOption.value.method, { modelType: model });
  }

  /** An effect that comes with the method brings its words, but none in place of the user's own. */
  selectMethod(method: VideoGenerationMethod, changes: ImageToolsParams = {}): void {
    const prompt = this.#wanted.prompt || undefined;
    this.choose({ ...changes, taskType: ImageModelCapabilityEnum[method], prompt });
  }

  /** If the effect has a prompt, that replaces the user's words. */
  readonly setSpecialEffect = ({ id, prompt }: SpecialEffect): void =>
    this.choose(prompt === undefined ? { templateId: id } : { templateId: id, prompt: undefined });

  /** From now on the user wants what the page shows, with these changes. */
  choose(changes: ImageToolsParams): void {
    this.#isTouched = true;
    const former = this.config;
    this.#wanted = { ...this.#wanted, ...(former && videoParams(former)), ...changes };
    this.#fit();
    if (this.config?.prompt !== undefined || !former?.prompt) return;
    this.#wanted = { ...this.#wanted, prompt: former.prompt }; // an effect's words outlast it until others come
    this.#fit();
  }

  async pickModel(): Promise<void> {
    const chosen = this.config && (await showModelPicker(this.config.model, this.#models.state.value.items));
    if (chosen) this.selectModel(chosen);
  }

  /** Call it right in the tap. */
  async pickFrame(frame: Frame): Promise<void> {
    if (this.pickedFrame || this.isRunning) return;
    this.#set({ pickedFrame: frame });
    const photo = await pickPhotoAttachment();
    this.#set({ pickedFrame: undefined });
    if (photo) this.#takeFrame(frame, photo);
  }

  removeFrame(frame: Frame): void {
    this.#takeFrame(frame, undefined);
  }

  /** Does nothing while a run is under way, so that two hasty taps begin one. */
  generate(): void {
    if (!this.canGenerate) return;
    this.#isTouched = true;
    this.showTask(this.manager.startVideoTask(this.config!), true);
    this.#storeDraft();
  }

  async downloadResult(): Promise<void> {
    const { completedRecord: record } = this;
    if (record) await this.download(resultPictures(record).map(({ url }) => url));
  }

  openResultMenu(): void {
    const { completedRecord: record } = this;
    if (!record) return;
    showResultMenu(record.id, { share: () => shareResults(resultPictures(record).map(({ url }) => url)) });
  }

  #fit(): void {
    const { taskType } = this.#wanted;
    const method =
      taskType === ImageModelCapabilityEnum.textToVideo ? "textToVideo" : taskType ? "imageToVideo" : undefined;
    this.#set({ config: videoConfig(this.#models.state.value.items, method, this.#wanted, this.#frames) });
  }

  #takeFrame(frame: Frame, photo: FileAttachmentEntity | undefined): void {
    this.#awaitedFrames[frame] = undefined;
    this.#frames = { ...this.#frames, [frame]: photo };
    this.choose({});
  }

  async #findFrame(frame: Frame, id: number): Promise<void> {
    this.#awaitedFrames[frame] = id;
    const photo = await services.fileAttachments.find(id);
    if (this.#awaitedFrames[frame] !== id || this.disposed) return; // another one has been chosen meanwhile
    this.#awaitedFrames[frame] = undefined;
    this.#frames = { ...this.#frames, [frame]: photo };
    this.#fit();
  }

  /** Shows a run that began before a reload, or that the user has opened from the history. */
  async #showTaskOf(id: string): Promise<void> {
    const task = await this.findTask(id);
    const args = task?.state.value.args;
    if (args?.kind !== "textToVideo" && args?.kind !== "imageToVideo") return;
    if (!this.#isTouched) {
      const { prompt, negativePrompt, imageAttachment: first, lastFrameImageAttachment: last } = args.config;
      this.#wanted = { ...videoParams(args.config), prompt, negativePrompt };
      this.#frames = { first, last };
      this.#fit();
    }
    this.showTask(task);
  }

  #set(changes: Partial<Pick<this, "config" | "pickedFrame">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}

/** The model that the video tab's cards name where any model will do. */
const firstModel = "kling";

/**
 * Whether a page that was `asked` for something may show a former draft. The video tab's cards ask only for a method
 * and a model, and the draft has to have these. `firstModel` beside a method stands for any model.
 */
function canReplace(former: ImageToolsParams, { modelType, taskType, ...others }: ImageToolsParams): boolean {
  if (Object.values(others).some((value) => value !== undefined)) return false;
  const isAnyModel = !modelType || (taskType !== undefined && modelType === firstModel);
  return (!taskType || former.taskType === taskType) && (isAnyModel || former.modelType === modelType);
}

/** Reads the page's payload, without its pictures: an address must not choose any for the user. */
function readPayload(payload: string | undefined): ImageToolsParams {
  if (!payload) return {};
  try {
    const params = ImageToolsParams.read(JSON.parse(payload));
    return { ...params, prompt: params.prompt || undefined, originUrl: undefined, originTailUrl: undefined };
  } catch (error) {
    logWarning("VideoGenerationViewModel", "the page's payload can't be read", error);
    return {};
  }
}
