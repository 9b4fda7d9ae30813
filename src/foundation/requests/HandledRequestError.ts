/** A failed request that the user has already been told of. It becomes no error report. */
export class HandledRequestError extends Error {
  override readonly name = "HandledRequestError";
}
