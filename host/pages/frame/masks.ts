import { realAddress } from "./addresses";
import { facts } from "./facts";

/*
 * Addresses that elements and the document tell. Scripts compare them with `location`, say to find links that lead away.
 */
const parts = ["href", "origin", "protocol", "host", "hostname", "port"] as const;

function mask(prototype: object, name: string, change: (value: string, it: unknown) => unknown): void {
  const native = Object.getOwnPropertyDescriptor(prototype, name)!;
  const get = function (this: unknown) {
    return change(native.get!.call(this), this);
  };
  Object.defineProperty(prototype, name, { ...native, get });
}

const whole = (address: string) => (/^https?:/.test(address) ? realAddress(address).href : address);

for (const { prototype } of [HTMLAnchorElement, HTMLAreaElement]) {
  const { get: hrefOf } = Object.getOwnPropertyDescriptor(prototype, "href")!;
  for (const part of parts) {
    mask(prototype, part, (value, link) => {
      const address = hrefOf!.call(link) as string;
      return /^https?:/.test(address) ? realAddress(address)[part] : value;
    });
  }
  Object.defineProperty(prototype, "toString", {
    configurable: true,
    writable: true,
    value(this: HTMLAnchorElement) {
      return this.href;
    },
  });
}
for (const element of [HTMLIFrameElement, HTMLImageElement, HTMLMediaElement, HTMLScriptElement, HTMLSourceElement]) {
  mask(element.prototype, "src", whole);
}
// Many pages go on to where a call was led, say after a login.
const endOf = (answer: unknown) => (answer as Response).headers.get("x-host-end");
mask(Response.prototype, "url", (value, answer) => endOf(answer) ?? whole(value));
mask(Response.prototype, "redirected", (value, answer) => value || endOf(answer) !== null);
mask(XMLHttpRequest.prototype, "responseURL", (value, call) => {
  return (value && (call as XMLHttpRequest).getResponseHeader("x-host-end")) || whole(value);
});
mask(HTMLLinkElement.prototype, "href", whole);
mask(HTMLFormElement.prototype, "action", whole);
mask(Node.prototype, "baseURI", whole);
mask(Document.prototype, "URL", whole);
mask(Document.prototype, "documentURI", whole);
mask(Document.prototype, "referrer", () => facts.referrer);
Object.defineProperty(Document.prototype, "domain", {
  configurable: true,
  enumerable: true,
  get: () => new URL(facts.origin).hostname,
  set() {}, // it would open the page to its sister sites
});
