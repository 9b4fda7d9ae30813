/** As much of a text as the service keeps, with its last character whole: some consist of several codes. */
export function firstCharacters(text: string, most: number): string {
  let kept = "";
  for (const { segment } of new Intl.Segmenter().segment(text)) {
    if (kept.length + segment.length > most) break;
    kept += segment;
  }
  return kept;
}
