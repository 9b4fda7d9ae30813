import { readFileSync } from "node:fs";
import type { Colour } from "./Picture";

export type Hour = "dawn" | "day" | "sunset" | "night";
export type Weather = "cloudy" | "rain" | "snow" | "fog";
export type Season = "spring" | "summer" | "autumn" | "winter";
export type Place = "lake" | "space" | "sea" | "desert" | "city" | "forest" | "meadow";
/** Where a motif belongs: "peek" looks over the near hill, "leap" jumps out of the water. */
export type Stand = "walk" | "ground" | "table" | "water" | "leap" | "sky" | "peek";

export interface Motif {
  readonly name: string;
  readonly stand: Stand;
  /** A share of the picture's shorter side. */
  readonly size: number;
  readonly count: number;
  readonly colour?: Colour | undefined;
}

/** What can be painted of a wish. What it doesn't say is left to chance. */
export interface Scenery {
  readonly motifs: readonly Motif[];
  readonly time?: Hour;
  readonly weather?: Weather;
  readonly season?: Season;
  readonly place?: Place;
  /** How many times somebody has asked for more: everything gets larger. */
  readonly strength?: number;
  /** A colour that belongs to no motif. */
  readonly tint?: Colour | undefined;
}

interface Concept {
  readonly kind: "motif" | "number" | "colour" | keyof Omit<Scenery, "motifs" | "tint">;
  readonly name: string;
  readonly stand: Stand;
  readonly size: number;
  readonly pattern: RegExp;
}

interface Found extends Concept {
  readonly start: number;
  readonly end: number;
}

/** Accents, umlauts and Arabic signs go, so that "Château" and "chateau" are one word. */
function plain(text: string): string {
  const letters = text.toLowerCase().replaceAll("ß", "ss").replaceAll("œ", "oe");
  return letters.normalize("NFD").replace(/\p{M}/gu, "");
}

const concepts: readonly Concept[] = plain(readFileSync(new URL("words.txt", import.meta.url), "utf8"))
  .split("\n")
  .filter((line) => /^\w/.test(line))
  .map((line) => {
    const [head = "", ...columns] = line.split(" | ");
    const [english, spanish, german, french, signs, arabic] = columns.map(
      (words) => `(?:${words.trim().replaceAll(" ", "|")})`,
    );
    const [kind, name = "", stand, size] = head.split(" ");
    // With the endings of plurals, and what Arabic writes in front. Chinese and Japanese have no gaps between words.
    const latin = `\\b(?:(?:${english}|${spanish})(?:e?s)?|${german}(?:e|n|en|er|s)?|${french}[sx]?)\\b`;
    const inArabic = `(?<!\\p{L})(?:[وفبلك]?ال|[وبل])?${arabic}(?!\\p{L})`;
    const pattern = new RegExp(`${latin}|${signs}|${inArabic}`, "gu");
    return { kind, name, stand, size: Number(size), pattern } as Concept;
  });

/** In the order of the text. Of words that overlap, the longest counts: 猫头鹰 is an owl, not a cat. */
function findConcepts(text: string): Found[] {
  const all = concepts.flatMap((concept) =>
    Array.from(
      text.matchAll(concept.pattern),
      ({ 0: word, index }): Found => ({
        ...concept,
        start: index,
        end: index + word.length,
      }),
    ),
  );
  all.sort((one, other) => other.end - other.start - (one.end - one.start));
  const kept = all.filter(
    (one, index) => !all.slice(0, index).some(({ start, end }) => start < one.end && one.start < end),
  );
  return kept.sort((one, other) => one.start - other.start);
}

const colourOf = (found: Found | undefined) => found && (found.name.split(",").map(Number) as unknown as Colour);

/** Finds what can be painted, in seven languages. It knows words, not sentences: "no cat" has a cat in it. */
export function readWords(words: string): Scenery {
  const found = findConcepts(plain(words.slice(0, 2000)));
  const taken = new Set<Found>();
  /** A colour or number belongs to the motif beside it: "three red boats", "un coche rojo". */
  const takeBeside = (index: number, kind: Concept["kind"]) => {
    const near = [found[index - 1], found[index - 2], found[index + 1]];
    const beside = near.find(
      (each) => each?.kind === kind && !taken.has(each) && Math.abs(each.start - found[index]!.start) < 16,
    );
    if (beside) taken.add(beside);
    return beside;
  };
  const motifs = found.flatMap((one, index): Motif[] => {
    const isFirst = found.findIndex(({ kind, name }) => kind === "motif" && name === one.name) === index;
    if (one.kind !== "motif" || !isFirst) return [];
    const { name, stand, size } = one;
    const count = Number(takeBeside(index, "number")?.name ?? 1);
    return [{ name, stand, size, count, colour: colourOf(takeBeside(index, "colour")) }];
  });
  const first = (kind: Concept["kind"]) => found.find((one) => one.kind === kind)?.name as never;
  return {
    motifs,
    time: first("time"),
    weather: first("weather"),
    season: first("season"),
    place: first("place"),
    tint: colourOf(found.find((one) => one.kind === "colour" && !taken.has(one))),
  };
}
