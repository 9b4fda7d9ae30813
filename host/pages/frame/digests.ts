import { digestIn, hideDigest, shownDigest, tellsDigests, withDigest, withoutDigest } from "../scripts/digests";

/*
 * The host checks the digests of scripts, which it finds in their tags or behind their addresses. The page sees both as it
 * has given them.
 */
type Properties = PropertyDescriptorMap & ThisType<Element>;

const { getAttribute, setAttribute } = Element.prototype;
/** For elements that may have no address yet. */
const given = new WeakMap<Element, string>();

const isDigest = (name: string) => /^integrity$/i.test(name);
const isForScript = (it: Element) =>
  !(it instanceof HTMLLinkElement) || it.as === "script" || it.rel === "modulepreload";

const inTag: Properties = {
  getAttribute: {
    value(name: string) {
      const value = getAttribute.call(this, name);
      return value && isDigest(name) ? shownDigest(value) : value;
    },
  },
  setAttribute: {
    value(name: string, value: unknown) {
      const isHidden = isDigest(name) && isForScript(this);
      setAttribute.call(this, name, isHidden ? hideDigest(`${value}`) : (value as string));
    },
  },
};

function inAddress(prototype: Element, place: "src" | "href"): Properties {
  const { get: addressOf, set: setAddress } = Object.getOwnPropertyDescriptor(prototype, place)!;
  const isPlace = (name: string) => `${name}`.toLowerCase() === place;
  const told = (it: Element) => getAttribute.call(it, place) ?? "";

  return {
    getAttribute: {
      value(name: string) {
        const value = getAttribute.call(this, name);
        if (isDigest(name)) return value ?? given.get(this) ?? (digestIn(told(this)) || null);
        return value && isPlace(name) ? withoutDigest(value) : value;
      },
    },
    setAttribute: {
      value(name: string, value: unknown) {
        if (isDigest(name) && isForScript(this)) {
          given.set(this, `${value}`);
          if (told(this)) setAttribute.call(this, place, withDigest(told(this), `${value}`));
        } else if (isPlace(name) && given.has(this)) {
          setAttribute.call(this, place, withDigest(`${value}`, given.get(this)!));
        } else setAttribute.call(this, name, value as string);
      },
    },
    [place]: {
      get() {
        return withoutDigest(addressOf!.call(this));
      },
      set(value: string) {
        if (given.has(this)) this.setAttribute(place, value);
        else setAddress!.call(this, value);
      },
    },
  };
}

for (const [{ prototype }, place] of [
  [HTMLScriptElement, "src"],
  [HTMLLinkElement, "href"],
] as const) {
  const properties: Properties = {
    ...(tellsDigests(navigator.userAgent) ? inTag : inAddress(prototype, place)),
    integrity: {
      get() {
        return this.getAttribute("integrity") ?? "";
      },
      set(value: string) {
        this.setAttribute("integrity", value);
      },
    },
  };
  for (const each of Object.values(properties)) each.configurable = true;
  Object.defineProperties(prototype, properties);
}
