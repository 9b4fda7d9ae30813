/*
 * Holds the inputs for one template, decides when they suffice, and starts or finds again the task
 * that is made of them. Inputs live in `config`, which is replaced as a whole on a change; what
 * the template demands is looked up in the loaded workflow list on each read. Photos, prompt and
 * aspect ratio change through `#set`, which tells the listeners, while tasks go through `showTask`
 * of the base class. `kept` gives out what the constructor takes back as `draft`.
 */
import type { FileAttachmentEntity } from "../../data/tables/appTables";
import { UnsentText } from "../../data/UnsentText";
import { logError } from "../../foundation/log/logger";
import { readPicture } from "../../foundation/pictures/readPicture";
import { services } from "../../foundation/services";
import { RunViewModel } from "../../generation/create/RunViewModel";
import { resultPictures } from "../../generation/engine/GenerationRecord";
import type { ImageWorkFlowConfig } from "../../generation/engine/generationArgs";
import { shareResults } from "../../generation/results/keepResults";
import { showResultMenu } from "../../generation/results/showResultMenu";
import { readImageSize } from "../../platform/imageCodec";
import type { ParametersOf } from "../../ui/pages/routes";
import { choosePhoto } from "./choosePhoto";

/** What the page wants to find again after a reload. */
export interface WorkflowDraft {
  readonly config: ImageWorkFlowConfig;
  /**
   * Undefined where the inputs were showing; the constructor then looks for no task.
   */
  readonly taskId?: string | undefined;
}

/**
 * The names are keys of the config, so a picked photo can be merged in under its field.
 */
type PhotoField = "imageAttachment" | "templateAttachment";

/** In a wider box a result would be too small. */
const widest = 16 / 9;

/** A template with the user's photos and words, and the run that has been begun with them. */
export class ImageWorkFlowViewModel extends RunViewModel {
  /**
   * Its value is undefined until the list is loaded.
   */
  readonly #workflows = services.appContentConfigManager.workflowConfigList;
  /**
   * The prompt that hasn't been used for a run yet, stored under the template's name. Starting a
   * run or disposing of the page forgets it.
   */
  readonly #typed: UnsentText;
  config: ImageWorkFlowConfig;
  /** That of the photo. */
  aspectRatio = 1;

