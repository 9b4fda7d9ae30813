/*
 * Puts the layers and motifs together into one picture, either as a scene that can be painted at
 * different moments or on top of a given picture. sceneOf prepares the still layers, the clouds,
 * the actors and the drops once; the function it returns then works from back to front: sky and
 * land, water or hills, motifs, near ground, weather. The order matters, since water reads the
 * pixels already painted above the horizon and each layer covers what came before. All moments
 * share one pixel buffer.
 */
import { type Actor, paintActor, paintShadow, placeActors } from "./actors";
import { circle, fill } from "./fill";
import { clamp, emptyPicture, mix, type Picture } from "./Picture";
import { type Plan, planOf } from "./Plan";
import { paintFront, paintHills } from "./paintFront";
import { paintLand } from "./paintLand";
import { type Clouds, cloudsOf, nearness, paintSky } from "./paintSky";
import type { Scenery, Stand } from "./readWords";

/**
 * A landscape with what the user wants to see in it. What stands still is painted once; the answer paints the scene at a
 * moment, in seconds.
 */
export function sceneOf(scenery: Scenery, seed: number, width: number, height: number): (moment?: number) => Picture {
  const plan = planOf(scenery, seed, width, height);
  const { dice, isWet } = plan;
  // These run from left to right and draw from the same dice, as do the drops below. Another order
  // would give another picture for the same seed.
  const [sky, clouds, land, front] = [paintSky(plan), cloudsOf(plan), paintLand(plan), paintFront(plan)];
  const hills = isWet ? undefined : paintHills(plan);
  const actors = placeActors(plan);
  const dropCount = scenery.weather === "rain" ? 420 : scenery.weather === "snow" ? 520 : 0;
  const drops = Array.from({ length: dropCount }, () => ({ x: dice(), y: dice(), size: 0.3 + dice() }));
  // Each call of the returned function paints into this picture and returns it, so a caller that
  // wants to keep one moment must copy it before asking for the next.
  const picture = emptyPicture(width, height);

  return (moment = 0) => {
    const paintAll = (stands: readonly Stand[], paint: (actor: Actor) => void) => {
      for (const actor of actors) if (stands.includes(actor.motif.stand)) paint(actor);
    };
    paintAbove(picture, plan, sky, clouds, land, moment);
    paintAll(["sky"], (actor) => paintActor(picture, plan, actor, moment)); // before the water, which mirrors them
    if (hills) layOver(picture, hills);
    else paintWater(picture, plan, moment);
    paintAll(["water", "leap"], (actor) => {
      // The pass with the extra argument comes first, so that the plain one lies over it.
      paintActor(picture, plan, actor, moment, true);
      paintActor(picture, plan, actor, moment);
    });
    paintAll(["peek"], (actor) => paintActor(picture, plan, actor, moment));
    // The near ground goes over the motifs painted so far and hides what of them lies behind it;
    // those that stand on it follow afterwards.
    layOver(picture, front);
    paintAll(["ground", "walk", "table"], (actor) => {
      paintShadow(picture, plan, actor, moment);
      paintActor(picture, plan, actor, moment);
    });
    for (const drop of drops) paintDrop(picture, plan, drop, moment);
    if (scenery.weather === "fog") paintFog(picture, plan, moment);
    return picture;
  };
}

/** The same motifs in a picture that is there already, such as the user's photo. */
export function paintOnto(picture: Picture, scenery: Scenery, seed: number): Picture {
  // The time is set after the spread so that it wins over the one in the scenery. The given
  // picture itself is changed and returned.
  const plan = planOf({ ...scenery, time: "day" }, seed, picture.width, picture.height);
  for (const actor of placeActors(plan)) {
    if (actor.motif.stand !== "sky") paintShadow(picture, plan, actor, 0);
    paintActor(picture, plan, actor, 0);
  }
  return picture;
}

/** The sky, the clouds before it, and the land before both. */
function paintAbove({ data }: Picture, plan: Plan, sky: Picture, clouds: Clouds, land: Picture, moment: number): void {
  const { width, unit, horizon } = plan;
  const [bright, dark] = plan.clouds;
  const { points, width: columns } = clouds;
  for (let y = 0, at = 0; y < horizon; y++) {
    // Clouds higher up move faster. After 10 seconds with a unit of 1000 the top row has moved 168
    // pixels, rows near the horizon about 30.
    const drift = moment * unit * 0.012 * nearness(y / horizon);
    for (let x = 0; x < width; x++, at += 4) {
      // Two pixels share one point, so x = 11 without drift gives 5.5, halfway between points 5
      // and 6. The limit keeps the right neighbour within the row; past it, the same value
      // repeats.
      const column = Math.min((x + drift) / 2, columns - 2);
      const between = column % 1;
      const from = ((y >> 1) * columns + Math.floor(column)) * 2;
      const density = points[from]! + (points[from + 2]! - points[from]!) * between;
      const shine = points[from + 1]! + (points[from + 3]! - points[from + 1]!) * between;
      const cover = land.data[at + 3]! / 255;
      for (let part = 0; part < 3; part++) {
        const cloud = dark[part]! + (bright[part]! - dark[part]!) * shine;
        const behind = sky.data[at + part]! + (cloud - sky.data[at + part]!) * density;
        data[at + part] = behind + (land.data[at + part]! - behind) * cover;
      }
      data[at + 3] = 255;
    }
  }
}

