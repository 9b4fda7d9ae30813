/** A question can't be sent. The message says why, in the user's language. Only the chat that asked shows it. */
export class NotSentError extends Error {
  override readonly name = "NotSentError";
}