  /**
   * A draft wins over all other parameters, because it is the later state of the same page.
   */
  constructor({ template, taskId, photo, draft }: ParametersOf<"/image_workflow">) {
    super();
    this.#typed = new UnsentText(`image template ${template}`, "");
    this.config = draft?.config ?? { template, imageAttachment: photo, prompt: this.#typed.value || undefined };
    // The getters below read the list afresh, so its arrival has to be announced for the page to
    // ask them again.
    this.onDispose(
      this.#workflows.subscribe(() => this.notifyListenersSafely()),
      () => this.#typed.forget(),
    );
    void this.#measurePhoto();
    // With a draft only its own `taskId` counts, even an undefined one. Otherwise a user who had
    // gone back to the photos would land on the result of the route's task after a reload.
    const shownTask = draft ? draft.taskId : taskId;
    if (shownTask) void this.#showTaskOf(shownTask, draft === undefined);
    // Only a photo that was chosen just now is changed without a further tap.
    const needsMore = this.extraImageRequired || this.promptRequired;
    // Without the list `needsMore` is false merely because nothing is known, hence the check of
    // its value. The run then waits for a tap.
    if (photo && !draft && this.#workflows.value && !needsMore) this.generate();
  }

  get kept(): WorkflowDraft {
    return { config: this.config, taskId: this.taskId };
  }

  /**
   * Undefined while the list is missing or lacks the template; the getters then answer "not
   * required".
   */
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

  /**
   * Says only that a task is there and no longer runs, not that it succeeded. Pictures exist where
   * `completedRecord` does.
   */
  get isFinished(): boolean {
    return this.task !== undefined && !this.isRunning;
  }

  /**
   * Blanks don't count as words: with a photo and the prompt "  ", a template that requires a
   * prompt gets false, one that doesn't gets true.
   */
  get canGenerate(): boolean {
    const { imageAttachment, templateAttachment, prompt = "" } = this.config;
    const hasPhotos = imageAttachment !== undefined && (templateAttachment !== undefined || !this.extraImageRequired);
    return hasPhotos && (prompt.trim() !== "" || !this.promptRequired) && !this.isRunning;
  }

  setPrompt(prompt: string): void {
    this.#typed.set(prompt);
    this.#set({ config: { ...this.config, prompt } });
  }

  /** Call it right in the tap. */
  async pickPhoto(field: PhotoField): Promise<void> {
    const photo = await choosePhoto();
    // Without a chosen photo the old one stays.
    if (photo) this.#takePhotos({ [field]: photo });
  }

  /**
   * Either photo may be missing. With only the first one set, it moves to the second place and the
   * first becomes empty, so `canGenerate` turns false.
   */
  swapImages(): void {
    const { imageAttachment, templateAttachment } = this.config;
    this.#takePhotos({ imageAttachment: templateAttachment, templateAttachment: imageAttachment });
  }

  /**
   * Checks for itself, since the constructor and the retry call it without looking at the button.
   * The stored text is forgotten only after the start; `config` keeps the prompt for another run.
   */
  generate(): void {
    if (!this.canGenerate) return;
    this.showTask(this.manager.startWorkflowTask(this.config));
    this.#typed.forget();
  }

  /** From a result back to what it was made of. Returns false where there is none: then the page closes. */
  goBack(): boolean {
    // During a run this is false too, so "back" then doesn't lead to the inputs.
    if (!this.isFinished) return false;
    this.showTask(undefined);
    return true;
  }

  async saveResults(): Promise<void> {
    const { completedRecord: record } = this;
    if (record) await this.download(resultPictures(record).map(({ url }) => url));
  }

  openResultMenu(): void {
    const { completedRecord: record } = this;
    // Shares the first picture only: of three addresses, `slice(0, 1)` leaves one. `record!` holds
    // because the function is handed over only where there is a record.
    const share = () =>
      shareResults(
        resultPictures(record!)
          .map(({ url }) => url)
          .slice(0, 1),
      );
    if (record) showResultMenu(record.id, { share });
  }

  /**
   * A key that is present with undefined overwrites the old photo, which the swap relies on; a key
   * that is absent leaves it alone.
   */
  #takePhotos(photos: Partial<Record<PhotoField, FileAttachmentEntity | undefined>>): void {
    this.#set({ config: { ...this.config, ...photos } });
    void this.#measurePhoto();
  }

  /**
   * Width by height, capped at 16:9: 4000 by 2000 gives 2 and becomes about 1.78, while 1000 by
   * 2000 stays 0.5. Without a photo the last ratio remains.
   */
  async #measurePhoto(): Promise<void> {
    const { imageAttachment: photo } = this.config;
    if (!photo) return;
    try {
      const { width, height } = await readImageSize(await readPicture(photo.filepath));
      // Another photo may have been chosen during the reading; the size of the old one must not
      // overwrite its shape.
      if (photo === this.config.imageAttachment) this.#set({ aspectRatio: Math.min(width / height, widest) });
    } catch (error) {
      logError("ImageUtil", "Error loading image", error); // the last shape will do
    }
  }

  /**
   * Ignores a task that isn't found or is of another kind. `takesInputs` is false for a draft,
   * whose config must not be replaced by that of the task. The measuring comes after the config is
   * set, because it reads the photo from there.
   */
  async #showTaskOf(id: string, takesInputs: boolean): Promise<void> {
    const task = await this.findTask(id);
    const args = task?.state.value.args;
    if (args?.kind !== "workflow") return;
    if (takesInputs) this.config = args.config;
    void this.#measurePhoto();
    this.showTask(task);
  }

  #set(changes: Partial<Pick<this, "config" | "aspectRatio">>): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
