import { webAddress } from "../../foundation/requests/webAddresses";
import type { LeaveMessage, PageMessage, UnprovenMessage } from "./frameMessages";

const path = "string";
const address = "string";

/** No server takes a longer one, and the app keeps and draws them. In characters. */
const longestAddress = 32_000;

/** What each message must have. Any page can send anything. */
const fields: Readonly<Record<PageMessage["type"], Readonly<Record<string, "string" | "number" | "boolean">>>> = {
  begun: { path },
  read: { title: "string" },
  title: { title: "string" },
  loaded: {},
  width: { width: "number" },
  failed: { path, reason: "string" },
  anew: {},
  pushed: { path },
  replaced: { path },
  go: { by: "number" },
  leaving: {},
  unsent: {},
  window: { address },
  outside: { address },
  share: { title: "string", text: "string" },
  scroll: { y: "number", canScroll: "boolean", pageY: "number" },
  touch: { phase: "string", x: "number", y: "number", time: "number" },
  selection: { text: "string" },
  here: {},
  untranslated: {},
  result: { call: "number" },
  JSBridge: { call: "number", request: "string" },
  TessorJSBridge: { call: "number", request: "string" },
};

/** Undefined for what the bridge in a page never says. */
export function readPageMessage(data: unknown): PageMessage | undefined {
  const message = data as PageMessage | null | undefined;
  const type = message?.type;
  if (typeof type !== "string" || !Object.hasOwn(fields, type)) return undefined;
  const values = message as unknown as Readonly<Record<string, unknown>>;
  if (Object.entries(fields[type]).some(([name, kind]) => typeof values[name] !== kind)) return undefined;
  // Behind a site's name, ".example/" would lead to another one.
  if ("path" in values && !String(values.path).startsWith("/")) return undefined;
  if ([values.path, values.address].some((it) => String(it).length > longestAddress)) return undefined;
  return message!;
}

/** Only for addresses of the web: no page opens one that the app draws itself. */
export function isLeaveMessage(data: unknown): data is LeaveMessage {
  const message = data as LeaveMessage | null | undefined;
  if (message?.type !== "leave" || typeof message.address !== "string") return false;
  return message.address.length <= longestAddress && webAddress(message.address) !== undefined;
}

export const isUnprovenMessage = (data: unknown): data is UnprovenMessage =>
  (data as UnprovenMessage | null | undefined)?.type === "unproven";
