import { isObject } from "../record";

type TextMap = Readonly<Record<string, unknown>>;

/**
 * A copy of the object or `Map` that a value is, or that its JSON text holds, with texts as keys all the way down.
 * Anything else gives an empty one.
 */
export function toStringKeyedMap(value: unknown): TextMap {
  if (typeof value !== "string") return isObject(value) ? copyOf(value) : {};
  try {
    const decoded: unknown = JSON.parse(value);
    return isObject(decoded) ? decoded : {};
  } catch {
    return {};
  }
}

function copyOf(map: object): TextMap {
  const entries = map instanceof Map ? [...map] : Object.entries(map);
  return Object.fromEntries(entries.map(([key, value]) => [String(key ?? ""), copyWithin(value)]));
}

function copyWithin(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copyWithin);
  return isObject(value) ? copyOf(value) : value;
}
