import { FileUpLoadTask, type FileUploadOptions } from "../data/uploads/FileUpLoadTask";
import { logError, logInfo, logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { text } from "../l10n/texts";
import { hideLoading, showLoading } from "../ui/overlay/showLoading";
import { showToast } from "../ui/overlay/showToast";
import { pages } from "../ui/pages/pages";
import { keepIncomingFile, removeOldFiles } from "./incomingFiles";
import { pickFiles } from "./pickFiles";

/** How long the user waits for the picked files without a word, in ms. */
const patience = 500;

/** Gets files into the app and to the service. A local file is a path for `files.read`. */
export class FileManager {
  readonly #cleaned = removeOldFiles();

  /** Files of these extensions (["pdf"]), or of any kind. Call it right in the tap. */
  pickFile({ extensions = [] as readonly string[], multiple = false } = {}): Promise<readonly string[]> {
    logInfo("FileManager", "pickFile");
    return this.#pick(pickFiles({ accept: extensions.map((extension) => `.${extension}`).join(), multiple }));
  }

  /** One photo, or several. Call it right in the tap. */
  pickPhoto({ multiple = false } = {}): Promise<readonly string[]> {
    logInfo("image", "start pickPhoto");
    return this.#pick(pickFiles({ accept: "image/*", multiple }));
  }

  /** Answers nothing when the user takes none, or forbids the camera. */
  async takePictureWithDeviceCamera(): Promise<string | undefined> {
    if (await services.permissionHelper.checkPermissions(["camera"])) return pages.push("/camera", { asked: true });
    logWarning("FileManager", "takePictureWithDeviceCamera: Permission denied");
    return undefined;
  }

  /** Sends a local file on its way to the service. */
  uploadLocalFile(path: string, options?: FileUploadOptions): FileUpLoadTask {
    const task = new FileUpLoadTask(path, options);
    void task.start();
    return task;
  }

  /** Makes a file of the browser's one of the app's own. Fails when there is no room for it. */
  async keep(file: File): Promise<string> {
    await this.#cleaned;
    return keepIncomingFile(file);
  }

  async #pick(picking: Promise<readonly File[]>): Promise<readonly string[]> {
    const picked = await picking;
    const timer = setTimeout(showLoading, patience);
    const paths: string[] = [];
    try {
      for (const file of picked) paths.push(await this.keep(file));
    } catch (error) {
      logError("FileManager", "a picked file can't be read", error);
      showToast(text("uploadIncomplete"), { type: "error" });
    }
    clearTimeout(timer);
    hideLoading();
    return paths;
  }
}
