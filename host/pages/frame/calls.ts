import type { AppMessage, PageCall } from "../../../src/ui/web/frameMessages";
import { here, realAddress } from "./addresses";
import { facts } from "./facts";
import { pop } from "./history";
import { expectMove } from "./place";
import { silence } from "./sounds";
import { around, tell } from "./tell";

/*
 * The page's two ways to call the app, and the app's way to call the page. Whether the app answers is its own decision.
 */
interface BridgeReply {
  readonly code: number;
  readonly data: unknown;
  readonly msg: string | null;
}

declare global {
  interface Window {
    JSBridge: { call(apiName: string, data?: object): Promise<unknown> };
    tessorJSBridge: {
      call(method: string, parameters?: object): Promise<BridgeReply>;
      /** The app's calls arrive here. Both ways it's JSON. */
      _nativeCallWeb(data: string): string | Promise<string>;
    };
    tessorAppEnv?: Readonly<Record<string, unknown>>;
  }
}

const waiting = new Map<number, (reply: unknown) => void>();
let calls = 0;

function callApp(type: PageCall["type"], request: object): Promise<unknown> {
  calls += 1;
  tell({ type, call: calls, request: JSON.stringify(request) });
  return new Promise((resolve) => waiting.set(calls, resolve));
}

window.JSBridge = { call: (apiName, data) => callApp("JSBridge", { apiName, data }) };

window.tessorJSBridge = {
  async call(method, parameters) {
    const reply = await callApp("TessorJSBridge", { method, args: parameters ? [parameters] : [] });
    if (typeof reply !== "string") throw new Error(`The app failed to run ${method}`);
    return JSON.parse(reply) as BridgeReply;
  },

  async _nativeCallWeb(data) {
    const { method, args } = JSON.parse(data) as { method: string; args: unknown[] };
    const answer = (reply: BridgeReply) => JSON.stringify(reply);
    // A file of the host's for each method, which most pages never need.
    const tool = await import(`${here}/_host/tools/${encodeURIComponent(method)}.js`);
    if (!tool[method]) return answer({ code: -1, data: "", msg: "method not found" });
    return answer({ code: 0, data: (await tool[method]({ realAddress, tell }, ...args)) ?? null, msg: null });
  },
};

if (facts.appEnv) window.tessorAppEnv = facts.appEnv;

async function answerApp({ call, data }: Extract<AppMessage, { type: "call" }>): Promise<void> {
  try {
    tell({ type: "result", call, value: await window.tessorJSBridge._nativeCallWeb(data) });
  } catch (error) {
    tell({ type: "result", call, error: error instanceof Error ? error.message : String(error) });
  }
}

addEventListener("message", (event: MessageEvent<AppMessage>) => {
  if (event.source !== around || event.origin !== facts.app) return;
  event.stopImmediatePropagation();
  const message = event.data;
  if (message.type === "pop") pop(message);
  else if (message.type === "stop") window.stop();
  else if (message.type === "moves") expectMove(message.by);
  else if (message.type === "silence") silence();
  else if (message.type === "here") tell({ type: "here" });
  else if (message.type === "call") void answerApp(message);
  else if (message.type === "reply") {
    waiting.get(message.call)?.(message.reply);
    waiting.delete(message.call);
  }
});
