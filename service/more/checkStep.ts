import { constants, createHash, privateDecrypt } from "node:crypto";
import { testStepSignature } from "../../host/testStepSignature";
import { isFields } from "../fields";
import { refuse } from "../images/readWish";

/** How long a signature counts, in ms. */
const longest = 5 * 60_000;

/** Refuses a step that the app's host hasn't signed, or has signed long ago. */
export function checkSignature(taskUid: string, timestamp: number, signature: string): void {
  const { secret, privateKey } = testStepSignature;
  const digest = createHash("sha256").update(`${taskUid}${timestamp}${secret}`).digest();
  const padding = constants.RSA_PKCS1_OAEP_PADDING;
  let signed: Buffer | undefined;
  try {
    signed = privateDecrypt({ key: privateKey, padding, oaepHash: "sha256" }, Buffer.from(signature, "base64"));
  } catch {} // nothing that was made with the key
  if (!signed?.equals(digest)) refuse("The signature is wrong");
  if (Math.abs(Date.now() - timestamp) > longest) refuse("The signature is too old");
}

/** The questions of a conversation, which has an answer to each but the last one. */
export function questionsOf(messages: readonly Readonly<Record<string, unknown>>[]): string[] {
  messages.forEach((message, index) => {
    const role = index % 2 ? "assistant" : "user";
    if (message.role !== role || typeof message.content !== "string")
      refuse(`Message ${index} is no text by "${role}"`);
    if (role === "assistant" && !isFields(message.tool_calls_info)) refuse(`Message ${index} lacks its tool calls`);
  });
  if (messages.length % 2 === 0) refuse("The last message must be the user's");
  return messages.filter((_, index) => index % 2 === 0).map(({ content }) => String(content));
}
