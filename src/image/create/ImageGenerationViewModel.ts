import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { logWarning } from "../../foundation/log/logger";
import { services } from "../../foundation/services";
import { type ImageDraft, keepImageDraft, readImageDraft } from "../../generation/create/ImageDraft";
import { RunViewModel } from "../../generation/create/RunViewModel";
import { showModelPicker } from "../../generation/create/showModelPicker";
import { textToImageConfig } from "../../generation/engine/argsFromHistory";
import { frontPicture, resultPictures } from "../../generation/engine/GenerationRecord";
import { type TextToImageConfig, webAttachment } from "../../generation/engine/generationArgs";
import type { ImageModel } from "../../generation/engine/ImageModel";
import { ImageToolsParams } from "../../generation/engine/ImageToolsParams";
import { pickPhotoAttachment } from "../../generation/photos/pickPhotoAttachment";
import { shareResults } from "../../generation/results/keepResults";
import { showResultMenu } from "../../generation/results/showResultMenu";
import type { ParametersOf } from "../../ui/pages/routes";

/** A second tap within this many ms is a slip of the finger. */
const hastyTap = 1000;

/** What a picture is to be made of, and the run that the page shows. */
export class ImageGenerationViewModel extends RunViewModel {
  readonly #models = services.imageToolsProvider.imageModels;
  /** The user's wishes. Of them counts what the chosen model offers. */
  #wanted: ImageToolsParams;
  #photo: FileAttachmentEntity | undefined;
  /** The row of a photo that is still being looked for. */
  #awaitedPhoto: number | undefined;
  /** The user has changed something here. */
  #isTouched: boolean;
  readonly #storeDraft: () => void;
  #begunAt = Number.NEGATIVE_INFINITY;
  /** Which picture of the run that the history leads to is in front at first. */
  readonly #firstPage: number | undefined;
  /** The picture of the result that the user has chosen. */
  #chosenPage: number | undefined;
  /** Undefined until a model is known. */
  config: TextToImageConfig | undefined;
  isPickingImage = false;

