import { untilNextQuestion } from "../../../data/requests/untilNextQuestion";
import { logError, logInfo, logWarning } from "../../../foundation/log/logger";
import type { ApiFailure } from "../../../foundation/requests/ApiResult";
import { isLost } from "../../../foundation/requests/RequestError";
import { mediaAddress } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { networkErrorText } from "../../../l10n/texts";
import { files } from "../../../platform/files";
import { ValueStream } from "../../../platform/ValueStream";
import {
  cancelGenVideoTask,
  type GenVideoResult,
  getGenVideoTask,
  MakeItMoreTaskStatus,
  requestGenVideoTask,
} from "../chat/makeItMoreCalls";
import { type Clip, isVideo, type MakeItMoreVideoProject } from "./MakeItMoreVideoProject";
import { readVideoDuration } from "./readVideoDuration";

const tag = "MakeItMoreLiveTask";
/** How long to wait between two questions, in ms. */
const pauses = { pending: 5000, running: 2000, download: 2000 } as const;
const attempts = 3;

export type LiveTaskState =
  | { readonly kind: "queued"; readonly message?: string | undefined }
  /** From 0 to 100. */
  | { readonly kind: "running" | "downloading"; readonly progress: number }
  | { readonly kind: "done" | "cancelled" }
  | { readonly kind: "failed"; readonly message: string };

interface DownloadedClip {
  readonly taskImageUid: string;
  readonly path: string;
  readonly duration: number;
}

/** The steps whose pictures stand still. */
export const imageUidsOf = ({ clips }: MakeItMoreVideoProject): string[] =>
  clips.flatMap((clip) => (!isVideo(clip) && clip.taskImageUid) || []);

/** Has the service move the project's pictures, and puts the clips in their place once all of them are there. */
export class MakeItMoreLiveTask {
  readonly #project: MakeItMoreVideoProject;
  readonly #uid = `task:${crypto.randomUUID()}`;
  readonly #ending = new AbortController();
  readonly state = new ValueStream<LiveTaskState>({ kind: "queued" });

  constructor(project: MakeItMoreVideoProject) {
    this.#project = project;
  }

