/** A question can't be sent. The message says why, in the user's language. Whoever asked shows it, in one place. */
export class NotSentError extends Error {
  override readonly name = "NotSentError";
}