  constructor({ taskId, payload, draft, picture }: ParametersOf<"/ai_image">) {
    super();
    this.#firstPage = picture;
    const former = draft ?? (taskId || payload ? undefined : readImageDraft());
    this.#isTouched = former?.isTouched ?? false;
    this.#wanted = former?.params ?? readPayload(payload);
    this.#photo = this.#wanted.originUrl ? webAttachment(this.#wanted.originUrl) : undefined;
    this.onDispose(this.#models.state.follow(() => this.#fit()));
    this.#storeDraft = keepImageDraft(this, () => (this.#isTouched ? this.kept : undefined));
    void this.#models.refresh();
    if (former?.attachmentId) void this.#findPhoto(former.attachmentId);
    const shownTask = former ? former.taskId : taskId;
    if (shownTask) void this.#showTaskOf(shownTask);
  }

  get kept(): ImageDraft {
    const { id = this.#awaitedPhoto ?? 0, cdnUrl } = this.#photo ?? {};
    const params = { ...this.#wanted, originUrl: id === 0 ? cdnUrl : undefined };
    return { params, attachmentId: id || undefined, taskId: this.taskId, isTouched: this.#isTouched };
  }

  get prompt(): string {
    return this.#wanted.prompt ?? "";
  }

  /** Another run can begin once the service has taken the last one. */
  get canGenerate(): boolean {
    const status = this.task?.state.value.status.kind;
    const awaitsPhoto = this.isPickingImage || this.#awaitedPhoto !== undefined || this.#photoWaits;
    const lacksPhoto = this.config?.args.supportReferenceImage && !this.config.imageAttachment;
    const isReady = this.config !== undefined && this.prompt !== "" && !awaitsPhoto && !lacksPhoto;
    return isReady && status !== "pending" && status !== "started";
  }

  get supportsReferenceImage(): boolean {
    return this.#photoWaits || (this.config !== undefined && takesPhotos(this.config.model));
  }

  /** The one that is given along. */
  get photo(): FileAttachmentEntity | undefined {
    return this.#photoWaits ? this.#photo : this.config?.imageAttachment;
  }

  /** None of the models that are built in takes the photo: it stays until the service has told what it offers. */
  get #photoWaits(): boolean {
    const { items, lastUpdated } = this.#models.state.value;
    return this.#photo !== undefined && !lastUpdated && !items.some(takesPhotos);
  }

  /** Which picture of the result is in front. */
  get previewPage(): number {
    return this.#chosenPage ?? (this.completedRecord ? frontPicture(this.completedRecord) : 0);
  }

  get #picturesInFront(): readonly string[] {
    const pictures = this.completedRecord ? resultPictures(this.completedRecord) : [];
    return pictures.slice(this.previewPage, this.previewPage + 1).map(({ url }) => url);
  }

  setPrompt(prompt: string): void {
    this.#isTouched = true;
    this.#wanted = { ...this.#wanted, prompt };
    this.config = this.config && { ...this.config, text: prompt };
    this.notifyListenersSafely();
  }

  /** Another model, style, shape or number. */
  choose(changes: Pick<ImageToolsParams, "modelType" | "imageStyle" | "aspectRatio" | "imageCount">): void {
    this.#isTouched = true;
    this.#wanted = { ...this.#shown, ...this.#wanted, ...changes };
    this.#fit();
  }

  readonly chooseStyle = (imageStyle: string): void => this.choose({ imageStyle });

  async pickModel(): Promise<void> {
    const chosen = this.config && (await showModelPicker(this.config.model, this.#models.state.value.items));
    if (chosen) this.choose({ modelType: chosen.model });
  }

  /** Call it right in the tap. */
  async pickReferenceImage(): Promise<void> {
    if (this.isPickingImage || !this.supportsReferenceImage) return;
    this.#set({ isPickingImage: true });
    const photo = await pickPhotoAttachment();
    this.#set({ isPickingImage: false });
    if (photo) this.#takePhoto(photo);
  }

  removeReferenceImage(): void {
    this.#takePhoto(undefined);
  }

  generate(): void {
    const { config } = this;
    if (!config || !this.canGenerate || performance.now() - this.#begunAt < hastyTap) return;
    this.#begunAt = performance.now();
    this.#isTouched = true;
    this.#chosenPage = undefined;
    this.showTask(this.manager.startTextToImageTask(config), true);
    this.#storeDraft(); // a browser that crashes tells no page
  }

  /** Saves the picture in front. */
  downloadCurrentImage(): Promise<void> {
    return this.download(this.#picturesInFront);
  }

  openResultMenu(): void {
    const { completedRecord: record } = this;
    if (record) showResultMenu(record.id, { share: () => shareResults(this.#picturesInFront) });
  }

  setPreviewPage(page: number): void {
    this.#chosenPage = page;
  }

  /** What the page shows as chosen now counts as wished for, too. */
  get #shown(): ImageToolsParams {
    const { aspectRatio, imageStyle, count } = this.config ?? {};
    return {
      ...(aspectRatio && { aspectRatio: aspectRatio.name }),
      ...(imageStyle && { imageStyle: imageStyle.styleType }),
      ...(count && { imageCount: count }),
    };
  }

  #fit(): void {
    const { items } = this.#models.state.value;
    this.#set({ config: textToImageConfig(items, this.#wanted, this.#photo) });
  }

  #takePhoto(photo: FileAttachmentEntity | undefined): void {
    this.#photo = photo;
    this.#awaitedPhoto = undefined;
    this.#isTouched = true;
    this.#fit();
  }

  async #findPhoto(id: number): Promise<void> {
    this.#awaitedPhoto = id;
    const photo = await services.fileAttachments.find(id);
    if (this.#awaitedPhoto !== id || this.disposed) return; // another one has been chosen meanwhile
    this.#awaitedPhoto = undefined;
    this.#photo = photo;
    this.#fit();
  }

  /** One that began before a reload, or that the history leads to. */
  async #showTaskOf(id: string): Promise<void> {
    const task = await this.findTask(id);
    const args = task?.state.value.args;
    if (args?.kind !== "textToImage") return;
    if (!this.#isTouched) {
      this.config = args.config;
      this.#photo = args.config.imageAttachment;
      const { model, text: prompt, wanted } = args.config;
      this.#wanted = { ...this.#shown, modelType: model.model, prompt, ...wanted };
      this.#fit(); // what is on offer may have changed since
    }
    this.#chosenPage = this.#firstPage;
    this.showTask(task);
  }

  #set(changes: Partial<Pick<this, "config" | "isPickingImage">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}

const takesPhotos = ({ argsOption }: ImageModel) => argsOption.options.some((args) => args.supportReferenceImage);

/** The picture in it is no photo of the user's: an address alone gives none along. */
function readPayload(payload: string | undefined): ImageToolsParams {
  if (!payload) return {};
  try {
    return { ...ImageToolsParams.read(JSON.parse(payload)), originUrl: undefined };
  } catch (error) {
    logWarning("ImageGenerationViewModel", "the page's payload can't be read", error);
    return {};
  }
}
