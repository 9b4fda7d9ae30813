import type { ClientRequest, IncomingMessage, OutgoingHttpHeaders, ServerResponse } from "node:http";
import { constants, type Http2ServerRequest, type Http2ServerResponse } from "node:http2";
import { type Duplex, pipeline, type Readable } from "node:stream";
import { answerOf, NoAnswerInTime } from "./ask";
import { ForbiddenAddress } from "./askOutside";

/**
 * Sends a request on and its answer back, both as they come: nothing is buffered, and a cut at one end cuts the other.
 * An answer that can't be sent back counts as none.
 */
export async function forward(
  request: IncomingMessage,
  response: ServerResponse,
  open: () => ClientRequest | Promise<ClientRequest>,
  sendBack: (answer: IncomingMessage) => void,
  sendFailure: (response: ServerResponse, error: unknown) => void = sendHostError,
): Promise<void> {
  let asked: ClientRequest | undefined;
  let isCut = false;
  try {
    response.on("close", () => {
      isCut = true;
      asked?.destroy();
    });
    asked = await open();
    if (isCut) asked.destroy();
    // Without a length a body would be read as the next request on the same connection.
    if (!asked.hasHeader("content-length") && hasBody(request)) asked.setHeader("transfer-encoding", "chunked");
    request.pipe(asked);
    sendBack(await answerOf(asked));
  } catch (error) {
    request.unpipe(asked).resume();
    // Over HTTP/2 a header that can't be sent would stay, and then no error could be sent, either.
    if (!response.headersSent) for (const name of response.getHeaderNames()) response.removeHeader(name);
    sendFailure(response, error);
  }
}

/**
 * Forwards what a page sends while it is being left. Nobody reads the answer, and waiting for it would take one of the
 * browser's few connections from the next page.
 */
export function forwardLastWord(request: IncomingMessage, response: ServerResponse, asked: ClientRequest): void {
  asked.on("response", (answer) => answer.resume()).on("error", () => {});
  pipeline(request, asked, (error) => (error ? cut(response) : response.writeHead(202).end()));
}

export function sendAnswer(
  response: ServerResponse,
  answer: IncomingMessage,
  headers: OutgoingHttpHeaders,
  body: Readable = answer,
): void {
  answer.on("error", () => cut(response));
  response.writeHead(answer.statusCode!, headers);
  sendHeaders(response);
  body.pipe(response);
}

function sendHeaders(response: ServerResponse): void {
  const { stream } = response as unknown as Partial<Http2ServerResponse>;
  // Over HTTP/1 they would go out in UTF-8, though Node has read them byte by byte.
  if (stream) response.flushHeaders();
  else response.write(Buffer.alloc(0));
}

/** Ends an answer in a way that the browser takes for a failure. */
export function cut(response: ClientRequest | Duplex | ServerResponse): void {
  // Over HTTP/2 a destroyed answer looks like a complete one.
  const { stream } = response as unknown as Partial<Http2ServerResponse>;
  if (stream) stream.close(constants.NGHTTP2_INTERNAL_ERROR);
  else response.destroy();
}

/** Whether nobody waits for an answer any more. */
export function hasLeft(response: ServerResponse): boolean {
  const { stream } = response as unknown as Partial<Http2ServerResponse>;
  return stream ? stream.closed : response.closed;
}

/** The host's own word that a server can't be reached. The app takes it for a failed connection, not for an answer. */
export function sendHostError(response: ServerResponse, error: unknown): void {
  if (response.headersSent) cut(response);
  else if (error instanceof ForbiddenAddress) response.writeHead(403).end();
  else if (error instanceof NoAnswerInTime) response.writeHead(504, { "x-host-error": "timeout" }).end();
  else response.writeHead(502, { "x-host-error": "unreachable" }).end();
}

function hasBody(request: IncomingMessage): boolean {
  const { stream } = request as unknown as Partial<Http2ServerRequest>;
  const { "content-length": length, "transfer-encoding": coding } = request.headers;
  return stream ? !stream.endAfterHeaders : coding !== undefined || Number(length) > 0;
}
