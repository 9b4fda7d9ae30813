/*
 * Sends a request object to a path through the shared streaming client, with `ChatStreamItem.read`
 * to read what arrives.
 */
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import { ChatStreamItem } from "./ChatStreamItem";

/** Asks the service for a streamed text. */
export function postStream(path: string, request: object): ChatStream<ChatStreamItem> {
  return services.streamingApiClient.streamRequest(path, request, ChatStreamItem.read);
}
