import { countRefusals } from "../../../data/requests/countRefusals";
import { untilNextQuestion } from "../../../data/requests/untilNextQuestion";
import { logError, logInfo } from "../../../foundation/log/logger";
import { isLost } from "../../../foundation/requests/RequestError";
import { mediaAddress } from "../../../foundation/requests/webAddresses";
import { services } from "../../../foundation/services";
import { files } from "../../../platform/files";
import { ValueStream } from "../../../platform/ValueStream";
import { generatedFiles } from "../../../ui/video/generatedFiles";
import {
  cancelGenVideoTask,
  type GenVideoResult,
  getGenVideoTask,
  MakeItMoreTaskStatus,
  requestGenVideoTask,
} from "../chat/makeItMoreCalls";
import { keepFilm, readFilm } from "./keptFilm";
import { type Clip, isVideo, type MakeItMoreVideoProject, stillOf } from "./MakeItMoreVideoProject";
import { readVideoDuration } from "./readVideoDuration";

const tag = "MakeItMoreLiveTask";
/** How long to wait before the service is asked again, in ms. */
const pauses = { pending: 5000, running: 2000, download: 2000 } as const;
const attempts = 3;
/** A task that the service doesn't know after this many questions has never reached it. */
const patience = 5;

export type LiveTaskState =
  /** The service isn't needed, or not yet. */
  | { readonly kind: "idle" }
  | { readonly kind: "queued"; readonly message?: string | undefined }
  /** From 0 to 100. */
  | { readonly kind: "running" | "downloading"; readonly progress: number }
  | { readonly kind: "done" | "cancelled" | "failed" };

/** A picture's moving clip, which the device has. */
interface DownloadedClip {
  readonly taskImageUid: string;
  readonly file: Blob;
  /** In ms. */
  readonly duration: number;
}

/** With one of these statuses the storage says that it no longer has the clip. */
const gone = [403, 404, 410];

/** The ids of the steps whose pictures don't move yet. */
export const imageUidsOf = ({ clips }: MakeItMoreVideoProject): string[] =>
  clips.flatMap((clip) => (!isVideo(clip) && clip.taskImageUid) || []);

/**
 * Has the service make a moving clip of each picture in the project, and puts the clips in once all of them are there.
 * Each costs the user something, so only those are made that neither the device nor an earlier task has.
 */
export class MakeItMoreLiveTask {
  readonly #project: MakeItMoreVideoProject;
  readonly #ending = new AbortController();
  /** The id of the task that the service is working on. */
  #taskUid: string | undefined;
  readonly state = new ValueStream<LiveTaskState>({ kind: "idle" });

  constructor(project: MakeItMoreVideoProject) {
    this.#project = project;
  }

