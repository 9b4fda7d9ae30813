import { currentAccount } from "../../foundation/account";
import { joined } from "../../foundation/joined";
import { loggedBody } from "../../foundation/log/loggedBody";
import { logInfo, logWarning } from "../../foundation/log/logger";
import { compressForUpload } from "../../foundation/pictures/imageCompression";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import type { ApiResult } from "../../foundation/requests/ApiResult";
import { connectionTurns } from "../../foundation/requests/connectionTurns";
import { isCancelled, isLost, RequestError } from "../../foundation/requests/RequestError";
import type { TurnQueue } from "../../foundation/requests/TurnQueue";
import { UploadModule, uploadFile } from "../../foundation/requests/uploadFile";
import { withoutQuery } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { networkErrorText, text } from "../../l10n/texts";
import { isOnline } from "../../platform/connectivity";
import { files } from "../../platform/files";
import { ValueStream } from "../../platform/ValueStream";
import type { FileInfo, FileMetaInfo } from "../records/FileInfo";
import { type FileRecord, IndexState } from "../records/FileRecord";
import { extensionOf, fileTypeOf, isImageExtension } from "../records/fileType";
import { createFile } from "../requests/createFile";
import { getFile } from "../requests/getFile";
import { untilNextQuestion } from "../requests/untilNextQuestion";
import { fileInfoFromRecord } from "./fileInfoFromRecord";
import { sizeFault } from "./sizeFault";

export interface FileUploadState {
  readonly status: "uploading" | "success" | "failed" | "cancelled";
  /** What is known of the file so far. Its address is the path until it lies at the service. */
  readonly file: FileInfo;
  /** From 0 to 1. The first half is the way to the service, the second its reading. */
  readonly progress: number;
  /** Why it failed, in the user's language. */
  readonly error?: string;
  /** It would fail again. */
  readonly isHopeless?: boolean;
}

export interface FileUploadOptions {
  readonly fileMetaInfo?: FileMetaInfo;
  /** What kind of file it is for the service: its extension, unless the caller knows better. */
  readonly fileType?: string;
  /** Those that it takes turns with. */
  readonly turns?: TurnQueue;
}

/** How often the service is asked how far it is, in ms. */
const pollInterval = 1000;

/** Its message is one for the user. */
class UploadFailure extends Error {
  readonly isHopeless: boolean;

  constructor(message: string, isHopeless = false) {
    super(message);
    this.isHopeless = isHopeless;
  }
}

/** A file that lies at the service. */
interface SentFile {
  readonly fileUid: string;
  readonly fileUrl: string;
}

/**
 * One file on its way to the service, which reads it. Begins with `start`, and ends as a `FileInfo` that a message can
 * carry. It belongs to the account that is signed in when it is made.
 */
export class FileUpLoadTask {
  readonly path: string;
  readonly state: ValueStream<FileUploadState>;
  readonly #options: Omit<FileUploadOptions, "turns">;
  readonly #turns: TurnQueue | undefined;
  readonly #ending = new AbortController();
  readonly #signal = AbortSignal.any([this.#ending.signal, currentAccount.value.lifetime]);
  /** A further try goes on from there. */
  #sent?: SentFile | undefined;
  /** How often it has begun anew after a failure. */
  retries = 0;

