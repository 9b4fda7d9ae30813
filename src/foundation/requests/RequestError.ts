export type RequestErrorKind = "badResponse" | "timeout" | "connection" | "cancelled";

/** A request that got no usable reply. `status` is there when the service answered with one outside 200 to 299. */
export class RequestError extends Error {
  override readonly name = "RequestError";
  readonly kind: RequestErrorKind;
  readonly status: number | undefined;

  constructor(kind: RequestErrorKind, message: string, { status, cause }: { status?: number; cause?: unknown } = {}) {
    super(message, { cause });
    this.kind = kind;
    this.status = status;
  }
}

/** Nobody waits for the answer any more, so nobody is told of the failure. */
export function isCancelled(error: unknown): boolean {
  if (error instanceof RequestError) return error.kind === "cancelled";
  return error instanceof DOMException && error.name === "AbortError";
}

/** With these a server on the way answers, while the service can't be reached. */
const gatewayStatuses = [502, 503, 504];

/** The service itself gave no answer, which says nothing of what it did. */
export function isLost(error: unknown): boolean {
  if (!(error instanceof RequestError)) return false;
  return error.kind === "connection" || error.kind === "timeout" || gatewayStatuses.includes(error.status ?? 0);
}
