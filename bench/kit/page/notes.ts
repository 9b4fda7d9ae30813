/**
 * Makes 1,000 notes whose texts have one, two or three sentences by turns, and the 20 titles from
 * "Note 0" to "Note 19".
 */
export interface Note {
  readonly title: string;
  readonly text: string;
}

const sentence = "The sea was calm while we waited for the boat. ";

export const notes: readonly Note[] = Array.from({ length: 1000 }, (_, index) => ({
  title: `Note ${index}`,
  text: sentence.repeat(1 + (index % 3)),
}));

/** What the sheets hold. */
export const titles = notes.slice(0, 20).map(({ title }) => title);
