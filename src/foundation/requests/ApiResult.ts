/**
 * What every call to the service returns. A call succeeded when its code is 0 and its data is present.
 * Code -1 means no usable reply; any other code is an HTTP status or the code that the service answered.
 */
export interface ApiResult<T> {
  readonly data?: T;
  readonly error?: unknown;
  readonly code: number;
  readonly msg: string;
}
