/**
 * The `dir` of a text field. The text decides once it has a letter; until then the field begins where the lines of the
 * app do, for which "auto" would take the left.
 */
export function writingDirection(text: string): "auto" | undefined {
  return /\p{Letter}/u.test(text) ? "auto" : undefined;
}
