import { onAbort } from "../../platform/onAbort";
import { currentAccount } from "../account";
import { loggedBody } from "../log/loggedBody";
import { logError, logInfo, logTrace, logWarning } from "../log/logger";
import { describeFields } from "../log/maskSecrets";
import { integer, isObject } from "../record";
import { ApiCodeException } from "./ApiClient";
import { buildClientHeaders } from "./clientHeaders";
import { connectionTurns } from "./connectionTurns";
import { apiBaseUrl } from "./hosts";
import { isMultiplexed } from "./isMultiplexed";
import { isCancelled, RequestError } from "./RequestError";
import { ServiceRequest } from "./ServiceRequest";
import { watchHost } from "./watchHost";

export type StreamEvent<T> =
  { readonly item: T; readonly error?: undefined } | { readonly item?: undefined; readonly error: unknown };

/**
 * A reply that arrives line by line, for one reader. A line that can't be read is an error event and the stream goes
 * on. It always ends: after the last line, after the error of a failed request, and silently when it is cancelled.
 */
export interface ChatStream<T> extends AsyncIterable<StreamEvent<T>> {
  cancel(): void;
}

interface StreamOptions {
  readonly headers?: Readonly<Record<string, string>>;
  /** In ms, where the service has to be quicker than usual. */
  readonly longestSilence?: number;
}

export class StreamingApiClient {
  readonly #baseUrl: string;
  readonly #longestSilence: number;
  #requestCount = 0;

  constructor(baseUrl = "/api", longestSilence = 600_000) {
    this.#baseUrl = baseUrl;
    this.#longestSilence = longestSilence;
  }

  /**
   * Sends the request at once, with a body of JSON or the bytes of a file. `convert` makes an item from the JSON of one
   * line.
   */
  streamRequest<T>(
    path: string,
    body: object | Blob,
    convert: (json: unknown) => T,
    options: StreamOptions = {},
  ): ChatStream<T> {
    const id = ++this.#requestCount;
    const request = this.#request(options);
    const response = this.#open(id, request, path, body, options);
    response.catch(() => request.end()); // the reader hears of the failure
    const events = readEvents(request, response, convert);
    return {
      [Symbol.asyncIterator]: () => events,
      cancel() {
        if (request.ended.aborted) return;
        logWarning("network", `network request-${id} canceled`);
        request.end();
      },
    };
  }

  /** Asks for a file and returns it whole. Fails with the reason, and when the signal fires. */
  async requestFile(path: string, body: object, signal: AbortSignal, options: StreamOptions = {}): Promise<Blob> {
    const request = this.#request(options);
    const stopListening = onAbort(signal, () => request.end());
    try {
      const response = await this.#open(++this.#requestCount, request, path, body, options);
      const pieces: BlobPart[] = [];
      for await (const piece of request.readBytes(response)) pieces.push(piece);
      return new Blob(pieces, { type: response.headers.get("content-type") ?? "" });
    } finally {
      stopListening();
      request.end();
    }
  }

  /** What was asked for an account ends with it. */
  #request({ longestSilence = this.#longestSilence }: StreamOptions): ServiceRequest {
    const request = new ServiceRequest(longestSilence);
    currentAccount.value.lifetime.addEventListener("abort", () => request.end(), { signal: request.ended });
    return request;
  }

  async #open(
    id: number,
    request: ServiceRequest,
    path: string,
    body: object | Blob,
    { headers }: StreamOptions,
  ): Promise<Response> {
    const address = `${apiBaseUrl()}${path}`;
    logInfo("network", `REQ[${id}| POST] => ${address}, DATA: ${loggedBody(describeFields(body))}`);
    if (!isMultiplexed()) await connectionTurns.streams.enter(request.ended);
    const isFile = body instanceof Blob;
    // Behind a file that goes up, and over HTTP/1.1 behind other requests, a question to the host could take too long.
    const stopWatching = isMultiplexed() && !isFile ? watchHost(() => request.end(hostIsLost())) : undefined;
    const response = await request
      .send(`${this.#baseUrl}${path}`, {
        method: "POST",
        headers: { ...buildClientHeaders(), "content-type": "application/json", ...headers },
        body: isFile ? body : JSON.stringify(body),
      })
      .finally(stopWatching);
    logInfo("network", `RESP[${id}| ${response.status}] <= ${address}`);
    if (response.status !== 200) throw new Error(`request error: ${response.status}`);
    if (response.headers.get("content-type")?.includes("application/json")) {
      const text = await request.readAll(response);
      const reply: unknown = JSON.parse(text);
      let refusal: ApiCodeException | undefined;
      if (isObject(reply)) {
        refusal = new ApiCodeException(integer.read(reply.code), String(reply.msg));
        await request.checkSession(refusal.code);
      }
      throw new Error(`response content-type is application/json, ${text}`, { cause: refusal });
    }
    return response;
  }
}

const hostIsLost = () => new RequestError("connection", "The host can't be reached.");

async function* readEvents<T>(
  request: ServiceRequest,
  response: Promise<Response>,
  convert: (json: unknown) => T,
): AsyncGenerator<StreamEvent<T>> {
  let failure: unknown;
  try {
    for await (const line of splitLines(request.read(await response))) {
      if (request.ended.aborted) return;
      yield readLine(request, line, convert);
    }
    return;
  } catch (error) {
    failure = error;
  } finally {
    request.end();
  }
  if (isCancelled(failure)) return;
  // A page that is being left never gets beyond this.
  await new Promise((resolve) => setTimeout(resolve, 100));
  logError("network", `network error ${failure}`, failure);
  yield { error: failure };
}

/** What event streams have beside their data, such as the comments that keep a connection alive. */
const besideData = /^(:|event:|id:|retry:|$)/;

/** The lines that carry data, without line ends. */
async function* splitLines(pieces: AsyncIterable<string>): AsyncGenerator<string> {
  let rest = "";
  for await (const piece of pieces) {
    const lines = (rest + piece).split(/[\r\n]/);
    rest = lines.pop() ?? "";
    for (const line of lines) if (!besideData.test(line)) yield line;
  }
  if (!besideData.test(rest)) yield rest;
}

function readLine<T>(request: ServiceRequest, line: string, convert: (json: unknown) => T): StreamEvent<T> {
  logTrace("network", line);
  try {
    const json: unknown = JSON.parse(line.startsWith("data:") ? line.slice("data:".length) : line);
    const code = isObject(json) && isObject(json.error) && json.error.code;
    if (typeof code === "number") void request.checkSession(code);
    return { item: convert(json) };
  } catch (error) {
    return { error };
  }
}
