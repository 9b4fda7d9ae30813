/**
 * A piece of music that a film can have, with the built addresses of its sound and cover. The list
 * below is made once, when the module loads, by looking up each name among the bundled files. Its
 * first entry is the track a new project starts with, and the export fetches source.
 */
export interface MusicTrack {
  readonly title: string;
  /** The addresses of the loop and its cover. */
  readonly source: string;
  readonly thumbnail: string;
}

/**
 * Vite fills this in at build time. Being eager, it maps paths straight to address strings, not to
 * functions that load them.
 */
const found = import.meta.glob<string>("../../../../assets/media/more/*.{m4a,jpg}", {
  query: "?url&no-inline",
  import: "default",
  eager: true,
});
const addressOf = (file: string) => found[`../../../../assets/media/more/${file}`]!;

/**
 * One name serves both files: "tears" finds tears.m4a and tears.jpg.
 */
const track = (title: string, name: string): MusicTrack => ({
  title,
  source: addressOf(`${name}.m4a`),
  thumbnail: addressOf(`${name}.jpg`),
});

/** The music for a film, made by `scripts/makeFilmMusic.mjs`. The titles are names, so they aren't translated. */
export const makeItMoreMusicTracks: readonly MusicTrack[] = [
  track("What's in the Biscuit Tin", "whats_in_the_biscuit_tin"),
  track("The Party Troll", "the_party_troll"),
  track("Monkeybiz", "monkeybiz"),
  track("Bookmark in a Book", "bookmark_in_a_book"),
  track("Hopeful Piano", "hopeful_piano"),
  track("Relaxing Light Background", "relaxing_light_background"),
  track("Tears", "tears"),
  track("Fun Comedy", "fun_comedy"),
  track("Life of a Wandering Wizard", "life_of_a_wandering_wizard"),
  track("Pizzicato", "pizzicato"),
  track("Swing", "swing"),
  track("That Funk Show", "that_funk_show"),
  track("Young and Alive", "young_and_alive"),
];
