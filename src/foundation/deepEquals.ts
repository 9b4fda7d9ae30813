/**
 * Equality by content for records, lists, maps, sets and dates; any other object equals only itself. An empty field
 * counts as an absent one, so a record read from the service equals one built without its optional fields.
 */
export function deepEquals(left: unknown, right: unknown): boolean {
  if (left === right || Object.is(left, right)) return true;
  if (typeof left !== "object" || typeof right !== "object" || left === null || right === null) return false;
  const prototype = Object.getPrototypeOf(left);
  if (prototype !== Object.getPrototypeOf(right)) return false;
  if (Array.isArray(left)) {
    const other = right as unknown[];
    return left.length === other.length && left.every((item, index) => deepEquals(item, other[index]));
  }
  if (left instanceof Date) return left.getTime() === (right as Date).getTime();
  if (left instanceof Map) {
    const other = right as Map<unknown, unknown>;
    return (
      left.size === other.size && [...left].every(([key, item]) => other.has(key) && deepEquals(item, other.get(key)))
    );
  }
  if (left instanceof Set) {
    const other = right as Set<unknown>;
    return left.size === other.size && [...left].every((item) => other.has(item));
  }
  if (prototype !== Object.prototype && prototype !== null) return false; // its state may be hidden
  const a = left as Record<string, unknown>;
  const b = right as Record<string, unknown>;
  for (const key in a) if (!deepEquals(a[key], b[key])) return false;
  for (const key in b) if (b[key] !== undefined && a[key] === undefined) return false;
  return true;
}
