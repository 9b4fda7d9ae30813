import { here, told } from "./addresses";
import { facts } from "./facts";
import { mask } from "./mask";

/*
 * Addresses that elements and the document tell. Scripts compare them with `location`, say to find links that lead away.
 */
const parts = ["href", "origin", "protocol", "host", "hostname", "port"] as const;
const site = new URL(facts.origin);

for (const { prototype } of [HTMLAnchorElement, HTMLAreaElement]) {
  const { get: hrefOf } = Object.getOwnPropertyDescriptor(prototype, "href")!;
  for (const part of parts) {
    mask(prototype, part, (value, link) => {
      if (part === "href") return told(value);
      return (hrefOf!.call(link) as string).startsWith(`${here}/`) ? site[part] : value;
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

const tellers: readonly (readonly [{ readonly prototype: object }, ...string[]])[] = [
  [Document, "URL", "documentURI"],
  [ErrorEvent, "filename"],
  [HTMLButtonElement, "formAction"],
  [HTMLEmbedElement, "src"],
  [HTMLFormElement, "action"],
  [HTMLIFrameElement, "src"],
  [HTMLImageElement, "src", "currentSrc"],
  [HTMLInputElement, "src", "formAction"],
  [HTMLLinkElement, "href"],
  [HTMLMediaElement, "src", "currentSrc"],
  [HTMLObjectElement, "data"],
  [HTMLScriptElement, "src"],
  [HTMLSourceElement, "src"],
  [HTMLTrackElement, "src"],
  [HTMLVideoElement, "poster"],
  [NavigationDestination, "url"],
  [NavigationHistoryEntry, "url"],
  [Node, "baseURI"],
  [StyleSheet, "href"],
];
for (const [{ prototype }, ...names] of tellers) {
  for (const name of names) mask(prototype, name, (value) => value && told(value));
}

mask(Document.prototype, "referrer", () => facts.referrer);
Object.defineProperty(Document.prototype, "domain", {
  configurable: true,
  enumerable: true,
  get: () => site.hostname,
  set() {}, // it would open the page to its sister sites
});

// Many pages unregister every service worker they find, and the host's is needed.
delete (Navigator.prototype as { serviceWorker?: unknown }).serviceWorker;
