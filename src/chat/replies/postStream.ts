import { refusesSession } from "../../foundation/requests/refusesSession";
import type { ChatStream } from "../../foundation/requests/StreamingApiClient";
import { services } from "../../foundation/services";
import { ChatStreamItem } from "./ChatStreamItem";

/** Asks the service for a streamed text. A refused session signs the account out, unless another has come since. */
export function postStream(path: string, request: object): ChatStream<ChatStreamItem> {
  const { accountSession, streamingApiClient } = services;
  const { sessionMark } = accountSession;
  const stream = streamingApiClient.streamRequest(path, request, ChatStreamItem.read);
  return {
    cancel: stream.cancel,
    async *[Symbol.asyncIterator]() {
      for await (const event of stream) {
        const code = event.item?.error?.code;
        const isCurrent = accountSession.sessionMark === sessionMark;
        if (refusesSession(code) && isCurrent) void accountSession.forceLogout(code);
        yield event;
      }
    },
  };
}
