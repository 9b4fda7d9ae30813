import { photoTypeOf } from "../../data/uploads/photoTypeOf";
import type { Account } from "../../foundation/account";
import { logError } from "../../foundation/log/logger";
import { imageFileName } from "../../foundation/pictures/imageFileName";
import { noteLatestPhoto } from "../../foundation/pictures/latestPhoto";
import { longIdOf } from "../../foundation/record";
import { isUnknown } from "../../foundation/requests/isUnknown";
import { saveFile, shareFiles } from "../../platform/shareSheet";
import { ValueStream } from "../../platform/ValueStream";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { generatedFiles } from "../../ui/video/generatedFiles";
import { argsFromHistory } from "./argsFromHistory";
import { findInHistory, findNewRun, unansweredRun } from "./findInHistory";
import type { GenerationHistoryItem } from "./GenerationRecord";
import type {
  ImageGenerationTaskArgs,
  ImageWorkFlowConfig,
  TextToImageConfig,
  VideoGenerationConfig,
} from "./generationArgs";
import { statusOf } from "./generationStatus";
import { ImageGenerationTask } from "./ImageGenerationTask";
import { deleteItem } from "./imageToolsRequests";

/** In seconds, until the service says it. */
const expectedTimes = { textToImage: 10, workflow: 10, imageToVideo: 120, textToVideo: 120 } as const;

/** The account's runs, and the files that they have made. A run goes on while no page shows it. */
export class ImageGenerationTaskManager {
  readonly #account: Account;
  /** By their ids, the oldest first. */
  readonly tasks = new Map<string, ImageGenerationTask>();
  /** The service's numbers of the runs that the user has taken away. */
  readonly removed = new ValueStream<ReadonlySet<string>>(new Set());

  constructor(account: Account) {
    this.#account = account;
  }

  startTextToImageTask(config: TextToImageConfig): ImageGenerationTask {
    return this.#start({ kind: "textToImage", config });
  }

  startWorkflowTask(config: ImageWorkFlowConfig): ImageGenerationTask {
    return this.#start({ kind: "workflow", config });
  }

  startVideoTask(config: VideoGenerationConfig): ImageGenerationTask {
    return this.#start({ kind: config.args.method, config });
  }

  /** A run by its id, also one that began before a reload or in another tab. Without a network it waits for that. */
  async findTask(id: string): Promise<ImageGenerationTask | undefined> {
    const known = this.tasks.get(id);
    if (known) return known;
    const { lifetime } = this.#account;
    const unanswered = unansweredRun(id);
    const listed = await findInHistory(id, lifetime);
    const item = listed ?? (unanswered.value ? await findNewRun(id, lifetime) : undefined);
    unanswered.set(false);
    return item && this.taskForHistoryItem(item);
  }

  /** The run behind an entry of the service's history. One that is under way goes on being followed. */
  async taskForHistoryItem(item: GenerationHistoryItem): Promise<ImageGenerationTask | undefined> {
    const id = item.createInfo?.taskUid;
    if (!id) return undefined;
    const args = this.tasks.has(id) ? undefined : await argsFromHistory(item);
    const known = this.tasks.get(id); // perhaps somebody else has asked for it meanwhile
    known?.catchUp(item);
    if (known || !args) return known;
    const state = {
      args,
      status: statusOf(item),
      imageToolsId: longIdOf(item.id),
      expectedTime: item.expectWaitTime ?? expectedTimes[args.kind],
      startedAt: Date.parse(item.createdAt),
    };
    const task = this.#keep(new ImageGenerationTask(id, state, this.#account));
    void task.follow();
    return task;
  }

  /** A file that a run has made, from the device if it is there. Returns nothing when it can't be had. */
  async resultFile(url: string): Promise<File | undefined> {
    try {
      const file = await generatedFiles.fetchFile(url);
      const type = (await photoTypeOf(file)) ?? ""; // a storage may not know it, and the share sheet wants it
      return new File([file], imageFileName(url, type), { type });
    } catch (error) {
      logError("ImageGenerationManager", `downloadUrl: ${url} error`, error);
      return undefined;
    }
  }

  /** Returns whether there was something to save, and every file of it was. */
  async saveResults(urls: readonly string[]): Promise<boolean> {
    const found = await this.#resultFiles(urls);
    for (const file of found) {
      saveFile(file);
      if (file.type.startsWith("image/")) noteLatestPhoto(file);
    }
    return found.length > 0 && found.length === urls.length;
  }

  /** Hands the files to the share sheet, right in the tap. Where there is none they are saved. */
  async shareResults(urls: readonly string[]): Promise<"shared" | "dismissed" | "saved" | "failed"> {
    const found = await this.#resultFiles(urls);
    if (found.length === 0) return "failed";
    try {
      return await shareFiles(found);
    } catch (error) {
      logError("ImageGenerationManager", "shareResults", error);
      return "failed";
    }
  }

  /** Takes a run away with all that it has made, at once and everywhere. It comes back when the service refuses. */
  async removeRun(id: string): Promise<boolean> {
    this.hideRun(id);
    const reply = await deleteItem({ imageToolsId: id });
    if (isUnknown(reply)) return true; // another device was faster
    const isRefused = commonHandleRespError(reply);
    if (isRefused) this.removed.set(new Set([...this.removed.value].filter((other) => other !== id)));
    return !isRefused;
  }

  /** The service has it no more, or is about to delete it. */
  hideRun(id: string): void {
    this.removed.set(new Set([...this.removed.value, id]));
  }

  async #resultFiles(urls: readonly string[]): Promise<File[]> {
    const found = await Promise.all(urls.map((url) => this.resultFile(url)));
    return found.filter((file) => file !== undefined);
  }

  #start(args: ImageGenerationTaskArgs): ImageGenerationTask {
    const status = { kind: "pending" } as const;
    const state = { args, status, expectedTime: expectedTimes[args.kind], startedAt: Date.now() };
    const task = this.#keep(new ImageGenerationTask(`task:${crypto.randomUUID()}`, state, this.#account));
    void task.start();
    return task;
  }

  #keep(task: ImageGenerationTask): ImageGenerationTask {
    this.tasks.set(task.taskId, task);
    return task;
  }
}
