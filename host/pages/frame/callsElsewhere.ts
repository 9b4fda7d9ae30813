import { here, realAddress } from "./addresses";
import { facts } from "./facts";

/*
 * Calls to other sites go straight to the host. The page's worker would have to read them first: it takes its time, and
 * uploads tell no progress. Only where a policy says whom the page may call, the browser must see the real address. The
 * service's pages ask others by themselves.
 */
const policy = "meta[http-equiv='content-security-policy' i]";
const isBound = () => !!facts.domains || facts.isBound || !!document.head?.querySelector(policy);

function hostAddressOf(address: string | URL, credentials = "same-origin"): string | undefined {
  if (!URL.canParse(`${address}`, document.baseURI)) return undefined;
  const url = realAddress(address);
  url.hash = "";
  if (url.origin === facts.origin || !/^https?:$/.test(url.protocol) || isBound()) return undefined;
  return `${here}/_host/ask/cors/${credentials}/empty?${encodeURIComponent(url.href)}`;
}

const { fetch } = window;
window.fetch = (input, init) => {
  const isPlain = (typeof input === "string" || input instanceof URL) && (init?.mode ?? "cors") === "cors";
  const viaHost = isPlain && hostAddressOf(input, init?.credentials);
  return viaHost ? fetch(viaHost, { ...init, mode: "same-origin", credentials: "same-origin" }) : fetch(input, init);
};

const { open, send } = XMLHttpRequest.prototype;
const elsewhere = new WeakSet<XMLHttpRequest>();

XMLHttpRequest.prototype.open = function (
  method: string,
  address: string | URL,
  isAsync: unknown = true,
  ...login: unknown[]
) {
  const viaHost = hostAddressOf(address);
  if (viaHost) elsewhere.add(this);
  else elsewhere.delete(this);
  open.apply(this, [method, viaHost ?? address, isAsync, ...login] as Parameters<typeof open>);
};
XMLHttpRequest.prototype.send = function (body) {
  if (elsewhere.has(this) && this.withCredentials) this.setRequestHeader("x-host-credentials", "include");
  send.call(this, body);
};
