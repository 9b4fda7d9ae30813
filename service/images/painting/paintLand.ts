/*
 * Paints what rises above the horizon into a transparent layer, from far to near. Mountain chains
 * are computed pixel by pixel from a crest line, while houses and firs are outlines handed to
 * fill. In each of these the share of haze shrinks towards the viewer, which gives the depth.
 * Houses or trees follow the mountains because they stand before them; paintFir also serves the
 * larger trees of the near ground.
 */
import { fill, rectangle } from "./fill";
import { type Colour, clamp, emptyPicture, mix, type Picture } from "./Picture";
import type { Plan } from "./Plan";

/** What stands at the horizon: mountains, dunes or hills, and before them a city or a wood. */
export function paintLand(plan: Plan): Picture {
  const { place, width, height, isDry } = plan;
  const land = emptyPicture(width, height);
  const chains = { sea: 1, meadow: 3, desert: 3, city: 2, lake: 4, forest: 4, space: 4 }[place];
  const rise = { sea: 0.35, meadow: 0.4, desert: 0.42, city: 0.6, lake: 1, forest: 1, space: 1 }[place];
  // For four chains near is about 0.23, 0.45, 0.68 and 0.91; it stays below 1, so some haze is
  // left on the last one.
  for (let chain = 0; chain < chains; chain++) paintMountains(land, plan, chain, (chain + 1) / (chains + 0.4), rise);
  if (place === "city") paintHouses(land, plan);
  else if (!isDry && place !== "sea") paintWood(land, plan);
  return land;
}

/** One chain. The nearer it is, the less of it lies in the haze. */
function paintMountains({ data }: Picture, plan: Plan, chain: number, near: number, rise: number): void {
  const { noise, width, unit, horizon, haze, ground, isDry, isWinter, sun, lit, scenery } = plan;
  const tall = horizon * (0.62 - chain * 0.13) * rise * (1 + (scenery.strength ?? 0) * 0.22);
  // Wider than the picture, since the light falls slantwise.
  const crest = Float32Array.from({ length: width * 2 }, (_, x) => {
    const across = ((x - width / 2) / unit) * (1.5 + chain * 0.7) + chain * 31 + 8;
    // The fold makes a sharp ridge where the noise passes 0.5: there the result is 1, while 0.3
    // and 0.7 both give 0.6. The power in the next line then narrows the peaks, turning 0.6 into
    // about 0.33.
    const ridge = 1 - Math.abs(2 * noise(across, chain * 5.3, rise < 0.5 ? 2 : 7) - 1);
    return horizon - tall * (isDry ? ridge * 0.7 : ridge ** 2.2 * 0.95 + 0.08);
  });
  const bright = lit(mix(isDry ? ground : [90, 110, 122], ground, clamp(near * 1.3 - 0.4, 0.1)));
  const dark = mix(bright, haze, 0.12);
  const snowColour = lit([255, 255, 255]);
  const reach = Math.ceil(unit * 0.006);
  const hasSnow = !isDry && rise === 1 && chain < 3;
  // Heights are shares of tall and hardly exceed 1, so a line at 9 means no snow.
  const snowLine = hasSnow ? (isWinter ? 0.15 : 0.5) : 9;
  const lightFrom = sun.x > width / 2 ? -0.42 : 0.42;
  for (let x = 0; x < width; x++) {
    const peak = crest[x + (width >> 1)]!;
    for (let y = Math.max(0, Math.floor(peak)), at = (y * width + x) * 4; y < horizon; y++, at += width * 4) {
      // Below a ridge its slope goes on slantwise, which gives the faces of a mountain.
      const slant = clamp(Math.round(x + width / 2 + (y - peak) * 0.55), reach, width * 2 - reach - 1);
      const slope = (crest[slant + reach]! - crest[slant - reach]!) / reach;
      const rough = rise === 1 ? (noise(((x + (y - peak) * 0.5) / unit) * 70, (y / unit) * 28) - 0.5) * 0.22 : 0;
      const shade = clamp(0.5 + slope * lightFrom + rough);
      // Snow sets in over 0.16 of the height. With the line at 0.5 and a shade of 0.5, a height of
      // 0.58 is half white; brighter faces have snow further down.
      const snow = clamp(((horizon - y) / tall - snowLine - (0.5 - shade) * 0.4) / 0.16);
      // Mist thickens towards the foot. The single chain by the sea, with near at 0.71, has about
      // 0.2 at its highest and 0.52 at the horizon.
      const mist = clamp(1 - near * 0.92 + ((y - horizon) / tall + 0.55) * 0.5 * (1 - near * 0.5), 0, 0.94);
      // The crest's first pixel is covered in part: a peak at 40.3 gives 0.7 in row 40 and 1 from
      // row 41 on.
      const cover = clamp(y + 1 - peak);
      // Over an earlier chain the edge blends with it. An empty pixel has no colour to blend with,
      // so it takes the full value and keeps the partial cover in its alpha.
      const share = data[at + 3] ? cover : 1;
      for (let part = 0; part < 3; part++) {
        let value = dark[part]! + (bright[part]! * 1.16 - dark[part]!) * shade;
        value += (snowColour[part]! * (0.72 + shade * 0.28) - value) * snow;
        value += (haze[part]! - value) * mist;
        data[at + part] = data[at + part]! + (value - data[at + part]!) * share;
      }
      // The maximum keeps a soft edge from making an already opaque chain behind it transparent.
      data[at + 3] = Math.max(data[at + 3]!, cover * 255);
    }
  }
}

