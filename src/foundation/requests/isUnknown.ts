import { ApiCodeException } from "./ApiClient";
import type { ApiResult } from "./ApiResult";

/**
 * Whether the service has said that it doesn't have what it was asked about, or has it no more. A server on the way that
 * answers with the status 404 says nothing of that.
 */
export const isUnknown = ({ error }: ApiResult<unknown>): boolean =>
  error instanceof ApiCodeException && error.code === 404;
