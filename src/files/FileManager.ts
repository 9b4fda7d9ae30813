import { FileUpLoadTask, type FileUploadOptions } from "../data/uploads/FileUpLoadTask";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { files } from "../platform/files";
import { coverWhile } from "../ui/overlay/showLoading";
import { showToast } from "../ui/overlay/showToast";
import { pages } from "../ui/pages/pages";
import { keepIncomingFile } from "./incomingFiles";
import { pickFiles } from "./pickFiles";

/**
 * Brings files into the app and to the service. A local file is a path for `files.read`. It's removed when no input and
 * no upload needs it any more, and at the latest when the account ends.
 */
export class FileManager {
  readonly #cleaned: Promise<void>;
  /** The local files, each with the number of uploads that need it. */
  readonly #holders = new Map<string, number>();

  /** `cleaned` resolves when the files of the app's last run are removed. New ones are kept only then. */
  constructor(cleaned: Promise<void>) {
    this.#cleaned = cleaned;
  }

  /** Lets the user pick files, of these extensions (["pdf"]) or of any. Call it directly in the tap's handler. */
  async pickFile({ extensions = [] as readonly string[], multiple = false } = {}): Promise<readonly string[]> {
    logInfo("FileManager", "pickFile");
    const accept = extensions.map((extension) => `.${extension}`).join();
    return this.keepAll(await pickFiles({ accept, multiple }));
  }

  /** Lets the user pick one photo, or several. Call it directly in the tap's handler. */
  async pickPhoto({ multiple = false } = {}): Promise<readonly string[]> {
    logInfo("image", multiple ? "start pickMultiPhoto" : "start pickPhoto");
    return this.keepAll(await pickFiles({ accept: "image/*", multiple }));
  }

  /** Returns undefined when the user takes no picture, or forbids the camera. */
  async takePictureWithDeviceCamera(): Promise<string | undefined> {
    if (await services.permissionHelper.checkPermissions(["camera"])) return pages.push("/camera", { asked: true });
    logWarning("FileManager", "takePictureWithDeviceCamera: Permission denied");
    return undefined;
  }

  /** Begins to upload a local file to the service. */
  uploadLocalFile(path: string, options?: FileUploadOptions): FileUpLoadTask {
    const task = new FileUpLoadTask(path, options);
    this.#countHolder(path, 1);
    task.ended.addEventListener("abort", () => {
      this.#countHolder(path, -1);
      this.letGo(path);
    });
    void task.start();
    return task;
  }

  /** Removes a local file, unless an upload still needs it. */
  letGo(path: string): void {
    if (this.#holders.get(path) !== 0) return;
    this.#holders.delete(path);
    void remove(path);
  }

  /** Copies a file that the browser has handed over, and returns the local file. Fails when there is no room for it. */
  async keep(file: File): Promise<string> {
    await this.#cleaned;
    const path = await keepIncomingFile(file);
    if (!this.#holders.has(path)) this.#holders.set(path, 0);
    return path;
  }

  /** Keeps files that the user has just chosen. If one can't be kept, the others still are, and the user is told. */
  async keepAll(chosen: readonly File[]): Promise<readonly string[]> {
    return chosen.length ? coverWhile(this.#keepAll(chosen)) : [];
  }

  async dispose(): Promise<void> {
    await Promise.all([...this.#holders.keys()].map(remove));
  }

  #countHolder(path: string, change: 1 | -1): void {
    const count = this.#holders.get(path);
    if (count !== undefined) this.#holders.set(path, count + change);
  }

  async #keepAll(chosen: readonly File[]): Promise<readonly string[]> {
    const kept: string[] = [];
    const leftOut: string[] = [];
    for (const file of chosen) {
      try {
        kept.push(await this.keep(file));
      } catch (error) {
        logError("FileManager", "a chosen file can't be kept", error);
        leftOut.push(`${file.name}: ${text("uploadIncomplete")}`);
      }
    }
    if (leftOut.length) showToast(leftOut.join("\n"), { type: "error" });
    return kept;
  }
}

async function remove(path: string): Promise<void> {
  try {
    await files.remove(path);
  } catch (error) {
    logWarning("FileManager", "a file stays until the next start", error);
  }
}