  /** Without `mayBegin` the service makes no new clips. */
  async startLiveTask(mayBegin: boolean): Promise<void> {
    const { signal } = this.#ending;
    logInfo(tag, "start mim live task");
    try {
      const uids = imageUidsOf(this.#project);
      const clips = (await Promise.all(uids.map(keptClip))).filter((clip) => clip !== undefined);
      signal.throwIfAborted();
      const missing = uids.filter((uid) => !clips.some(({ taskImageUid }) => taskImageUid === uid));
      const addresses = await this.#findClips(missing, mayBegin);
      if (addresses.size > 0) clips.push(...(await this.#download(addresses)));
      if (clips.length === 0) {
        if (this.state.value.kind !== "idle") throw new Error("There are no clips.");
        return this.state.set({ kind: "cancelled" }); // no clips were ever made of these pictures
      }
      await Promise.all(clips.map((clip) => files.write(this.#pathOf(clip), clip.file)));
      signal.throwIfAborted();
      this.#project.setClips(this.#project.clips.map((clip) => this.#place(clip, clips))); // they may have changed
      this.state.set({ kind: "done" });
    } catch (error) {
      if (signal.aborted) return;
      logError(tag, "make it more live task failure", error);
      this.state.set({ kind: "failed" });
    }
  }

  /** Ends the task here and at the service. */
  cancelLiveTask(): void {
    if (this.#ending.signal.aborted) return;
    logInfo(tag, `cancel make it more, current state: ${this.state.value.kind}`);
    this.leave();
    this.state.set({ kind: "cancelled" });
    void this.#cancelAtService();
  }

  /** Stops asking. The service goes on, and the next task finds what it has made. */
  leave(): void {
    this.#ending.abort();
  }

  async #cancelAtService(): Promise<void> {
    if (!this.#taskUid) return;
    logInfo(tag, `request cancel gen video task, task id: ${this.#taskUid}`);
    await cancelGenVideoTask({ taskId: this.#taskUid });
  }

  /** Returns the addresses of these pictures' clips, by the pictures' ids. With `mayBegin` missing clips are made. */
  async #findClips(uids: readonly string[], mayBegin: boolean): Promise<ReadonlyMap<string, string>> {
    const { clipTasks = {} } = await readFilm(this.#project.conversationId);
    const known = new Set(uids.flatMap((uid) => clipTasks[uid] || []));
    const addresses = new Map<string, string>();
    if (known.size === 0 && (uids.length === 0 || !mayBegin)) return addresses;
    const take = async (taskUid: string, imageUids: readonly string[]) => {
      for (const { taskImageUid = "", videoUrl } of await this.#follow(taskUid)) {
        if (videoUrl && imageUids.includes(taskImageUid)) addresses.set(taskImageUid, videoUrl);
      }
    };
    this.state.set({ kind: "queued" });
    for (const taskUid of known) {
      const imageUids = uids.filter((uid) => clipTasks[uid] === taskUid);
      await take(taskUid, imageUids);
    }
    const missing = uids.filter((uid) => !addresses.has(uid));
    if (missing.length > 0 && mayBegin) {
      const taskUid = `task:${crypto.randomUUID()}`;
      await this.#create(taskUid, missing);
      await take(taskUid, missing);
      if (missing.some((uid) => !addresses.has(uid))) throw new Error("The service has made too few clips.");
    }
    return addresses;
  }

  /** The device stores the task's id before the service gets it, so that no reload loses the task. */
  async #create(taskUid: string, imageUids: readonly string[]): Promise<void> {
    const keep = (task: string) =>
      keepFilm(this.#project.conversationId, { clipTasks: Object.fromEntries(imageUids.map((uid) => [uid, task])) });
    if (!(await keep(taskUid))) throw new Error("The device can't keep the task.");
    this.#ending.signal.throwIfAborted();
    logInfo(tag, `create gen video task: ${taskUid}`);
    const wasOnline = services.connectionManager.refreshConnectivity() === "connected";
    this.#taskUid = taskUid;
    const { code, msg, error } = await requestGenVideoTask({ taskGenVideoUid: taskUid, taskImagesUids: imageUids });
    if (this.state.value.kind === "cancelled") void this.#cancelAtService(); // the service knows the task only now
    // Perhaps only the answer was lost. `#follow` finds out whether the service has the task.
    if (error === undefined || (wasOnline && isLost(error))) return;
    logInfo(tag, `unable to create task: ${taskUid}, code: ${code} message: ${msg}`, error);
    await keep("");
    throw error;
  }

  /** Returns the clips that a task has made, once it's over. After a failure there are none. */
  async #follow(taskUid: string): Promise<readonly GenVideoResult[]> {
    const { signal } = this.#ending;
    const isRefused = countRefusals();
    logInfo(tag, `start poll make it more live task progress, ${taskUid}`);
    this.#taskUid = taskUid;
    for (let unknown = 0; unknown < patience; ) {
      signal.throwIfAborted();
      const reply = await getGenVideoTask({ taskGenVideoUid: taskUid });
      signal.throwIfAborted();
      let pause: number = pauses.running;
      if (reply.error === undefined) {
        const { status, pendingMsg, progPercent = 0, result = [] } = reply.data!;
        if (status === MakeItMoreTaskStatus.success) {
          logInfo(tag, `pull task ${taskUid} complete success, result count: ${result.length}`);
          this.#taskUid = undefined;
          return result;
        }
        if (status === MakeItMoreTaskStatus.pending) {
          const { value } = this.state;
          const shown = value.kind === "queued" ? value.message : undefined;
          this.state.set({ kind: "queued", message: pendingMsg === "" ? shown : pendingMsg }); // "" changes nothing
          pause = pauses.pending;
        } else if (status === MakeItMoreTaskStatus.running) {
          this.state.set({ kind: "running", progress: Math.ceil(progPercent * 100) });
        } else if (status === MakeItMoreTaskStatus.notFound) unknown += 1;
        else if (status !== undefined) break;
      } else if (isRefused(reply.error)) throw reply.error;
      await untilNextQuestion(pause, signal);
    }
    logInfo(tag, `pull task ${taskUid} complete failure`);
    return [];
  }

  async #download(addresses: ReadonlyMap<string, string>): Promise<readonly DownloadedClip[]> {
    const parts = new Map([...addresses.keys()].map((uid) => [uid, 0]));
    const tell = (uid: string, part: number) => {
      parts.set(uid, part);
      const sum = [...parts.values()].reduce((total, each) => total + each, 0);
      if (!this.#ending.signal.aborted)
        this.state.set({ kind: "downloading", progress: Math.ceil((sum / parts.size) * 100) });
    };
    logInfo(tag, "start to download videos");
    this.state.set({ kind: "downloading", progress: 0 });
    // Waits for all clips, also after a failure: what has arrived needn't be downloaded again the next time.
    const fetched = await Promise.allSettled(
      [...addresses].map(([uid, url]) => this.#downloadLiveVideo(uid, url, (part) => tell(uid, part))),
    );
    return fetched.map((each) => {
      if (each.status === "rejected") throw each.reason;
      return each.value;
    });
  }

  async #downloadLiveVideo(uid: string, url: string, onProgress: (part: number) => void): Promise<DownloadedClip> {
    const { signal } = this.#ending;
    for (let attempt = 1; ; attempt++) {
      try {
        const response = await fetch(mediaAddress(url), { signal });
        // So the next task has the clip made again.
        if (gone.includes(response.status)) await keepFilm(this.#project.conversationId, { clipTasks: { [uid]: "" } });
        const file = await readFile(response, onProgress);
        const duration = await readVideoDuration(file);
        logInfo(tag, `download video success, video:${url} file: ${file.size}`);
        await generatedFiles.putFile(uid, file);
        return { taskImageUid: uid, file, duration };
      } catch (error) {
        logError(tag, `download video failure, request failure, video: ${url}`, error);
        if (attempt === attempts || signal.aborted) throw error;
        logInfo(tag, `retry download video, retry count: ${attempt + 1}, video: ${url}`);
        await untilNextQuestion(pauses.download, signal);
      }
    }
  }

  #pathOf({ taskImageUid }: DownloadedClip): string {
    return `${this.#project.folder}/${encodeURIComponent(taskImageUid)}.mp4`;
  }

  /** Returns the moving clip that replaces a picture. Without one, everything stays as it is. */
  #place(clip: Clip, moved: readonly DownloadedClip[]): Clip {
    const stillImage = stillOf(clip);
    const found = moved.find(({ taskImageUid }) => taskImageUid === stillImage.taskImageUid);
    return found ? { path: this.#pathOf(found), duration: found.duration, stillImage } : clip;
  }
}

/** Returns the clip of a picture, if the device has it. */
async function keptClip(taskImageUid: string): Promise<DownloadedClip | undefined> {
  const file = await generatedFiles.getFile(taskImageUid);
  const duration = file && (await readVideoDuration(file).catch(() => undefined));
  return duration ? { taskImageUid, file, duration } : undefined;
}

async function readFile(response: Response, onProgress: (part: number) => void): Promise<Blob> {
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
