import { isObject } from "../record";

/** The object that a value is or that its JSON text holds. Anything else gives an empty one. */
export function toStringKeyedMap(value: unknown): Readonly<Record<string, unknown>> {
  if (isObject(value)) return value;
  if (typeof value !== "string") return {};
  try {
    const decoded: unknown = JSON.parse(value);
    return isObject(decoded) ? decoded : {};
  } catch {
    return {};
  }
}
