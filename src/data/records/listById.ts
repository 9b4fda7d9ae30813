import { type Codec, isObject, lenientList, RecordError } from "../../foundation/record";

/**
 * A list whose records have an id under this JSON key. One that can't be read costs only itself, and the log names it by
 * its id, never by its text.
 */
export function listById<T>(key: string, item: Codec<T>): Codec<readonly T[]> {
  function read(json: unknown): T {
    try {
      return item.read(json);
    } catch (error) {
      const id = isObject(json) ? json[key] : undefined;
      throw new RecordError(`${key} ${id}: ${(error as Error).message}`);
    }
  }
  return lenientList({ ...item, read });
}

/** How many records such a list has, also those that can't be read: `keyed("items", sentCount)` stands beside it. */
export const sentCount: Codec<number> = {
  read: (json) => (Array.isArray(json) ? json.length : 0),
  write: () => undefined,
};
