import { WorkflowTemplateEnum } from "../../data/records/config/generationOptions";
import { UnsentText } from "../../data/UnsentText";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { resultPictures } from "../../generation/engine/GenerationRecord";
import { webAttachment } from "../../generation/engine/generationArgs";
import { generationFailureText, isTaskFinished } from "../../generation/engine/generationStatus";
import type { ImageGenerationTask, ImageGenerationTaskState } from "../../generation/engine/ImageGenerationTask";
import { createRealtimeImage } from "../../generation/engine/imageToolsRequests";
import { saveResults } from "../../generation/results/keepResults";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { showToast } from "../../ui/overlay/showToast";

/** A pause in typing, in ms. */
const pause = 300;

/** What the page wants to find again after a reload, or after the phone has ended the app. */
interface RealtimeDraft {
  readonly prompt: string;
  readonly style?: string | undefined;
  readonly imageUrl?: string | undefined;
  readonly upscaledUrl?: string | undefined;
  /** The words, or the style, have no picture yet. */
  readonly isBehind: boolean;
  /** The run that enlarges the picture. */
  readonly upscaling?: string | undefined;
}

/** Draws a picture while the user types. */
export class RealtimeImageViewModel extends Notifier {
  readonly #manager = services.imageGenerationTaskManager;
  readonly #unsent = new UnsentText<RealtimeDraft>("realtime picture", { prompt: "", isBehind: false });
  readonly styles = services.imageToolsProvider.realtimeStyles;
  /** The words of the last request. */
  #askedPrompt: string;
  #timer: ReturnType<typeof setTimeout> | undefined;
  /** Requests are numbered, since a late answer to older words must change nothing. */
  #lastRequest = 0;
  #shownRequest = 0;
  /** The id of the run that enlarges the picture. */
  #upscaling: string | undefined;
  prompt: string;
  /** The key of the chosen one. */
  style: string | undefined;
  imageUrl: string | undefined;
  /** Stays until the newer one is there. */
  formerUrl: string | undefined;
  /** The same picture in high definition. */
  upscaledUrl: string | undefined;
  /** The last words have no picture. An older one stays. */
  hasFailed = false;
  stylePanelShown = false;

  constructor() {
    super();
    const { prompt, style, imageUrl, upscaledUrl, isBehind, upscaling } = this.#unsent.value;
    this.prompt = prompt;
    this.#askedPrompt = prompt;
    this.hasFailed = isBehind; // what was under way is lost, and only the user begins a picture
    this.style = style;
    this.imageUrl = imageUrl;
    this.upscaledUrl = upscaledUrl;
    if (upscaling) void this.#findUpscaling(upscaling);
    void this.styles.refresh();
    this.onDispose(
      () => clearTimeout(this.#timer),
      this.subscribe(() => this.#unsent.set(this.#draft)),
      () => this.#unsent.forget(),
    );
  }

  get #draft(): RealtimeDraft {
    const { prompt, style, imageUrl, upscaledUrl } = this;
    const isAnswered = prompt === this.#askedPrompt && this.#shownRequest === this.#lastRequest && !this.hasFailed;
    const isBehind = prompt !== "" && !isAnswered;
    return { prompt, style, imageUrl, upscaledUrl, isBehind, upscaling: this.#upscaling };
  }

  /** The first picture is on its way. */
  get awaitsPicture(): boolean {
    return this.#lastRequest > 0 && !this.imageUrl && !this.hasFailed;
  }

  get isUpscaling(): boolean {
    return this.#upscaling !== undefined;
  }

  setPrompt(prompt: string): void {
    this.#set({ prompt });
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => {
      if (prompt !== "" && prompt !== this.#askedPrompt) void this.#generate(prompt);
    }, pause);
  }

  retry(): void {
    void this.#generate(this.#askedPrompt);
  }

  readonly selectStyle = (style: string): void => {
    if (style === this.style) return;
    this.#set({ style });
    if (this.#askedPrompt) void this.#generate(this.#askedPrompt);
  };

  showStylePanel(stylePanelShown: boolean): void {
    if (stylePanelShown !== this.stylePanelShown) this.#set({ stylePanelShown });
  }

  /** Has the picture enlarged, once, and saves it. */
  upscaleCurrentImage(): void {
    if (this.upscaledUrl) return void saveResults([this.upscaledUrl]);
    if (!this.imageUrl || this.#upscaling) return;
    const imageAttachment = webAttachment(this.imageUrl);
    this.#followUpscaling(
      this.#manager.startWorkflowTask({ template: WorkflowTemplateEnum.sdUpscale, imageAttachment }),
    );
  }

  /** One that began before a reload has gone on. */
  async #findUpscaling(id: string): Promise<void> {
    this.#upscaling = id;
    const task = await this.#manager.findTask(id);
    if (this.#upscaling !== id || this.disposed) return;
    this.#upscaling = undefined;
    if (task) this.#followUpscaling(task);
    this.notifyListenersSafely();
  }

  #followUpscaling({ taskId, state }: ImageGenerationTask): void {
    this.#upscaling = taskId;
    const take = ({ status, imageToolsId }: ImageGenerationTaskState) => {
      if (!isTaskFinished(status) || this.#upscaling !== taskId) return;
      this.#upscaling = undefined;
      const isDeleted = this.#manager.removed.value.has(String(imageToolsId));
      if (status.kind === "failed" && !isDeleted) showToast(generationFailureText(status), { type: "error" });
      if (status.kind === "completed") void this.#showUpscaled(resultPictures(status.result)[0]!.url);
      this.notifyListenersSafely();
    };
    this.onDispose(state.follow(take));
    this.notifyListenersSafely();
  }

  async #generate(prompt: string): Promise<void> {
    const request = ++this.#lastRequest;
    this.#askedPrompt = prompt;
    this.#set({ hasFailed: false });
    const reply = await createRealtimeImage({ prompt, imageStyle: this.style || undefined });
    const isRefused = commonHandleRespError(reply, false);
    if (request === this.#lastRequest) this.#set({ hasFailed: isRefused });
    if (isRefused || request < this.#shownRequest) return;
    this.#shownRequest = request;
    this.#upscaling = undefined; // it goes on, but what it enlarges isn't shown any more
    this.formerUrl = this.imageUrl;
    this.#set({ imageUrl: reply.data.url, upscaledUrl: undefined });
  }

  async #showUpscaled(upscaledUrl: string): Promise<void> {
    this.#set({ upscaledUrl });
    await saveResults([upscaledUrl]);
  }

  #set(
    changes: Partial<Pick<this, "prompt" | "style" | "imageUrl" | "upscaledUrl" | "hasFailed" | "stylePanelShown">>,
  ): void {
    Object.assign(this, changes);
    this.notifyListenersSafely();
  }
}