  /** The path is one for `files.read`. */
  constructor(path: string, { turns, ...options }: FileUploadOptions = {}, state?: FileUploadState) {
    const fileName = path.slice(path.lastIndexOf("/") + 1);
    const fileExt = extensionOf(fileName);
    this.path = path;
    this.#turns = turns;
    this.#options = { fileType: fileTypeOf({ fileType: fileExt }) || fileExt, ...options };
    this.state = new ValueStream(
      state ?? { status: "uploading", file: { fileName, fileExt, fileUrl: path, ...this.#options }, progress: 0 },
    );
  }

  /** For a file that the service has already. */
  static uploaded(file: FileInfo): FileUpLoadTask {
    return new FileUpLoadTask(file.fileUrl ?? "", {}, { status: "success", file, progress: 1 });
  }

  /** Begins, or begins anew after a failure. Returns whether the service has read the file. */
  readonly start = joined(() => this.#run());

  /** Fires when nobody wants the file any more, also after it has gone up. */
  get ended(): AbortSignal {
    return this.#ending.signal;
  }

  /** Ends the transfer for good. */
  cancel(): void {
    this.#ending.abort(new RequestError("cancelled", "The upload was cancelled."));
    if (this.state.value.status === "uploading") this.#show({ status: "cancelled" });
  }

  async #run(): Promise<boolean> {
    const { status } = this.state.value;
    if (status === "success" || this.#signal.aborted) return status === "success";
    if (status === "failed") this.retries++;
    this.#show({ status: "uploading", progress: this.#sent ? 0.5 : 0, error: undefined, isHopeless: undefined });
    try {
      const file = await this.#upload();
      this.#signal.throwIfAborted();
      logInfo("FileUpLoadTask", `_onFileCreated ${file.fileUid}`);
      this.#show({ status: "success", file, progress: 1 });
      return true;
    } catch (error) {
      if (this.#signal.aborted || isCancelled(error)) {
        this.#show({ status: "cancelled" });
      } else {
        logWarning("FileUpLoadTask", `_onUploadFail error: filePath = ${loggedBody(this.path)}`, error);
        this.#show({
          status: "failed",
          error: textOf(error),
          isHopeless: error instanceof UploadFailure && error.isHopeless,
        });
      }
      return false;
    }
  }

  async #upload(): Promise<FileInfo> {
    const { fileMetaInfo } = this.#options;
    this.#sent ??= await this.#send();
    const { fileUid, fileUrl } = this.#sent;
    const file = fileInfoFromRecord(await this.#waitUntilRead(fileUid));
    return { ...file, fileMetaInfo: fileMetaInfo ?? file.fileMetaInfo, fileUrl };
  }

  async #send(): Promise<SentFile> {
    const { path } = this;
    const { fileMetaInfo, fileType = "" } = this.#options;
    const stored = await files.read(path);
    if (!stored) throw new Error("file not exist");
    const fault = sizeFault(stored);
    if (fault) throw new UploadFailure(fault, true);
    const extension = extensionOf(stored.name);
    const isPicture = isImageExtension(extension);
    const sent = isPicture ? await compressForUpload(stored) : stored;
    const { default: mime } = await import("mime");
    const body = sent.slice(0, sent.size, mime.getType(stored.name) ?? "text/plain");

    logInfo("FileUpLoadTask", `startUploadFile: ${fileType}, size: ${body.size}`);
    const { cdnUrl, objectUrl } = await uploadFile(body, {
      filename: `${crypto.randomUUID()}${extension && `.${extension.replace(/^jpg$/i, "jpeg")}`}`,
      module: UploadModule.chatBot,
      location: "files",
      signal: this.#signal,
      turns: this.#turns,
      onProgress: (share) => this.#show({ progress: Math.min(share, 1) / 2 }),
    });
    // From here on the picture shows without a download. After a temporary chat nothing would take it away again.
    if (isPicture && !services.temporaryChat.isOn) await keepPicture(cdnUrl, body);

    const { fileUid } = await this.#ask(() =>
      createFile({
        embedding: false,
        fileMetaInfo,
        fileName: stored.name,
        fileSize: body.size,
        fileType,
        objectUrl,
        parse: true,
      }),
    );
    return { fileUid, fileUrl: cdnUrl || objectUrl };
  }

  /** The service reads on while nobody asks, so a lost request ends nothing. */
  async #waitUntilRead(fileUid: string): Promise<FileRecord> {
    for (;;) {
      const record = await this.#ask(() => getFile({ fileUid })).catch((error) => {
        if (!isLost(error)) throw error;
      });
      if (record) {
        const { indexState, indexProgress = 0, errorMessage } = record;
        if (indexState === IndexState.read || indexState === IndexState.readToo) return record;
        if (indexState === IndexState.failed) {
          this.#sent = undefined;
          throw new UploadFailure(errorMessage || text("unableToParse"));
        }
        this.#show({ progress: 0.5 + Math.min(Math.max(indexProgress / 100, 0), 1) / 2 });
      }
      await untilNextQuestion(pollInterval, this.#signal);
    }
  }

  async #ask<T>(call: () => Promise<ApiResult<T>>): Promise<T> {
    const result = await connectionTurns.fileReading.run(call, this.#signal);
    if (result.error !== undefined) throw result.error;
    return result.data as T;
  }

  #show(changes: Partial<FileUploadState>): void {
    const { value } = this.state;
    if (value.status !== "cancelled") this.state.set({ ...value, ...changes });
  }
}

async function keepPicture(address: string, picture: Blob): Promise<void> {
  try {
    await services.imageCache.putFile(withoutQuery(address), picture);
  } catch (error) {
    logInfo("FileUpLoadTask", `the device keeps no copy of the picture: ${error}`);
  }
}

function textOf(error: unknown): string {
  if (error instanceof UploadFailure) return error.message;
  if (error instanceof ApiCodeException) return error.msg;
  const isNetworkFault = error instanceof RequestError && error.kind !== "badResponse";
  return isNetworkFault || !isOnline() ? networkErrorText() : text("uploadFailed");
}
