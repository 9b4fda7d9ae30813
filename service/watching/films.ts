/**
 * Describes the videos of the test site, and holds them by id. The site's pages take title, text
 * and length from here, and make captions from the lines by their position alone, so that
 * inserting a line moves those after it. A film without lines gets no caption track. One that
 * refuses captions still needs lines, as otherwise its page wouldn't name a track to be refused.
 */
export interface Film {
  readonly title: string;
  readonly about: string;
  readonly seconds: number;
  /** What is said, five seconds each. */
  readonly lines?: readonly string[];
  /** The site names captions and then keeps them. */
  readonly refusesCaptions?: true;
}

/**
 * Fifteen lines of five seconds fill exactly the 75 seconds that the film has below. Keep both in
 * step when adding or removing a line. Grouped by five, as watching.ts does it, they make three
 * highlights.
 */
const bread = [
  "Welcome back to the little kitchen.",
  "Today we bake a bread that needs no kneading.",
  "You take 400 grams of flour, a spoon of salt and very little yeast.",
  "Add 300 grams of cold water and stir until it is wet.",
  "That is all the work there is for today.",
  "Now comes the patience: cover the bowl and leave it for 14 hours.",
  "Long rest does what kneading would do.",
  "The next morning the dough is full of bubbles.",
  "Fold it twice on a floured table and let it rise for an hour.",
  "Meanwhile heat the oven with an iron pot in it to 240 degrees.",
  "Drop the dough into the hot pot and close the lid.",
  "The lid keeps the steam, and steam makes the crust.",
  "After 30 minutes take the lid off and bake for 15 more.",
  "Let it cool before you cut it, even if that is the hardest part.",
  "Thank you for watching, and see you next week.",
];

/** The videos of the site, by their ids. */
export const films: Readonly<Record<string, Film>> = {
  "bread-14hrs": { title: "Bread without kneading", about: "All you need is time.", seconds: 75, lines: bread },
  "quiet-river": { title: "A quiet river", about: "Nobody speaks in this one.", seconds: 600 },
  "kept-words1": {
    title: "How bees find home",
    about: "Its captions aren't for everybody.",
    seconds: 320,
    lines: ["Nobody gets to read this."],
    refusesCaptions: true,
  },
  "long-night1": { title: "The whole night in the harbour", about: "Two hours and a second.", seconds: 7201 },
};
