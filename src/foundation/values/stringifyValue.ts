/** Any value as a text to show or to copy. What holds others becomes JSON, and nothing an empty text. */
export function stringifyValue(value: unknown): string {
  if (value === undefined || value === null || value === "null") return "";
  return typeof value === "object" ? JSON.stringify(value instanceof Set ? [...value] : value) : String(value);
}
