/** The forms of one letter for a search: Turkish names are also written with an English "I". */
export const formsOfI = "iIİı";

/** A text without upper case, for searches. Every letter keeps its place in the composed (normalized) text. */
export function foldCase(text: string): string {
  return text.normalize().replace(/[İı]/g, "i").toLowerCase();
}
