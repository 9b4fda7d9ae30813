import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { Notifier } from "../../foundation/Notifier";
import { readPicture } from "../../foundation/pictures/readPicture";
import { services } from "../../foundation/services";
import { readImageSize } from "../../platform/imageCodec";
import type { ParametersOf } from "../../ui/pages/routes";
import { type GenerationRecord, resultPictures } from "../engine/GenerationRecord";
import type { ImageWorkFlowConfig } from "../engine/generationArgs";
import { isTaskFinished } from "../engine/generationStatus";
import type { ImageGenerationTask } from "../engine/ImageGenerationTask";
import { saveResults, shareResults } from "../results/keepResults";
import { showResultMenu } from "../results/showResultMenu";
import { choosePhoto } from "./choosePhoto";

/** What the page wants to find again after a reload. */
export interface WorkflowDraft {
  readonly config: ImageWorkFlowConfig;
  readonly taskId?: string | undefined;
}

type PhotoField = "imageAttachment" | "templateAttachment";

/** In a wider box a result would be too small. */
const widest = 16 / 9;

/** A template with the user's photos and words, and the run that has been begun with them. */
export class ImageWorkFlowViewModel extends Notifier {
  readonly #manager = services.imageGenerationTaskManager;
  readonly #workflows = services.appContentConfigManager.workflowConfigList;
  #stopFollowing = () => {};
  /** The id of a run that is still being looked for. */
  #awaitedTask: string | undefined;
  config: ImageWorkFlowConfig;
  /** Undefined while the inputs are shown. */
  task: ImageGenerationTask | undefined;
  isDownloading = false;
  /** That of the photo. */
  aspectRatio = 1;

  constructor({ template, taskId, photo, draft }: ParametersOf<"/image_workflow">) {
    super();
    this.config = draft?.config ?? { template, imageAttachment: photo };
    const stopFollowingOffers = this.#workflows.subscribe(() => this.notifyListenersSafely());
    this.lifetime.addEventListener("abort", () => {
      stopFollowingOffers();
      this.#stopFollowing();
    });
    void this.#measurePhoto();
    const shownTask = draft ? draft.taskId : taskId;
    if (shownTask) void this.#findTask(shownTask, draft === undefined);
    // Only who has just chosen the photo wants that.
    const needsMore = this.extraImageRequired || this.promptRequired;
    if (photo && !draft && this.#workflows.value && !needsMore) this.generate();
  }

  get kept(): WorkflowDraft {
    return { config: this.config, taskId: this.task?.taskId ?? this.#awaitedTask };
  }

  get #inputs() {
    return this.#workflows.value?.find(({ template }) => template === this.config.template)?.argsOption;
  }

  get extraImageRequired(): boolean {
    return this.#inputs?.extraImageUrlConfig?.required ?? false;
  }

  get promptRequired(): boolean {
    return this.#inputs?.promptConfig?.required ?? false;
  }

  /** What the template calls its second photo. */
  get extraImageName(): string | undefined {
    return this.#inputs?.extraImageUrlConfig?.name;
  }

  get isFinished(): boolean {
    return this.task !== undefined && isTaskFinished(this.task.state.value.status);
  }

  get completedRecord(): GenerationRecord | undefined {
    const status = this.task?.state.value.status;
    return status?.kind === "completed" ? status.result : undefined;
  }

  get canGenerate(): boolean {
    const { imageAttachment, templateAttachment, prompt = "" } = this.config;
    const hasPhotos = imageAttachment !== undefined && (templateAttachment !== undefined || !this.extraImageRequired);
    const isRunning = this.task !== undefined && !this.isFinished;
    return hasPhotos && (prompt.trim() !== "" || !this.promptRequired) && !isRunning;
  }

  setPrompt(prompt: string): void {
    this.#set({ config: { ...this.config, prompt } });
  }

  /** Call it right in the tap. */
  async pickPhoto(field: PhotoField): Promise<void> {
    const photo = await choosePhoto();
    if (photo) this.#takePhotos({ [field]: photo });
  }

  swapImages(): void {
    const { imageAttachment, templateAttachment } = this.config;
    this.#takePhotos({ imageAttachment: templateAttachment, templateAttachment: imageAttachment });
  }

  generate(): void {
    if (this.canGenerate) this.#follow(this.#manager.startWorkflowTask(this.config));
  }

  /** From a result back to what it was made of. Answers false where there is none: then the page closes. */
  goBack(): boolean {
    if (!this.isFinished) return false;
    this.#stopFollowing();
    this.#set({ task: undefined });
    return true;
  }

  async saveResults(): Promise<void> {
    const { completedRecord: record } = this;
    if (!record || this.isDownloading) return;
    this.#set({ isDownloading: true });
    await saveResults(resultPictures(record).map(({ url }) => url));
    this.#set({ isDownloading: false });
  }

  openResultMenu(): void {
    const { completedRecord: record } = this;
    const share = () =>
      shareResults(
        resultPictures(record!)
          .map(({ url }) => url)
          .slice(0, 1),
      );
    if (record) showResultMenu(record.id, { share });
  }

  #takePhotos(photos: Partial<Record<PhotoField, FileAttachmentEntity | undefined>>): void {
    this.#set({ config: { ...this.config, ...photos } });
    void this.#measurePhoto();
  }

  async #measurePhoto(): Promise<void> {
    const { imageAttachment: photo } = this.config;
    if (!photo) return;
    try {
      const { width, height } = await readImageSize(await readPicture(photo.filepath));
      if (photo === this.config.imageAttachment) this.#set({ aspectRatio: Math.min(width / height, widest) });
    } catch {} // the last shape will do
  }

  async #findTask(id: string, takesInputs: boolean): Promise<void> {
    this.#awaitedTask = id;
    const task = await this.#manager.findTask(id);
    this.#awaitedTask = undefined;
    const args = task?.state.value.args;
    if (args?.kind !== "workflow" || !task || this.task || this.disposed) return;
    if (takesInputs) this.config = args.config;
    void this.#measurePhoto();
    this.#follow(task);
  }

  #follow(task: ImageGenerationTask): void {
    this.#stopFollowing();
    this.#stopFollowing = task.state.subscribe(() => this.notifyListenersSafely());
    this.#set({ task });
  }

  #set(changes: Partial<Pick<this, "config" | "task" | "isDownloading" | "aspectRatio">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