  async startLiveTask(): Promise<void> {
    logInfo(tag, `create gen video task: ${this.#uid}`);
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    try {
      const created = await requestGenVideoTask({
        taskGenVideoUid: this.#uid,
        taskImagesUids: imageUidsOf(this.#project),
      });
      if (this.#ending.signal.aborted) return this.#cancelAtService(); // the first word of it came before the task
      // Perhaps only the answer was lost. The service says whether it has the task.
      if (created.error !== undefined && !(wasOnline && isLost(created.error))) throw failureOf(created);
      const clips = await this.#download(await this.#pollProgress());
      if (this.#ending.signal.aborted) return;
      this.#project.setClips(this.#project.clips.map((clip) => movedClip(clip, clips)));
      this.#show({ kind: "done" });
    } catch (error) {
      if (this.#ending.signal.aborted) return;
      logError(tag, "make it more live task failure", error);
      this.#show({ kind: "failed", message: error instanceof Error ? error.message : networkErrorText() });
    }
  }

  /** Ends it here and at the service. */
  cancelLiveTask(): void {
    const { kind } = this.state.value;
    if (kind === "done" || kind === "failed" || kind === "cancelled") return;
    this.state.set({ kind: "cancelled" });
    this.#ending.abort();
    void this.#cancelAtService();
  }

  async #cancelAtService(): Promise<void> {
    await cancelGenVideoTask({ taskId: this.#uid });
  }

  #show(state: LiveTaskState): void {
    if (!this.#ending.signal.aborted) this.state.set(state);
  }

  async #pollProgress(): Promise<readonly GenVideoResult[]> {
    const { signal } = this.#ending;
    while (!signal.aborted) {
      const reply = await getGenVideoTask({ taskGenVideoUid: this.#uid });
      let pause: number = pauses.running;
      if (reply.error === undefined) {
        const { status, pendingMsg, progPercent = 0, result } = reply.data!;
        if (status === MakeItMoreTaskStatus.pending) {
          this.#show({ kind: "queued", message: pendingMsg });
          pause = pauses.pending;
        } else if (status === MakeItMoreTaskStatus.success) {
          if (!result?.length) throw new Error("The service has made no clips.");
          return result;
        } else if (status === MakeItMoreTaskStatus.running) {
          this.#show({ kind: "running", progress: Math.ceil(progPercent * 100) });
        } else if (status !== undefined) throw new Error(reply.msg);
      } else if (!isLost(reply.error)) throw failureOf(reply);
      await untilNextQuestion(pause, signal);
    }
    return [];
  }

  async #download(results: readonly GenVideoResult[]): Promise<readonly DownloadedClip[]> {
    const parts = results.map(() => 0);
    const tell = () => {
      const sum = parts.reduce((total, part) => total + part, 0);
      this.#show({ kind: "downloading", progress: Math.ceil((sum / parts.length) * 100) });
    };
    tell();
    // All are waited for: what has arrived needn't be fetched again the next time.
    const fetched = await Promise.allSettled(
      results.map((result, index) =>
        this.#downloadLiveVideo(result, (part) => {
          parts[index] = part;
          tell();
        }),
      ),
    );
    const failed = fetched.find(({ status }) => status === "rejected");
    if (failed) throw Object.assign(new Error(networkErrorText()), { cause: (failed as PromiseRejectedResult).reason });
    return fetched.flatMap((each) => (each.status === "fulfilled" ? each.value : []));
  }

  async #downloadLiveVideo(
    { taskImageUid, videoUrl }: GenVideoResult,
    onProgress: (part: number) => void,
  ): Promise<DownloadedClip> {
    if (!taskImageUid || !videoUrl) throw new Error("A clip has no address.");
    const { signal } = this.#ending;
    const path = `${this.#project.folder}/${encodeURIComponent(taskImageUid)}.mp4`;
    for (let attempt = 1; ; attempt++) {
      try {
        const file = (await keptCopy(path, videoUrl, signal)) ?? (await fetchFile(videoUrl, onProgress, signal));
        const duration = await readVideoDuration(file);
        if (file.size !== (await files.size(path))) await files.write(path, file);
        onProgress(1);
        return { taskImageUid, path, duration };
      } catch (error) {
        logWarning(tag, `download video failure, attempt ${attempt}, video: ${videoUrl}`, error);
        await files.remove(path);
        if (attempt === attempts || signal.aborted) throw error;
        await untilNextQuestion(pauses.download, signal);
      }
    }
  }
}

const failureOf = ({ error, msg }: ApiFailure) => new Error(isLost(error) ? networkErrorText() : msg);

/** The clip that an earlier try has fetched, if it is as long as the service's. */
async function keptCopy(path: string, url: string, signal: AbortSignal): Promise<File | undefined> {
  const kept = await files.read(path);
  if (!kept?.size) return undefined;
  const { ok, headers } = await fetch(mediaAddress(url), { method: "HEAD", signal });
  return ok && Number(headers.get("content-length")) === kept.size ? kept : undefined;
}

async function fetchFile(url: string, onProgress: (part: number) => void, signal: AbortSignal): Promise<Blob> {
  const response = await fetch(mediaAddress(url), { signal });
  if (!response.ok || !response.body) throw new Error(`download failure, status: ${response.status}`);
  const length = Number(response.headers.get("content-length"));
  const chunks: BlobPart[] = [];
  let received = 0;
  for (const reader = response.body.getReader(); ; ) {
    const { done, value } = await reader.read();
    if (done) break;
    chunks.push(value);
    received += value.length;
    if (length > 0) onProgress(Math.min(1, received / length));
  }
  return new Blob(chunks, { type: "video/mp4" });
}

/** The clip in place of its picture. Everything else stays as it is. */
function movedClip(clip: Clip, clips: readonly DownloadedClip[]): Clip {
  const stillImage = isVideo(clip) ? clip.stillImage : clip;
  const moved = clips.find(({ taskImageUid }) => taskImageUid === stillImage.taskImageUid);
  return moved ? { path: moved.path, duration: moved.duration, stillImage } : clip;
}
