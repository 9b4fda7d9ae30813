import type { MessageError } from "../../data/records/MessageError";
import { ApiCodeException } from "../../foundation/requests/ApiClient";

/** What the service says when it refuses a request as a whole. */
export function refusalIn(error: unknown): MessageError | undefined {
  const { cause } = error as Error;
  return cause instanceof ApiCodeException ? { code: cause.code, msg: cause.msg } : undefined;
}
