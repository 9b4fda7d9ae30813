import { ApiCodeException } from "./ApiClient";

/** The service has refused something, and whoever asked for it tells the user. It becomes no error report. */
export class HandledRequestError extends ApiCodeException {
  override readonly name = "HandledRequestError";
}
