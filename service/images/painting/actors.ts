import { readFileSync } from "node:fs";
import { circle, fill } from "./fill";
import { type Colour, clamp, mix, type Picture } from "./Picture";
import type { Plan } from "./Plan";
import type { Motif, Stand } from "./readWords";

/** A flat shape: its colour, its opacity, and its outlines, each point as a step from the one before. */
type Shape = readonly [Colour, number, ...(readonly number[])[]];
const shapes: Readonly<Record<string, readonly Shape[]>> = JSON.parse(
  readFileSync(new URL("motifs.json", import.meta.url), "utf8"),
);

/** A motif that has found its place. */
export interface Actor {
  readonly motif: Motif;
  readonly size: number;
  readonly x: number;
  readonly foot: number;
  /** -1 looks to the other side. */
  readonly flip: number;
  /** Where in its movement it begins. */
  readonly phase: number;
}

/** How far a motif turns, sways up and down, hops, and travels in a second. What isn't here stands still. */
const motions: Partial<Record<Stand, { turn: number; sway: number; hop: number; speed: number }>> = {
  walk: { turn: 0.012, sway: 0, hop: 0.008, speed: 0.012 },
  water: { turn: 0.035, sway: 0.004, hop: 0, speed: 0.018 },
  leap: { turn: 0.2, sway: 0, hop: 0.06, speed: 0 },
  sky: { turn: 0.05, sway: 0.018, hop: 0, speed: 0.02 },
};
const still = { turn: 0, sway: 0, hop: 0, speed: 0 };

const mostMotifs = 4;
const mostOfOne = 7;

/** The near ones come last, since they cover the far ones. */
export function placeActors({ scenery, dice, width, unit, horizon, shoreAt }: Plan): readonly Actor[] {
  const { strength = 0 } = scenery;
  const motifs = scenery.motifs
    .slice(0, mostMotifs)
    .flatMap((motif) => Array.from({ length: Math.min(mostOfOne, motif.count) }, () => motif));
  const many = motifs.length;
  const actors = motifs.map((motif, index): Actor => {
    const size = (motif.size * unit * 1.12 * (1 + strength * 0.22)) / many ** 0.55;
    const x = width * (many === 1 ? 0.42 + dice() * 0.16 : 0.08 + ((index + 0.5) / many) * 0.84);
    const [phase, flip, depth, shore] = [dice() * 2 * Math.PI, dice() < 0.5 ? -1 : 1, dice(), shoreAt(x)];
    const inWater = horizon + (shore - horizon) * (0.42 + depth * 0.35);
    const feet: Partial<Record<Stand, number>> = {
      water: inWater,
      leap: inWater,
      peek: shore + size * 0.14,
      // What is large stays in the picture.
      sky: Math.max(horizon * (0.5 + depth * 0.22) + size * 0.3, size * 1.04),
    };
    return { motif, size, x, phase, flip, foot: feet[motif.stand] ?? shore + unit * (0.06 + depth * 0.05) };
  });
  return actors.sort((one, other) => one.foot - other.foot);
}

/** All motifs look to the left unless they are flipped, and go where they look. */
function leftOf({ motif, x, flip }: Actor, unit: number, moment: number): number {
  return x - flip * moment * (motions[motif.stand]?.speed ?? 0) * unit;
}

export function paintShadow(picture: Picture, { unit }: Plan, actor: Actor, moment: number): void {
  const x = leftOf(actor, unit, moment);
  for (const part of [0.38, 0.3, 0.23]) {
    fill(picture, [circle(x, actor.foot - unit * 0.004, actor.size * part, 0.13)], [16, 18, 40], 0.13);
  }
}

/** `mirrored` paints its image in the water: upside down, paler, and in waves. */
export function paintActor(picture: Picture, plan: Plan, actor: Actor, moment: number, mirrored = false): void {
  const { unit, haze, lit } = plan;
  const { motif, size, flip, phase } = actor;
  const { turn, sway, hop } = motions[motif.stand] ?? still;
  const swing = Math.sin(moment * 1.6 + phase);
  const left = leftOf(actor, unit, moment);
  const foot = actor.foot + (swing * sway - Math.abs(Math.sin(moment * 3)) * hop) * unit;
  const [cos, sin] = [(Math.cos(swing * turn) * size) / 1000, (Math.sin(swing * turn) * size) / 1000];
  const place = (steps: readonly number[]) => {
    const outline = new Float32Array(steps.length);
    for (let i = 0, x = 0, y = 0; i < steps.length; i += 2) {
      x += steps[i]!;
      y += steps[i + 1]!;
      const down = foot + (x * sin + y * cos) * (mirrored ? -0.55 : 1);
      const wave = mirrored ? Math.sin(down / (unit * 0.006) + moment * 5) * unit * 0.005 : 0;
      outline[i] = left + (x * cos - y * sin) * flip + wave;
      outline[i + 1] = down;
    }
    return outline;
  };
  for (const [own, opacity, ...outlines] of shapes[motif.name]!) {
    const shown = motif.colour ? recoloured(own, motif.colour) : own;
    // A motif keeps more of its own colour than the land does.
    const colour = mix(mix(lit(shown), shown, 0.4), haze, mirrored ? 0.3 : 0.05);
    fill(picture, outlines.map(place), colour, opacity * (mirrored ? 0.42 : 1));
  }
}

/** "A blue car": the wanted colour takes the place of all strong ones and keeps their light and shade. */
function recoloured(own: Colour, wanted: Colour): Colour {
  if (Math.max(...own) - Math.min(...own) < 50) return own; // eyes, wheels and windows stay
  const light = clamp((own[0] * 0.3 + own[1] * 0.59 + own[2] * 0.11) / 150, 0.55, 1.25);
  return [wanted[0] * light, wanted[1] * light, wanted[2] * light];
}
