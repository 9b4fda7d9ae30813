import { logInfo } from "../../foundation/log/logger";
import { buildClientHeaders } from "../../foundation/requests/clientHeaders";
import { refusesSession } from "../../foundation/requests/refusesSession";
import { services } from "../../foundation/services";
import { onAbort } from "../../platform/onAbort";
import { speechRate } from "../recording/JudgedSound";
import type { LanguagePair } from "./languages";

/** How long the service may be silent after the last sound, in ms. */
const longestSilence = 120_000;

/**
 * Uploads speech while it's being recorded, and gets the spoken translation. Browsers can't stream a request, so the
 * sound goes to the host over a websocket, and the request's headers stand in the address.
 */
export class SoundUpload {
  readonly #socket: WebSocket;
  readonly #sessionMark = services.accountSession.sessionMark;
  readonly #voice = Promise.withResolvers<Blob>();
  /** What was recorded before the websocket was open. */
  #early: (Int16Array<ArrayBuffer> | "end")[] | undefined = [];
  #answer: { readonly status: number; readonly type?: string } | undefined;
  #pieces: Blob[] = [];
  #patience: ReturnType<typeof setTimeout> | undefined;

  /** When the signal fires, the upload ends, and the service translates nothing. */
  constructor(taskUid: string, { source, target }: LanguagePair, signal: AbortSignal) {
    logInfo("VoiceTranslator", `push stream to: ${taskUid}`);
    const query = new URLSearchParams({
      ...buildClientHeaders(),
      language: source.code,
      target_language: target.code,
      encoding: "LINEAR16",
      sample_rate_hertz: String(speechRate),
      task_uid: taskUid,
      token: this.#sessionMark ?? "",
    });
    const address = `${location.origin.replace("http", "ws")}/api/audio_translate/create_stream_task?${query}`;
    const socket = new WebSocket(address);
    this.#socket = socket;
    socket.onopen = () => {
      for (const sound of this.#early ?? []) socket.send(sound);
      this.#early = undefined;
    };
    socket.onmessage = ({ data }: MessageEvent<string | Blob>) => {
      if (this.#patience) this.#waitForMore();
      if (typeof data === "string") this.#answer = JSON.parse(data);
      else this.#pieces.push(data);
    };
    socket.onclose = ({ code }) => {
      clearTimeout(this.#patience);
      this.#finish(code === 1000).then(this.#voice.resolve, this.#voice.reject);
    };
    onAbort(signal, () => {
      if (socket.readyState === WebSocket.CONNECTING)
        socket.onopen = () => socket.close(); // closing it earlier is an error
      else socket.close();
    });
    this.#voice.promise.catch(() => {}); // nobody waits for it when there is no microphone
  }

  /** The spoken translation, empty if there was nothing to translate. Fails if the service refuses or breaks off. */
  get voice(): Promise<Blob> {
    return this.#voice.promise;
  }

  send(sound: Int16Array<ArrayBuffer>): void {
    this.#pass(sound);
  }

  /** The recording is complete. */
  end(): void {
    this.#pass("end");
    this.#waitForMore();
  }

  #pass(sound: Int16Array<ArrayBuffer> | "end"): void {
    if (this.#early) this.#early.push(sound);
    else if (this.#socket.readyState === WebSocket.OPEN) this.#socket.send(sound);
  }

  #waitForMore(): void {
    clearTimeout(this.#patience);
    this.#patience = setTimeout(() => {
      this.#voice.reject(new Error("The service is silent."));
      this.#socket.close();
    }, longestSilence);
  }

  async #finish(isWhole: boolean): Promise<Blob> {
    const { status, type = "" } = this.#answer ?? {};
    const body = new Blob(this.#pieces, { type });
    if (!isWhole || status !== 200) throw new Error(`The sound got no answer, but status ${status}.`);
    if (!type.startsWith("application/json")) return body;
    const reply = await body.text();
    const code: unknown = JSON.parse(reply)?.code;
    const { accountSession } = services;
    if (typeof code === "number" && refusesSession(code) && accountSession.sessionMark === this.#sessionMark) {
      await accountSession.forceLogout(code);
    }
    throw new Error(`The service refuses the sound: ${reply}`);
  }
}
