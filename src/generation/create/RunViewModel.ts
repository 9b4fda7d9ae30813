import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import type { GenerationRecord } from "../engine/GenerationRecord";
import { isTaskFinished } from "../engine/generationStatus";
import type { ImageGenerationTask, ImageGenerationTaskState } from "../engine/ImageGenerationTask";
import { saveResults } from "../results/keepResults";

/** What all pages have in common that make pictures or videos: the run that they show. It goes on without them. */
export class RunViewModel extends Notifier {
  protected readonly manager = services.imageGenerationTaskManager;
  /** The id of a run that is still being looked for. */
  #awaitedTask: string | undefined;
  #task: ImageGenerationTask | undefined;
  #stopFollowing = () => {};
  isDownloading = false;

  constructor() {
    super();
    this.onDispose(
      this.manager.removed.subscribe(() => this.notifyListenersSafely()),
      () => this.#stopFollowing(),
    );
  }

  /** The run that the page shows. One that the user takes away is gone here, too. */
  get task(): ImageGenerationTask | undefined {
    const { imageToolsId } = this.#task?.state.value ?? {};
    return this.manager.removed.value.has(String(imageToolsId)) ? undefined : this.#task;
  }

  get taskId(): string | undefined {
    return this.task?.taskId ?? this.#awaitedTask;
  }

  /** A run that began earlier is still being looked for. */
  get awaitsTask(): boolean {
    return this.#awaitedTask !== undefined;
  }

  get isRunning(): boolean {
    return this.task !== undefined && !isTaskFinished(this.task.state.value.status);
  }

  get completedRecord(): GenerationRecord | undefined {
    const status = this.task?.state.value.status;
    return status?.kind === "completed" ? status.result : undefined;
  }

  /** One that began before a reload, or that the history leads to. Nothing when the page shows another one by then. */
  protected async findTask(id: string): Promise<ImageGenerationTask | undefined> {
    this.#awaitedTask = id;
    const task = await this.manager.findTask(id);
    this.#awaitedTask = undefined;
    this.notifyListenersSafely();
    return this.task || this.disposed ? undefined : task;
  }

  /** `isNew` for one that the user has just begun here: its result may please them. */
  protected showTask(task: ImageGenerationTask | undefined, isNew = false): void {
    this.#stopFollowing();
    this.#task = task;
    if (isNew) showToast(text("generating"), { place: "top" });
    const follow = ({ status }: ImageGenerationTaskState) => {
      if (isNew && status.kind === "completed") void services.reviewPromptManager.showReviewPromptIfDue();
      this.notifyListenersSafely();
    };
    this.#stopFollowing = task?.state.subscribe(follow) ?? (() => {});
    this.notifyListenersSafely();
  }

  protected async download(urls: readonly string[]): Promise<void> {
    if (this.isDownloading) return;
    this.isDownloading = true;
    this.notifyListenersSafely();
    await saveResults(urls);
    this.isDownloading = false;
    this.notifyListenersSafely();
  }
}
