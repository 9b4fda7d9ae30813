import { logError, logInfo, logWarning } from "../../foundation/log/logger";
import { anyJson, isObject, keyed, list, mapOf, record, text, withDefault } from "../../foundation/record";
import { loadArea, services } from "../../foundation/services";
import type { PageCall } from "./frameMessages";
import { isServicePage } from "./isServicePage";
import type { PageMethods, PageView } from "./neighbours";

/** What a bridge answers with, and how it asks. Each of the two has a form of its own. */
interface Bridge {
  readonly tag: string;
  readonly untrusted: unknown;
  answer(request: string, methods: PageMethods, view: PageView): Promise<unknown>;
}

const H5Call = record("H5Call", { apiName: keyed("apiName", text), data: withDefault(mapOf(anyJson), {}) });
const BridgeCall = record("BridgeCall", { method: text, args: withDefault(list(anyJson), []) });

const bridges: Readonly<Record<PageCall["type"], Bridge>> = {
  JSBridge: {
    tag: "webview",
    untrusted: null,
    async answer(request, methods, view) {
      try {
        const { apiName, data } = H5Call.read(JSON.parse(request));
        logInfo("webview", `JSBridge receive: ${apiName}`); // what comes with it may be a secret
        return Object.hasOwn(methods, apiName) ? ((await methods[apiName]!(data, view)) ?? null) : null;
      } catch (error) {
        logError("webview", "jsbridge exception", error);
        return null;
      }
    },
  },
  TessorJSBridge: {
    tag: "TessorJSBridge",
    untrusted: failure(-1, "untrusted origin"),
    async answer(request, methods, view) {
      const { method, args } = BridgeCall.read(JSON.parse(request));
      if (!Object.hasOwn(methods, method)) return failure(-1, "method not found");
      const data = readParameter(args[0]);
      if (!data) return failure(-2, "method parameter invalid");
      return JSON.stringify({ code: 0, data: (await methods[method]!(data, view)) ?? null, msg: null });
    },
  },
};

function failure(code: number, msg: string): string {
  return JSON.stringify({ code, data: "", msg });
}

/** An object, or the JSON text of one. */
function readParameter(given: unknown = {}): Readonly<Record<string, unknown>> | undefined {
  try {
    const data = typeof given === "string" ? JSON.parse(given) : given;
    return isObject(data) ? data : undefined;
  } catch (error) {
    logError("TessorJSBridge", "handleWebCallNative: ", error);
    return undefined;
  }
}

/**
 * Answers what a page asks of the app, if it is one of the service's. `own` are the methods of the app's page around it.
 * Undefined makes the page's call fail.
 */
export async function answerPageCall(call: PageCall, site: string, own: PageMethods, view: PageView): Promise<unknown> {
  const { tag, untrusted, answer } = bridges[call.type];
  if (!isServicePage(new URL(site))) {
    logWarning(tag, `Blocked message from untrusted origin: ${new URL(site).hostname}`);
    return untrusted;
  }
  try {
    await loadArea("pageMethods");
    return await answer(call.request, { ...services.pageMethods[call.type], ...own }, view);
  } catch (error) {
    logError(tag, "a page's call failed", error);
    return undefined;
  }
}
