import { firstTouch } from "../../platform/firstTouch";
import { onAbort } from "../../platform/onAbort";
import { currentAccount } from "../account";
import { logInfo } from "../log/logger";
import { optional, record, text } from "../record";
import { ApiCodeException } from "./ApiClient";
import { connectionTurns } from "./connectionTurns";
import { HandledRequestError } from "./HandledRequestError";
import { RequestError } from "./RequestError";
import { serviceCall } from "./serviceCall";
import type { TurnQueue } from "./TurnQueue";
import { webAddress } from "./webAddresses";

/** The features that files belong to. */
export const UploadModule = {
  apps: "apps",
  artistBot: "artist_bot",
  chatBot: "chat_bot",
  chatPdf: "chat_pdf",
  cognitive: "cognitive",
  imageTools: "image_tools",
  memoNote: "memo_note",
  pdfAi: "pdf_ai",
  pdfConvert: "pdf_convert",
  publicImg: "public_img",
  screenshotQa: "screenshot_qa",
  userAvatar: "user_avatar",
  userFeedback: "user_feedback",
} as const;
export type UploadModule = (typeof UploadModule)[keyof typeof UploadModule];

export type UploadLocation = "chat_bot_avatar" | "chat_bot_dataset_file" | "files" | "landing_page";

const preSignByModule = serviceCall("POST", "/file_object/pre_sign_by_module", {
  fields: { filename: text, location: optional(text), module: text },
  reply: record("PreSignInfo", { cdnUrl: optional(text), objectUrl: optional(text), preSignUrl: optional(text) }),
});

/** Where an uploaded file lies: for calls to the service, and to show it. Empty when the service names none. */
export interface UploadedFileUrls {
  readonly objectUrl: string;
  readonly cdnUrl: string;
}

export interface UploadOptions {
  /** Under which the service keeps the file. */
  readonly filename: string;
  readonly module: UploadModule;
  readonly location?: UploadLocation;
  /** Ends the transfer. It ends with the account in any case. */
  readonly signal?: AbortSignal;
  /** Hears which share of the file has left. */
  readonly onProgress?: (share: number) => void;
  /** Those that it takes turns with, such as the files of one question. */
  readonly turns?: TurnQueue;
  /** How long the transfer may stand still, in ms. */
  readonly longestSilence?: number;
}

/**
 * Hands a file to the service's storage. Its type tells the storage what it is. Fails with the reason. Nothing goes up
 * before the user has touched the app: any website can share files into it.
 */
export async function uploadFile(
  file: Blob,
  {
    filename,
    module,
    location,
    signal,
    onProgress = () => {},
    turns = connectionTurns.otherUploads,
    longestSilence = 120_000,
  }: UploadOptions,
): Promise<UploadedFileUrls> {
  const ended = AbortSignal.any([currentAccount.value.lifetime, signal ?? []].flat());
  await firstTouch(ended);
  // An address doesn't last, so the file gets it when it can go.
  const send = async () => {
    const { data: target, error } = await preSignByModule({ filename, module, location });
    if (!target) throw error instanceof ApiCodeException ? new HandledRequestError(error.code, error.msg) : error;
    const { preSignUrl = "", cdnUrl = "", objectUrl = "" } = target;
    if (!webAddress(preSignUrl)) throw new Error("The service names no address for the upload.");
    await putFile(file, preSignUrl, ended, onProgress, longestSilence);
    return { cdnUrl, objectUrl };
  };
  const urls = await turns.run(() => connectionTurns.uploads.run(send, ended), ended);
  logInfo("uploadFile", `uploaded ${filename}, ${file.size} bytes`);
  return urls;
}

/** By way of the app's host, which knows where files may go. Only this kind of request tells of its progress. */
function putFile(
  file: Blob,
  address: string,
  signal: AbortSignal,
  onProgress: (share: number) => void,
  longestSilence: number,
): Promise<void> {
  const request = new XMLHttpRequest();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => request.abort();
  let stopListening = () => {};
  return new Promise<void>((resolve, reject) => {
    const fail = (...reason: ConstructorParameters<typeof RequestError>) => reject(new RequestError(...reason));
    const waitOn = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        fail("timeout", `the upload stood still for ${longestSilence / 1000} s`);
        stop();
      }, longestSilence);
    };
    request.upload.onprogress = ({ loaded, total }) => {
      waitOn();
      onProgress(loaded / total);
    };
    request.onload = () => {
      const { status } = request;
      if (status === 200) resolve();
      else fail("badResponse", `the upload was answered with ${status}`, { status });
    };
    request.onerror = () => fail("connection", "the connection broke off");
    request.onabort = () => fail("cancelled", "The upload was cancelled.");
    request.open("PUT", `/upload?url=${encodeURIComponent(address)}`);
    request.setRequestHeader("content-type", file.type || "application/octet-stream");
    request.send(file);
    stopListening = onAbort(signal, stop);
    waitOn();
  }).finally(() => {
    clearTimeout(timer);
    stopListening();
  });
}
