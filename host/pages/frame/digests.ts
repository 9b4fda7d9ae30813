import { digestIn, withDigest, withoutDigest } from "../scripts/digests";

/*
 * The host checks the digests of scripts, which it finds behind their addresses. The page sees both as it has given them.
 */
const { getAttribute, setAttribute } = Element.prototype;
/** For elements that may have no address yet. */
const given = new WeakMap<Element, string>();

const isForScript = (it: Element) =>
  !(it instanceof HTMLLinkElement) || it.as === "script" || it.rel === "modulepreload";

function hideDigests({ prototype }: { readonly prototype: Element }, place: "src" | "href"): void {
  const { get: addressOf, set: setAddress } = Object.getOwnPropertyDescriptor(prototype, place)!;
  const isPlace = (name: string) => `${name}`.toLowerCase() === place;
  const isDigest = (name: string) => /^integrity$/i.test(name);
  const told = (it: Element) => getAttribute.call(it, place) ?? "";

  const properties: PropertyDescriptorMap & ThisType<Element> = {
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
    integrity: {
      get() {
        return this.getAttribute("integrity") ?? "";
      },
      set(value: string) {
        this.setAttribute("integrity", value);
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
  for (const each of Object.values(properties)) each.configurable = true;
  Object.defineProperties(prototype, properties);
}

hideDigests(HTMLScriptElement, "src");
hideDigests(HTMLLinkElement, "href");
