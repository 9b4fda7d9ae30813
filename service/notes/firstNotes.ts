/*
 * Supplies the notes that a person starts with, as bare content. The uid, the owner, the dates and
 * the sharing are added by notesOf when it stores them.
 */
import { wordsPictureAddress } from "../images/drawnPictures";
import type { Note } from "./notes";

/** One of each kind. */
export function firstNotes(appOrigin: string): Pick<Note, "title" | "words" | "description">[] {
  // What is given as more lands in the description beside the type, not in the note itself.
  const note = (type: string, title: string, words: string, more = {}) => ({
    title,
    words,
    description: { type, ...more },
  });
  // The order shows in the list: notesOf dates each note 7 hours before the one above it, so the
  // first is 7 hours old and the ninth 63.
  return [
    note("common", "Things to pack", "Rain jacket, charger,\nthe good book, and an apple for the way."),
    note("chat", "What a promise does", "A promise stands for a value that isn't there yet.", {
      meta: { chat_data: { chat_items: [] } },
    }),
    note("readingSummary", "Why towns by the sea are quiet in autumn", "Three reasons, the last of them is the wind.", {
      banner_img_url: wordsPictureAddress(appOrigin, "a house by the sea, autumn"),
      meta: { original_url: "https://example.org/towns" },
    }),
    note("quickAction", "The letter, shorter", "Dear neighbours, the lift rests on Friday.", {
      meta: { quick_action_name: "Rewrite" },
    }),
    note("pdfReading", "House rules", "Quiet after ten. Bicycles live in the cellar."),
    note("videoSummary", "Bread without kneading", "Time does the work that hands would do."),
    note("mark", "A sentence to keep", "What you do every day matters more than what you do once in a while."),
    note("searchEnhance", "Night trains in Europe", "Vienna, Brussels and Stockholm are the ones to begin with."),
    note("translate", "Guten Morgen", "Good morning"),
  ];
}
