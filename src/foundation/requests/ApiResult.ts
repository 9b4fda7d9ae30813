/** The service answered with code 0. */
export interface ApiSuccess<T> {
  readonly data: T;
  readonly error?: undefined;
  readonly code: number;
  readonly msg: string;
}

/** Code -1 means no usable reply; any other code is an HTTP status or the code that the service answered. */
export interface ApiFailure {
  readonly data?: undefined;
  readonly error: unknown;
  readonly code: number;
  readonly msg: string;
}

/** What every call to the service returns. */
export type ApiResult<T> = ApiSuccess<T> | ApiFailure;
