import { lifeCycle } from "../../platform/lifeCycle";
import { currentAccount } from "../account";
import { loggedBodies } from "../log/loggedBody";
import { logError, logInfo, logWarning } from "../log/logger";
import { describeFields, maskSecrets } from "../log/maskSecrets";
import { integer, isObject, keepDigits, text as plainText } from "../record";
import type { ApiFailure, ApiResult } from "./ApiResult";
import { buildClientHeaders } from "./clientHeaders";
import { connectionTurns } from "./connectionTurns";
import { apiBaseUrl } from "./hosts";
import { isMultiplexed } from "./isMultiplexed";
import { RequestError } from "./RequestError";
import { ServiceRequest } from "./ServiceRequest";

export type BriskClientMethodType = "GET" | "POST" | "PUT" | "DELETE" | "PATCH";

/** The service answered with a code other than 0. */
export class ApiCodeException extends Error {
  override readonly name: string = "ApiCodeException";
  readonly code: number;
  readonly msg: string;

  constructor(code: number, msg: string) {
    super(`code: ${code}, msg: ${msg}`);
    this.code = code;
    this.msg = msg;
  }
}

interface RequestOptions<T> {
  /** Makes the call's own record from the whole reply: `code`, `msg`, `data` and what else stands beside them. */
  convert(reply: Record<string, unknown>): T;
  /** The query of a GET, the JSON body of every other method. */
  parameters?: object;
  /** Whole numbers that JavaScript's can't hold reach `convert` as their digits. */
  hasLongIds?: boolean | undefined;
  /** How long the service may stay silent, in ms. */
  timeout?: number | undefined;
  /** Nobody waits for it, so it leaves room for what the user asks for. */
  inBackground?: boolean | undefined;
}

/**
 * Calls the service's JSON API. Every failure comes back as a value; nothing is tried again. What was asked for an
 * account that has been left since counts as cancelled, so that no answer reaches the next one.
 */
export class ApiClient {
  readonly #baseUrl: string;
  #requestCount = 0;

  constructor(baseUrl = "/api") {
    this.#baseUrl = baseUrl;
  }

  async executeRequest<T>(
    method: BriskClientMethodType,
    path: string,
    options: RequestOptions<T>,
  ): Promise<ApiResult<T>> {
    const account = currentAccount.value;
    const result = await this.#request(method, path, options);
    return account.hasEnded ? cancelled : result;
  }

  async #request<T>(
    method: BriskClientMethodType,
    path: string,
    { convert, parameters, hasLongIds = false, timeout = 20_000, inBackground = false }: RequestOptions<T>,
  ): Promise<ApiResult<T>> {
    const id = ++this.#requestCount;
    const request = new ServiceRequest(timeout);
    const loggedBody = loggedBodies();
    let code = -1;
    let msg = "None";
    try {
      const fields = parameters ?? {};
      const query = method === "GET" ? queryOf(fields) : "";
      const body = method === "GET" ? undefined : JSON.stringify(parameters ?? null);
      const address = `${apiBaseUrl()}${path}`;
      const queryText = describeFields(method === "GET" ? fields : {});
      logLine(
        `REQ[${id}| ${method}] => ${address}${queryText}${body === undefined ? "" : ` DATA: ${loggedBody(body)}`}`,
      );

      const { status, text } = await exchange(request, `${this.#baseUrl}${path}${query}`, {
        method,
        headers: { ...buildClientHeaders(), "content-type": "application/json" },
        body,
        inBackground,
      });
      const reply = parseJson(text, hasLongIds);
      const valid = isObject(reply);
      logLine(`RESP[${id}| ${status}] <= ${address}${valid ? " DATA: " : "Not Valid DATA: "}${loggedBody(text)}`);
      if (!valid) throw new Error("Response is not a JSON");

      code = integer.read(reply.code);
      msg = plainText.read(reply.msg);
      if (code === 0) return { data: convert(reply), code, msg };
      await request.checkSession(code);
      throw new ApiCodeException(code, msg);
    } catch (error) {
      const log = error instanceof ApiCodeException ? logWarning : logError;
      log("network", `network request exception: REQ[${path}, ${id}]`, error);
      if (error instanceof RequestError) return { error, code: error.status ?? -1, msg: error.message };
      return { error, code, msg };
    }
  }
}

const cancelled: ApiFailure = {
  error: new RequestError("cancelled", "The account has been left."),
  code: -1,
  msg: "cancelled",
};

interface ApiRequestInit {
  readonly method: string;
  readonly headers: Record<string, string>;
  readonly body: string | undefined;
  readonly inBackground: boolean;
}

/** Sends the request when it is its turn, and reads the whole reply. */
async function exchange(
  request: ServiceRequest,
  url: string,
  { inBackground, ...init }: ApiRequestInit,
): Promise<{ status: number; text: string }> {
  const pageIsHidden = lifeCycle.state.value !== "resumed";
  // What a hidden page still sends must outlive it. Browsers allow that for small bodies only.
  const keepalive = pageIsHidden && (init.body?.length ?? 0) < 10_000;
  try {
    if (!pageIsHidden && !isMultiplexed()) {
      if (inBackground) await connectionTurns.callsInBackground.enter(request.ended);
      await connectionTurns.calls.enter(request.ended);
    }
    // What a page only reports as it is left mustn't hold one of the connections that the next page needs.
    if (inBackground && lifeCycle.state.value === "detached") init.headers["x-last-word"] = "1";
    const response = await request.send(url, { ...init, keepalive });
    return { status: response.status, text: await request.readAll(response) };
  } finally {
    request.end();
  }
}

function queryOf(fields: object): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(fields)) if (value !== undefined) query.append(name, String(value));
  return query.size > 0 ? `?${query}` : "";
}

function parseJson(text: string, hasLongIds: boolean): unknown {
  try {
    return JSON.parse(text, hasLongIds ? keepDigits : undefined);
  } catch {
    return undefined;
  }
}

function logLine(line: string): void {
  logInfo("network", maskSecrets(line).slice(0, 2000));
}