/**
 * Water mirrors what is above it, in waves that grow towards us. Its own colour shows the more, the steeper one looks
 * into it.
 */
function paintWater({ data }: Picture, plan: Plan, moment: number): void {
  const { noise, width, height, unit, horizon, sky, sun, lit } = plan;
  const deep = lit(mix([20, 74, 104], sky[1]!, 0.35));
  // The horizon serves as a row index here, so it must be a whole number.
  for (let y = horizon, at = horizon * width * 4; y < height; y++) {
    const near = (y - horizon) / (height - horizon);
    // The frequency falls from about 67 at the horizon to just over 4 at the lower edge, which
    // makes far waves small and near ones wide.
    const wave = 1 / (0.015 + near * 0.22);
    for (let x = 0; x < width; x++, at += 4) {
      const swell = noise((x / unit) * wave * 0.5 + moment * 0.25, near * 42 + wave * 2 - moment * 0.7, 2) - 0.5;
      // The mirror image is squeezed: without swell, a row 100 below the horizon shows the one 116
      // above it.
      const mirroredY = horizon - 1 - (y - horizon) * 1.15 + swell * unit * 0.16 * (0.2 + near);
      const mirroredX = x + swell * unit * 0.05;
      // Reads are held to the rows above the horizon, which this loop doesn't write. That is why
      // source and target can be the same picture.
      const from =
        (clamp(Math.round(mirroredY), 0, horizon - 1) * width + clamp(Math.round(mirroredX), 0, width - 1)) * 4;
      const depth = 0.16 + near * 0.5 - swell * 0.5;
      // The sun's path gets wider towards us.
      const path = clamp(1 - Math.abs(x - sun.x) / unit / (0.03 + near * 0.12));
      // Only crests shine: glint begins at a swell of 0.08, is full from about 0.19 on, and
      // replaces at most 0.8 of the water's colour.
      const glint = sun.isVisible ? path * clamp((swell - 0.08) * 9) * 0.8 : 0;
      for (let part = 0; part < 3; part++) {
        const value = data[from + part]! + (deep[part]! - data[from + part]!) * depth;
        data[at + part] = value + (sun.colour[part]! - value) * glint;
      }
      data[at + 3] = 255;
    }
  }
}

/**
 * Both pictures must have the same size, as one index serves both. The result is opaque
 * everywhere, even where the upper layer is empty.
 */
function layOver({ data }: Picture, { data: over }: Picture): void {
  for (let at = 0; at < data.length; at += 4) {
    const cover = over[at + 3]! / 255;
    if (cover > 0) {
      for (let i = at; i < at + 3; i++) data[i] = data[i]! + (over[i]! - data[i]!) * cover;
    }
    data[at + 3] = 255;
  }
}

/**
 * The place is a share of the picture from 0 to 1, and size is a factor from 0.3 to 1.3 that sets
 * both radius and speed.
 */
interface Drop {
  readonly x: number;
  readonly y: number;
  readonly size: number;
}

function paintDrop(picture: Picture, { scenery, width, height, unit }: Plan, drop: Drop, moment: number): void {
  const isSnow = scenery.weather === "snow";
  const [x, radius] = [drop.x * width, unit * 0.0042 * drop.size];
  // The remainder brings a drop back to the top once it has left at the bottom. Rain that starts
  // at 0.9 with size 1 is at 1.45 after half a second, so it shows at 0.45 of the height.
  const y = ((drop.y + moment * (isSnow ? 0.07 : 1.1) * drop.size) % 1) * height;
  if (isSnow) {
    // The flake's starting height shifts its sway, so that the flakes don't all swing in step.
    const flake = circle(x + Math.sin(moment + drop.y * 40) * radius * 3, y, radius);
    fill(picture, [flake], [255, 255, 255], 0.85);
  } else {
    const streak = [x, y, x + radius * 0.4, y, x - radius * 1.6, y + radius * 11, x - radius * 1.9, y + radius * 11];
    fill(picture, [streak], [226, 236, 246], 0.4);
  }
}

function paintFog({ data }: Picture, { noise, width, height, unit, haze }: Plan, moment: number): void {
  for (let y = 0, at = 0; y < height; y++) {
    // Fog is densest at 0.58 of the height and thins out both ways: 0.72 there, 0.3 at 0.3 of the
    // height, nothing in the top tenth.
    const layer = clamp(0.72 - Math.abs(y / height - 0.58) * 1.5);
    for (let x = 0; x < width; x++, at += 4) {
      const swath = 0.55 + noise((x / unit) * 1.5 + moment * 0.05, (y / unit) * 4, 2) * 0.8;
      const density = clamp(layer * swath);
      for (let part = 0; part < 3; part++) {
        data[at + part] = data[at + part]! + (haze[part]! * 1.04 - data[at + part]!) * density;
      }
    }
  }
}
