import { here, ownAddress } from "./addresses";
import { facts, type WorkerFacts } from "./facts";
import { withoutMark } from "./visitMark";

/*
 * Workers get a bridge of their own. The page's worker puts it before their scripts, and this does so for those that
 * were made from a text. They learn of the page by their names.
 */
const bridge = `"${here}/_host/frame/inWorker.js"`;

const texts = new Map<string, Blob>();
const { createObjectURL, revokeObjectURL } = URL;
URL.createObjectURL = (it) => {
  const address = createObjectURL(it);
  if (it instanceof Blob) texts.set(address, it);
  return address;
};
URL.revokeObjectURL = (address) => {
  texts.delete(address);
  revokeObjectURL(address);
};

/** The address of a script with its bridge, or undefined where none can be. */
function bridged(address: string | URL, isModule: boolean): string | undefined {
  // Anything else was made by a policy of the page's own, and browsers take nothing in its place.
  if (typeof address !== "string" && !(address instanceof URL)) return undefined;
  const text = texts.get(`${address}`);
  if (text) {
    const beginning = isModule ? `import ${bridge};` : `importScripts(${bridge});`;
    return createObjectURL(new Blob([beginning, text], { type: "text/javascript" }));
  }
  if (/^(blob|data):/i.test(`${address}`)) return undefined;
  // By its real address a script counts as another site's here, and those may not be run beside the page.
  const own = withoutMark(ownAddress(address));
  return `${own}${own.includes("#") ? "" : "#"}&_host=${isModule ? "module" : "script"}`;
}

for (const kind of ["Worker", "SharedWorker"] as const) {
  const Native = self[kind] as typeof Worker | undefined;
  if (!Native) continue;
  const Own = class extends Native {
    constructor(address: string | URL, given?: WorkerOptions | string) {
      const options = typeof given === "string" ? { name: given } : given;
      const own = bridged(address, options?.type === "module");
      const { origin, domains } = facts;
      const name = JSON.stringify({ origin, domains, name: options?.name ?? "" } satisfies WorkerFacts);
      super(own ?? address, own ? { ...options, name } : options);
      if (own?.startsWith("blob:")) revokeObjectURL(own);
    }
  };
  Object.defineProperty(Own, "name", { value: kind });
  Object.defineProperty(self, kind, { configurable: true, writable: true, value: Own });
}
