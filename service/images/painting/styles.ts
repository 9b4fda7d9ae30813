/*
 * Gives a picture one of several looks by working out each pixel's colour anew. Blurred copies and
 * line finders are prepared once per picture; then the callback handed to recolour returns the
 * colour of a single pixel. It gets the index of the pixel's red byte, and u and v, its place
 * measured in lengths of the shorter side. Sizes such as rims, dots and blur widths are fractions
 * of that same length, so a look keeps its proportions at any resolution. The small helpers for
 * saturation, ink lines and stepped light are shared between the styles.
 */
import { diceOf, noiseOf } from "./chance";
import { type Colour, clamp, mix, type Picture, white } from "./Picture";
import { blur, brightness, recolour } from "./pixels";

type Style = (picture: Picture) => Picture;

/**
 * One noise source, seeded with a fixed number when the module loads, serves all styles. Another
 * seed would move every grain, stroke and spark.
 */
const noise = noiseOf(diceOf(5));
/**
 * The longer side therefore runs past 1: in a picture of 1600 by 800, u goes from 0 to 2 and v
 * from 0 to 1.
 */
const unitOf = ({ width, height }: Picture) => Math.min(width, height);
const colourAt = ({ data }: Pick<Picture, "data">, at: number): Colour => [data[at]!, data[at + 1]!, data[at + 2]!];

/** Away from grey, or towards it. */
function saturate(colour: Colour, amount: number): Colour {
  // The weights add up to 1, so a grey colour stays as it is whatever the amount. Above 1 the
  // parts can leave 0 to 255: pure red at 1.5 gives about 344, -38 and -38.
  const grey = colour[0] * 0.3 + colour[1] * 0.59 + colour[2] * 0.11;
  return [grey + (colour[0] - grey) * amount, grey + (colour[1] - grey) * amount, grey + (colour[2] - grey) * amount];
}

/** From 0 to 1: where something dark begins beside something bright. */
function inkLines(picture: Picture, width: number): (at: number) => number {
  // The width is a fraction of the shorter side, not a number of pixels. The blur is made once
  // here, and the returned function only compares two brightnesses.
  const around = blur(picture, unitOf(picture) * width);
  // Ink begins where the surroundings are 11.5 brighter than the pixel and is full at 57.5.
  // Smaller differences, such as grain, draw nothing.
  return (at) => clamp((brightness(around, at) - brightness(picture.data, at)) / 46 - 0.25);
}

/** The light of a few flat steps, with a soft edge between them. */
function step(value: number, size: number, sharpness: number): number {
  // Only the last part of each step, one over the sharpness, rises to the next. With size 42 and
  // sharpness 3, a value of 100 stays flat at 84, while 120 is already on the slope and gives 108.
  const below = Math.floor(value / size);
  return (below + clamp((value / size - below) * sharpness - sharpness + 1)) * size;
}

