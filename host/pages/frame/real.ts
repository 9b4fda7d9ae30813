import { here, ownAddress, pathOf, realAddress, told } from "./addresses";
import { facts } from "./facts";
import { changed, changedAddress, runCode } from "./madeCode";
import { ownOrigin, realOrigin } from "./names";
import { around, isMain } from "./tell";

/*
 * What the page's scripts get in place of `location`, `top` and the like, so that they find themselves where they would
 * be in a tab of their own. The host has changed the scripts to ask here.
 */
const placeParts = ["href", "origin", "protocol", "host", "hostname", "port", "pathname", "search", "hash"] as const;
const site = new URL(facts.origin);

const place = Object.create(Location.prototype, {
  ancestorOrigins: { get: () => [] },
  assign: { value: (address: string) => location.assign(ownAddress(address)) },
  replace: { value: (address: string) => location.replace(ownAddress(address)) },
  reload: { value: () => location.reload() },
  toString: { value: () => place.href },
}) as Location;

for (const part of placeParts) {
  const isOwn = part === "pathname" || part === "search" || part === "hash";
  Object.defineProperty(place, part, {
    enumerable: true,
    get: () => (isOwn ? location[part] : part === "href" ? facts.origin + pathOf(location) : site[part]),
    set(value: string) {
      const next = realAddress(part === "href" ? changedAddress(value) : location.href);
      if (part !== "href" && part !== "origin") next[part] = value;
      location.href = ownAddress(next);
    },
  });
}

let highest: Window = window;
// A page that frames one of its own site shows it no parent but itself.
while (highest.parent !== top && highest.parent !== highest) highest = highest.parent;

const page = {
  get location(): Location {
    return place;
  },
  set location(address) {
    place.href = String(address);
  },
  get top(): Window {
    return highest;
  },
  set top(_) {}, // as browsers have it
  eval: runCode,
};

/** As `postMessage`, with real origins. */
function send(
  to: Window,
  message: unknown,
  target: string | WindowPostMessageOptions = "/",
  transfer?: Transferable[],
) {
  const { targetOrigin = "/", ...options } =
    typeof target === "string" ? { targetOrigin: target, ...(transfer && { transfer }) } : target;
  const isOrigin = URL.canParse(targetOrigin);
  to.postMessage(message, {
    ...options,
    targetOrigin: isOrigin ? ownOrigin(new URL(targetOrigin).origin) : targetOrigin,
  });
}

function isWindow(it: unknown): it is Window {
  try {
    return it === window || (typeof it === "object" && it !== null && (it as Window).window === it);
  } catch {
    return false;
  }
}

const native = { postMessage: window.postMessage.bind(window) } as Window;
const _$real = Object.assign(Object.create(page), {
  /** Stands before `.location` and `.top` of anything. */
  of(it: unknown) {
    if (it === location) return place;
    if (it === window || it === document) return page;
    return it === around || it === highest ? { location: (it as Window).location, top: highest } : it;
  },
  /** Stands within `with` around what has such a name: it may be the object's own. */
  found(it: unknown) {
    if (it === location) return place;
    return it === top ? highest : it;
  },
  /** Stands around what is taken apart by names. */
  all(it: unknown) {
    const real = this.of(it) as object;
    if (real === it) return it;
    return new Proxy(it as object, { get: (all, name) => Reflect.get(Object.hasOwn(real, name) ? real : all, name) });
  },
  /** Stands before `.postMessage` of anything. */
  to(it: unknown) {
    if (!isWindow(it)) return it;
    return { postMessage: send.bind(undefined, it === window ? native : it) };
  },
  /** Stands around what `eval` runs. */
  code: (it: unknown) => (typeof it === "string" ? changed(it) : it),
  /** Stands around a module's name: by two addresses it would run twice. */
  own: (it: unknown) => (`${it}`.startsWith(`${facts.origin}/`) ? here + `${it}`.slice(facts.origin.length) : it),
  /** Stands around `import.meta.url`. */
  told,
});
// Templates look for each name in an object of theirs, but not for those that begin with "_".
Object.defineProperty(window, "_$real", { value: _$real });

// Browsers let a page replace the following ones.
if (isMain) Object.defineProperty(window, "parent", { configurable: true, value: window, writable: true });
Object.defineProperty(window, "origin", { configurable: true, value: place.origin, writable: true });
Object.defineProperty(window, "postMessage", {
  configurable: true,
  value: send.bind(undefined, native),
  writable: true,
});

const { get: originOf } = Object.getOwnPropertyDescriptor(MessageEvent.prototype, "origin")!;
Object.defineProperty(MessageEvent.prototype, "origin", {
  configurable: true,
  enumerable: true,
  get() {
    return realOrigin(originOf!.call(this));
  },
});
