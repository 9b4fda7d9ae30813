import { disposeWithAccount } from "../../../foundation/account";
import { logError } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { type PlainMessageKey, text } from "../../../l10n/texts";
import { keepAwake } from "../../../platform/keepAwake";
import { openShareSheet, saveFile } from "../../../platform/shareSheet";
import { showToast } from "../../../ui/overlay/showToast";
import { exportMakeItMoreVideo } from "./exportMakeItMoreVideo";
import { lackOf } from "./lackOf";
import { type MakeItMoreVideoProject, stillOf } from "./MakeItMoreVideoProject";

const tag = "mim";
/** The progress once the film has all its pictures. It still has to be put together and stored. */
const mostAtWork = 0.99;

/** Makes the film and saves it for the user, but only once. */
export class MakeItMoreGeneratingViewModel extends Notifier {
  readonly #project: MakeItMoreVideoProject;
  #film: File | undefined;
  state: "working" | "done" | "failed" = "working";
  /** What the user can do after a failure. */
  advice: PlainMessageKey = "videoNotFinishedExplanation";
  isSaved = false;
  /** From 0 to 1. */
  progress = 0;

  constructor(project: MakeItMoreVideoProject) {
    super();
    this.#project = project;
    disposeWithAccount(this);
    void this.startGenerating();
  }

  get filmPath(): string {
    return `${this.#project.folder}/${this.#project.filmName}`;
  }

  /** The path of the strongest picture, which is the last one. */
  get cover(): string | undefined {
    const stills = this.#project.clips.map(stillOf);
    return (stills.findLast(({ taskImageUid }) => taskImageUid) ?? stills[0])?.path;
  }

  async startGenerating(): Promise<void> {
    this.#show("working", 0);
    const letSleep = keepAwake();
    try {
      const onProgress = (part: number) => this.#show("working", part * mostAtWork);
      this.#film = await exportMakeItMoreVideo(this.#project, onProgress, this.lifetime);
      this.#save(this.#film);
      this.#show("done", 1);
    } catch (error) {
      if (!this.disposed) logError(tag, "createVideo", error);
      this.advice = lackOf(error) ?? "videoNotFinishedExplanation";
      this.#show("failed", 0);
    } finally {
      letSleep();
    }
  }

  /** Call it right in the tap. Where there is no share sheet, the user has the saved film instead. */
  async share(): Promise<void> {
    services.eventTracker.reportEvent("mim_finish_share_click");
    try {
      const outcome = await openShareSheet({ files: [this.#film!] });
      if (outcome === "shared" || outcome === "dismissed") return;
      if (!this.isSaved) this.#save(this.#film!);
      showToast(text("savedToDevice"));
    } catch (error) {
      logError(tag, "share", error);
      showToast(text("unknownErrorTryAgain"), { type: "error" });
    }
  }

  #save(film: File): void {
    if (this.disposed) return;
    try {
      saveFile(film);
      this.isSaved = true;
    } catch (error) {
      logError(tag, "createVideo", error);
    }
  }

  #show(state: MakeItMoreGeneratingViewModel["state"], progress: number): void {
    this.state = state;
    this.progress = progress;
    this.notifyListenersSafely();
  }
}
