import { logError, logInfo } from "../../foundation/log/logger";
import { anyJson, keyed, mapOf, record, text, withDefault } from "../../foundation/record";
import { services } from "../../foundation/services";

const tag = "webview";

/** What a page's call is answered with, if it asks for an answer. */
interface H5Reply {
  readonly code: 0 | -1;
  readonly msg: string | null;
  readonly data: unknown;
}

const failure = (msg: string): H5Reply => ({ code: -1, msg, data: null });

type Handler = (data: Readonly<Record<string, unknown>>) => Promise<H5Reply | null>;

const handlers: Readonly<Record<string, Handler>> = {
  async saveSessionId({ sessionId }) {
    if (typeof sessionId !== "string" || !sessionId) return failure("empty sessionId");
    await services.pageSignIn.signInWithSession(sessionId);
    return null;
  },
};

const PageCall = record("PageCall", {
  apiName: keyed("apiName", text),
  data: withDefault(mapOf(anyJson), {}),
});

async function answerCall(request: unknown): Promise<H5Reply | null> {
  try {
    const { apiName, data } = PageCall.read(JSON.parse(text.read(request)));
    logInfo(tag, `JSBridge receive: ${apiName}`); // what comes with it may be a secret
    return Object.hasOwn(handlers, apiName) ? await handlers[apiName]!(data) : null;
  } catch (error) {
    logError(tag, "jsbridge exception", error);
    return null;
  }
}

export type PageState = "loading" | "finished" | "failed";

interface PageListener {
  /** The page stands, or the host couldn't get it. */
  readonly onState: (state: PageState) => void;
  /** Whether the page may call the app. */
  readonly isTrusted: boolean;
}

/**
 * Hears what a page of the service says from its frame, and answers its calls. Only the page itself is heard: neither a
 * frame within it nor what the frame shows after it has left the origin.
 */
export function listenToPage(frame: HTMLIFrameElement, origin: string, { onState, isTrusted }: PageListener) {
  const listening = new AbortController();
  addEventListener(
    "message",
    async ({ source, origin: sender, data }) => {
      if (!source || source !== frame.contentWindow || sender !== origin || data?.bridge !== "JSBridge") return;
      if (data.state) onState(data.state);
      else if (isTrusted) {
        const reply = await answerCall(data.request);
        frame.contentWindow?.postMessage({ bridge: "JSBridge", call: data.call, reply }, origin);
      }
    },
    listening,
  );
  return () => listening.abort();
}
