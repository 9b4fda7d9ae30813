/** The ids that the device gives to what the service will know by them. */
export function newId(kind: "item" | "task"): string {
  return `${kind}:${crypto.randomUUID()}`;
}
