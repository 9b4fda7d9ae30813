import { logInfo } from "../log/logger";
import { services } from "../services";
import { RequestError } from "./RequestError";
import { refusesSession } from "./refusesSession";

/**
 * One request to the service, by way of the app's host. It speaks for the session that was current when it was made:
 * its reply neither replaces nor ends another one. Everything that goes wrong is a `RequestError`.
 */
export class ServiceRequest {
  readonly #controller = new AbortController();
  readonly #longestSilence: number;
  #sessionMark = services.accountSession.sessionMark;

  /** The silence, in ms, bounds the wait for the reply's headers and for each piece of its body. */
  constructor(longestSilence: number) {
    this.#longestSilence = longestSilence;
  }

  /** Fires when the request was cancelled, timed out or is done with. */
  get ended(): AbortSignal {
    return this.#controller.signal;
  }

  /** Cancels what still runs, unless there is another reason. The service sees the connection close. */
  end(reason = new RequestError("cancelled", "The request was cancelled.")): void {
    this.#controller.abort(reason);
  }

  async send(url: string, init: RequestInit & { headers: Record<string, string> }): Promise<Response> {
    const headers = this.#sessionMark ? { ...init.headers, "x-session": this.#sessionMark } : init.headers;
    const response = await this.#withoutLongSilence(
      fetch(url, { ...init, headers, cache: "no-store", signal: this.ended }),
    );
    if (!response.ok) {
      void response.body?.cancel(); // frees the connection
      const hostError = response.headers.get("x-host-error");
      if (hostError) throw new RequestError("connection", `The service can't be reached: ${hostError}`);
      throw new RequestError("badResponse", `unexpected status ${response.status}`, { status: response.status });
    }
    this.#takeSession(response.headers.get("x-session"));
    return response;
  }

  /** The body in pieces, as they arrive. */
  async *readBytes(response: Response): AsyncGenerator<Uint8Array<ArrayBuffer>> {
    const reader = response.body?.getReader();
    if (!reader) return;
    for (;;) {
      const { done, value } = await this.#withoutLongSilence(reader.read());
      if (done) return;
      yield value;
    }
  }

  /** The body's text in pieces, as they arrive. */
  async *read(response: Response): AsyncGenerator<string> {
    const decoder = new TextDecoder();
    for await (const piece of this.readBytes(response)) yield decoder.decode(piece, { stream: true });
  }

  async readAll(response: Response): Promise<string> {
    let text = "";
    for await (const piece of this.read(response)) text += piece;
    return text;
  }

  /** Takes the code that the service answered. One that refuses the session signs the account out. */
  async checkSession(code: number): Promise<void> {
    const { accountSession } = services;
    const isCurrent = accountSession.sessionMark === this.#sessionMark;
    if (refusesSession(code) && isCurrent) await accountSession.forceLogout(code);
  }

  #takeSession(newMark: string | null): void {
    const { accountSession } = services;
    if (!newMark || accountSession.sessionMark !== this.#sessionMark) return;
    logInfo("network", "save cookie: session_id");
    this.#sessionMark = newMark;
    accountSession.saveSessionMark(newMark);
  }

  async #withoutLongSilence<T>(step: Promise<T>): Promise<T> {
    const timer = setTimeout(() => {
      this.#controller.abort(new RequestError("timeout", `no answer within ${this.#longestSilence / 1000} s`));
    }, this.#longestSilence);
    try {
      return await step;
    } catch (error) {
      if (this.ended.aborted) throw this.ended.reason;
      throw new RequestError("connection", error instanceof Error ? error.message : String(error), { cause: error });
    } finally {
      clearTimeout(timer);
    }
  }
}