/** What a finished picture, or a user's photo, looks like in each style. */
export const styles = {
  /** The grain of a film, and less light in the corners. */
  photo(picture) {
    const { width, height } = picture;
    return recolour(picture, (at, u, v) => {
      const unit = unitOf(picture);
      // Both axes are scaled back to the picture's own sides, so this is 0 in the middle and about
      // 0.71 in each corner, whatever the shape. There the light falls to about 0.72.
      const corner = Math.hypot((u * unit) / width - 0.5, (v * unit) / height - 0.5);
      const grain = (noise(u * 340, v * 340) - 0.5) * 26;
      const light = 1.04 - clamp(corner - 0.35) * 0.9;
      const [red, green, blue] = colourAt(picture, at);
      const curve = (value: number) => (value + (value - 120) * 0.14 + grain) * light;
      return [curve(red), curve(green), curve(blue)];
    });
  },

  /** Warm lights, blue shadows, and the bars of a wide film. */
  cinematic(picture) {
    const { data, width, height } = picture;
    const unit = unitOf(picture);
    const bar = (height / unit) * 0.09;
    const [middleX, middleY] = [width / unit / 2, height / unit / 2];
    return recolour(picture, (at, u, v) => {
      // Each bar takes 9% of the height. Returning early spares the pixels under it the colour
      // work.
      if (v < bar || v > height / unit - bar) return [8, 8, 10];
      const light = brightness(data, at) / 255;
      const distance = Math.hypot((u - middleX) / middleX, (v - middleY) / middleY);
      const corner = 1 - clamp(distance - 0.55) * 0.6;
      const [red, green, blue] = colourAt(picture, at);
      const curve = (value: number) => value + (value - 118) * 0.16;
      // Full light adds 26 to red and takes 34 from blue; darkness takes 14 from red and adds 26
      // to blue. That pulls the two ends of the scale apart in hue.
      return [
        (curve(red) + 40 * light - 14) * corner,
        (curve(green) + 8 * light) * corner,
        (curve(blue) - 34 * light + 26 * (1 - light)) * corner,
      ];
    });
  },

  /** Clean colours in few steps, with fine dark lines. */
  anime(picture) {
    const flat = { data: blur(picture, unitOf(picture) * 0.003) };
    const line = inkLines(picture, 0.006);
    return recolour(picture, (at) => {
      // The 1 keeps the division below from meeting zero in black areas.
      const light = brightness(flat.data, at) + 1;
      const stepped = step(light, 42, 3) + 24;
      const [red, green, blue] = saturate(colourAt(flat, at), 1.45);
      // Scaling all parts by one factor changes the light but keeps the hue. A light of 100 steps
      // down to 84, plus 24 makes 108, so the factor is 1.08.
      const lit = stepped / light;
      return mix([red * lit, green * lit, blue * lit + 6], [40, 30, 66], line(at) * 0.75);
    });
  },

  /** Soft shapes that shine where they turn to the light. */
  clay(picture) {
    const unit = unitOf(picture);
    const { width } = picture;
    const soft = { data: blur({ ...picture, data: blur(picture, unit * 0.004) }, unit * 0.004) };
    // One pixel down and one to the right, in bytes, times the number of pixels to reach. With a
    // shorter side of 1000 that is 6 pixels, well inside the side band of 10 that is left out
    // below.
    const reach = (width + 1) * 4 * Math.max(1, Math.round(unit * 0.006));
    const last = soft.data.length - 4;
    return recolour(picture, (at, u, v) => {
      // At the sides the neighbours would be those of the other side.
      const isSide = Math.min(u, width / unit - u) < 0.01;
      // At the sides both ends are the pixel itself, which makes the relief 0. Elsewhere the
      // limits keep the index inside the data at the top and bottom rows.
      const [before, behind] = isSide ? [at, at] : [Math.max(0, at - reach), Math.min(last, at + reach)];
      const relief = (brightness(soft.data, behind) - brightness(soft.data, before)) / 60;
      const thumb = (noise(u * 26, v * 26, 2) - 0.5) * 0.35;
      const colour = mix(saturate(colourAt(soft, at), 1.5), [255, 244, 236], 0.1);
      const light = relief + thumb;
      return light > 0 ? mix(colour, white, clamp(light) * 0.6) : mix(colour, [48, 26, 58], clamp(-light) * 0.55);
    });
  },

  /** Large square dots in few colours; between two colours they alternate in a pattern. */
  pixels(picture) {
    const { width, height } = picture;
    const unit = unitOf(picture);
    const dots = 128;
    // The blur reaches half a dot, so the one sample taken per dot stands for its whole area and
    // not for a chance pixel.
    const small = { data: blur(picture, unit / dots / 2) };
    // Each number from 0 to 15 appears once, spread over a square of 4 by 4 dots so that
    // neighbours differ strongly.
    const order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
    return recolour(picture, (_at, u, v) => {
      const [column, row] = [Math.floor(u * dots), Math.floor(v * dots)];
      // Samples the middle of the dot. The limit matters where the last dot is cut by the edge and
      // its middle lies outside.
      const x = Math.min(Math.floor(((column + 0.5) * unit) / dots), width - 1);
      const y = Math.min(Math.floor(((row + 0.5) * unit) / dots), height - 1);
      const shift = order[(row & 3) * 4 + (column & 3)]! / 50 + 0.35;
      // Gives seven levels from 0 to 255. The shift runs from 0.35 to 0.65, so 150, which is 3.53
      // steps, becomes 127.5 in some dots and 170 in others, while 128 gives 127.5 in all of them.
      const stepped = (value: number) => Math.floor(clamp(value / 255) * 6 + shift) * 42.5;
      const [red, green, blue] = saturate(colourAt(small, (y * width + x) * 4), 1.3);
      return [stepped(red), stepped(green), stepped(blue)];
    });
  },

  /** Flat areas, printed dots in the shadows, thick lines, and a white rim. */
  comic(picture) {
    const { width, height } = picture;
    const unit = unitOf(picture);
    const flat = { data: blur(picture, unit * 0.0045) };
    const line = inkLines(picture, 0.009);
    return recolour(picture, (at, u, v) => {
      const rim = Math.min(u, v, width / unit - u, height / unit - v);
      // Paper up to 0.03 from the nearest edge, then a thin dark frame up to 0.035.
      if (rim < 0.035) return rim < 0.03 ? [252, 250, 244] : [24, 22, 34];
      const light = brightness(flat.data, at) + 1;
      const lit = (step(light, 52, 8) + 30) / light;
      const [red, green, blue] = saturate(colourAt(flat, at), 1.7);
      const [x, y] = [(u + v) * 70, (u - v) * 70];
      // The grid is turned by 45 degrees. u - v can be negative, and % keeps the sign, so without
      // Math.abs the dots would be off centre on that half.
      const dot = Math.hypot((x % 1) - 0.5, (Math.abs(y) % 1) - 0.5);
      // Dots shrink as the light grows and are gone from a light of about 139.
      const isDot = dot < 0.42 - light / 330;
      const colour: Colour = [red * lit, green * lit, blue * lit];
      return mix(isDot ? mix(colour, [40, 30, 80], 0.45) : colour, [20, 18, 30], clamp(line(at) * 1.6));
    });
  },

  /** A night of neon: pink light, blue shadows, and the lines of a screen. */
  neon(picture) {
    const unit = unitOf(picture);
    const glow = { data: blur(picture, unit * 0.02) };
    const line = inkLines(picture, 0.01);
    return recolour(picture, (at, u, v) => {
      const light = brightness(picture.data, at) / 255;
      const around = brightness(glow.data, at) / 255;
      const side = clamp(0.5 + (u - 0.5) * 0.9 + (noise(u * 3, v * 3, 2) - 0.5) * 0.8);
      const neon = mix([28, 214, 255], [255, 40, 170], side);
      const dark: Colour = [14, 8, 44];
      const base = mix(mix(dark, saturate(colourAt(picture, at), 1.4), 0.95), neon, clamp(around * 1.5 - 0.1) * 0.5);
      // Every second of 260 bands per shorter side is a little darker.
      const scan = Math.floor(v * 260) % 2 ? 0.92 : 1;
      const shown = mix(base, mix(neon, white, 0.4), clamp(line(at) * 0.9 + (light - around) * 1.6));
      return [shown[0] * scan, shown[1] * scan, shown[2] * scan];
    });
  },

  /** Everything glows, in violet air with sparks in it. */
  fantasy(picture) {
    const unit = unitOf(picture);
    const glow = { data: blur({ ...picture, data: blur(picture, unit * 0.02) }, unit * 0.02) };
    return recolour(picture, (at, u, v) => {
      const own = saturate(colourAt(picture, at), 1.2);
      const shine = colourAt(glow, at);
      // Lights add up, as in a picture that is shown over another one.
      const screen = (one: number, other: number) => 255 - ((255 - one) * (255 - other * 0.62)) / 255;
      const lit: Colour = [screen(own[0], shine[0]) - 22, screen(own[1], shine[1]) - 34, screen(own[2], shine[2]) - 8];
      const air = noise(u * 2.4, v * 2.4 + 7, 3);
      const [column, row] = [Math.floor(u * 16), Math.floor(v * 16)];
      // The noise is taken at the cell's whole numbers, so all pixels of a cell agree on where its
      // spark sits.
      const [right, down] = [noise(column * 7.3 + 3, row * 5.1), noise(column * 3.7, row * 9.3 + 5)];
      const distance = Math.hypot(u * 16 - column - right, v * 16 - row - down);
      // The same value that places the spark also decides whether there is one, so sparks lie in
      // the right half of their cells. They fade out at about 0.055 of a cell.
      const spark = right > 0.5 ? clamp(1.2 - distance * 22) : 0;
      return mix(mix(lit, [170, 110, 240], clamp(air - 0.3) * 0.5), [255, 250, 225], spark);
    });
  },

  /** Short thick strokes, whose direction changes slowly. */
  oil(picture) {
    const { width, height } = picture;
    const unit = unitOf(picture);
    const soft = { data: blur(picture, unit * 0.004) };
    return recolour(picture, (_at, u, v) => {
      const lean = 0.5 + (noise(u * 1.3, v * 1.3) - 0.5) * 1.6;
      const [along, across] = [u + v * lean, v - u * lean];
      // The noise changes four times faster across than along, which stretches it into strokes.
      const stroke = noise(along * 15 + 30, across * 60 + 30) - 0.5;
      // The stroke shifts where the colour is read, which drags it along. The result must be a
      // whole pixel inside the picture, or the index would miss the red byte.
      const x = clamp(Math.round((u + stroke * 0.024) * unit), 0, width - 1);
      const y = clamp(Math.round((v + stroke * 0.016) * unit), 0, height - 1);
      const colour = saturate(colourAt(soft, (y * width + x) * 4), 1.4);
      const light = stroke * 0.5 + (noise(along * 30, across * 170) - 0.5) * 0.45;
      return light > 0 ? mix(colour, white, light) : mix(colour, [30, 18, 24], -light * 0.7);
    });
  },

  /** Colours run a little, gather at their edges, and leave the rough paper free at the rim. */
  watercolour(picture) {
    const unit = unitOf(picture);
    const [width, height] = [picture.width / unit, picture.height / unit];
    const soft = { data: blur(picture, unit * 0.005) };
    const wide = blur(picture, unit * 0.016);
    return recolour(picture, (_at, u, v) => {
      const [right, down] = [noise(u * 14, v * 14) - 0.5, noise(u * 14 + 50, v * 14) - 0.5];
      // Staying just below the far edge makes the rounding down in the next step end on the last
      // column or row at most.
      const [x, y] = [clamp(u + right * 0.018, 0, width - 0.002), clamp(v + down * 0.018, 0, height - 0.002)];
      const from = (Math.floor(y * unit) * picture.width + Math.floor(x * unit)) * 4;
      const rim = Math.min(u, v, width - u, height - v) - 0.03 - (right + down) * 0.03;
      // Positive where the spot is darker than its wider surroundings, so paint gathers there. The
      // limits keep strong contrasts from flooding or emptying an area.
      const edge = clamp((brightness(wide, from) - brightness(soft.data, from)) / 100, -0.18, 0.35);
      const paint = 0.74 + noise(u * 150, v * 150) * 0.13 + noise(u * 5, v * 5 + 9) * 0.22 + edge;
      return mix([252, 251, 246], colourAt(soft, from), clamp(rim * 90) * (paint + clamp(1 - rim * 60) * 0.14));
    });
  },

  /** Coloured hatching over fine lines, on white paper. */
  pencil(picture) {
    const unit = unitOf(picture);
    const wide = blur(picture, unit * 0.009);
    const soft = { data: blur(picture, unit * 0.004) };
    return recolour(picture, (at, u, v) => {
      const [here, around] = [brightness(picture.data, at), brightness(wide, at)];
      // Adding more above than below keeps even areas free of lines: 100 beside 100 gives 0. A
      // pixel of 80 amid 100 gives about 0.45.
      const outline = 1 - clamp(((here + 9) / (around + 6)) ** 3.4);
      const lean = noise(u * 3, v * 3) * 0.5;
      const hatch = 0.5 + 0.5 * Math.sin((u * (0.9 + lean) + v * 0.8) * 520 + noise(u * 30, v * 30) * 5);
      const grain = noise(u * 260, v * 260);
      const pressure =
        clamp((1 - brightness(soft.data, at) / 300) * 1.15) * (0.42 + hatch * 0.5) * (0.62 + grain * 0.7);
      const shaded = mix([252, 250, 243], saturate(colourAt(soft, at), 1.5), clamp(pressure + 0.12));
      return mix(shaded, [52, 46, 62], outline * 0.85);
    });
  },
} satisfies Record<string, Style>;

/**
 * Since satisfies checks the styles without widening their type, this is the union of the exact
 * names, and a new style joins it by itself.
 */
export type StyleName = keyof typeof styles;