function paintHouses(land: Picture, { dice, width, unit, horizon, haze, time, lit }: Plan): void {
  const gap = unit * 0.0125;
  const isBright = time === "day" || time === "dawn";
  for (let row = 0; row < 3; row++) {
    const wall = mix(haze, time === "night" ? [14, 20, 48] : lit([70, 84, 116]), 0.4 + row * 0.28);
    const pane = mix(wall, isBright ? [255, 255, 255] : [255, 214, 130], 0.3 + row * 0.25);
    // The step is set in the body before it is first added, so the starting 0 never stalls the
    // loop.
    for (let x = -unit * 0.05, wide = 0; x < width; x += wide) {
      wide = unit * (0.05 + dice() * 0.06);
      // Houses of the first row take 0.225 to 0.6 of the horizon's height, those of the last 0.12
      // to 0.31, so the rows behind stay visible above.
      const top = horizon * (1 - (0.5 - row * 0.12) * (0.45 + dice() * 0.75));
      fill(land, [rectangle(x, top, x + wide * 0.96, horizon)], wall);
      const spire = [x + wide * 0.46, top, x + wide * 0.48, top - unit * 0.05, x + wide * 0.5, top];
      if (dice() < 0.3) fill(land, [spire], wall);
      for (let left = x + gap * 0.7; left < x + wide - gap; left += gap) {
        for (let y = top + gap; y < horizon - gap; y += gap * 1.35) {
          if (dice() < 0.55) fill(land, [rectangle(left, y, left + gap * 0.5, y + gap * 0.7)], pane);
        }
      }
    }
  }
}

function paintWood(land: Picture, { place, dice, noise, width, unit, horizon, haze, isWinter, lit }: Plan): void {
  const [many, size] = place === "forest" ? [170, 2.4] : [80, 1];
  for (let tree = 0; tree < many; tree++) {
    const [x, tall] = [dice() * width, unit * (0.03 + dice() * 0.035) * size];
    const green = mix(lit(isWinter ? [120, 146, 160] : [44, 84, 70]), haze, 0.42 - (tree / many) * 0.3);
    // The noise along x leaves clearings between groups of trees. A tree that is left out has used
    // its draws all the same.
    if (noise((x / unit) * 3 + 90, 4) > 0.42) paintFir(land, x, horizon + 2, tall, green);
  }
}

export function paintFir(picture: Picture, x: number, foot: number, size: number, colour: Colour): void {
  for (let tier = 0; tier < 5; tier++) {
    // Tiers are 0.3 of the size high but only 0.17 apart, so each overlaps the one above. The
    // lowest rim ends 0.02 of the size above the foot.
    const [wide, top] = [size * (0.09 + tier * 0.045), foot - size * (1 - tier * 0.17)];
    const [rim, fold] = [top + size * 0.3, top + size * 0.27];
    const branches = [x, top, x + wide, rim, x + wide * 0.3, fold, x, rim, x - wide * 0.3, fold, x - wide, rim];
    fill(picture, [branches], colour);
  }
}
