/*
 * Turns the scenery read from the words, a seed and a size into a plan that the painting code
 * follows. What the words leave open is thrown with seeded dice, first the place, then season and
 * hour; from these follow the light, the colours, the horizon and the shore. The same dice go into
 * the plan and are thrown further when motifs are placed. The order of throws is therefore part of
 * the result: one more or one fewer changes everything decided after it.
 */
import { type Dice, diceOf, type Noise, noiseOf } from "./chance";
import { black, type Colour, mix } from "./Picture";
import type { Hour, Place, Scenery, Season } from "./readWords";

/** What is decided before anything is painted: the light, the colours of the season, and where everything stands. */
export interface Plan {
  /**
   * As the words gave it, perhaps without a place or an hour; the two fields below are always
   * settled.
   */
  readonly scenery: Scenery;
  readonly place: Place;
  readonly time: Hour;
  readonly width: number;
  readonly height: number;
  /** All sizes are shares of it, so that a small picture shows the same as a large one. */
  readonly unit: number;
  readonly dice: Dice;
  readonly noise: Noise;
  readonly pick: <T>(list: readonly T[]) => T;
  readonly horizon: number;
  readonly sun: {
    readonly x: number;
    readonly y: number;
    readonly radius: number;
    readonly colour: Colour;
    readonly isVisible: boolean;
  };
  /** From 0 to 1: how much the weather takes from the light. */
  readonly dullness: number;
  /** From the top down to the horizon. */
  readonly sky: readonly Colour[];
  /** In the light and in the shade. */
  readonly clouds: readonly [Colour, Colour];
  /** What far things fade into. */
  readonly haze: Colour;
  readonly ground: Colour;
  /** In the shade and in the light. */
  readonly leaves: readonly [Colour, Colour];
  readonly flowers: readonly Colour[];
  readonly isWinter: boolean;
  readonly isDry: boolean;
  /** There is water between the far land and the near one. */
  readonly isWet: boolean;
  readonly isAfloat: boolean;
  readonly isTable: boolean;
  /** A thing's colour in the light of the hour. */
  readonly lit: (colour: Colour) => Colour;
  /** Where the near ground begins. */
  readonly shoreAt: (x: number) => number;
}

/**
 * The light of one hour, before weather and tint change it. Clouds are given light first and shade
 * second, the other way round from leaves.
 */
interface Light {
  readonly sky: readonly Colour[];
  readonly sun: Colour;
  readonly haze: Colour;
  readonly clouds: readonly [Colour, Colour];
  /** What things keep of their red, green and blue. */
  readonly kept: Colour;
  /** From 0, the horizon, to 1. */
  readonly sunHeight: number;
}

/**
 * Expects six digits without a leading sign: "ffe2b8" is cut into ff, e2 and b8 and gives 255, 226
 * and 184.
 */
const hex = (...colours: string[]): Colour[] =>
  colours.map((colour) => [0, 2, 4].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)) as unknown as Colour);
const pair = (...colours: [string, string]) => hex(...colours) as [Colour, Colour];
const one = (colour: string) => hex(colour)[0]!;

const hours: Readonly<Record<Hour, Light>> = {
  dawn: {
    sky: hex("4a629e", "9698c4", "f0b8b0", "ffe2b8"),
    sun: one("fff0ce"),
    haze: one("eec8be"),
    clouds: pair("ffdece", "a892ba"),
    kept: [1, 0.9, 0.88],
    sunHeight: 0.2,
  },
  day: {
    sky: hex("2670be", "5ca4de", "a4d2ec", "e2f0f0"),
    sun: one("fffce8"),
    haze: one("bcd8e6"),
    clouds: pair("fffffc", "a6bed6"),
    kept: [1, 1, 0.98],
    sunHeight: 0.68,
  },
  sunset: {
    sky: hex("2e2a5c", "864276", "ec7058", "ffc870"),
    sun: one("ffe296"),
    haze: one("f08c68"),
    clouds: pair("ffaa70", "703e6a"),
    kept: [0.94, 0.74, 0.68],
    sunHeight: 0.12,
  },
  night: {
    sky: hex("080c24", "101c46", "223a6e", "4e6c96"),
    sun: one("f6f4e2"),
    haze: one("3a5480"),
    clouds: pair("5c709e", "1a244a"),
    kept: [0.5, 0.58, 0.82],
    sunHeight: 0.7,
  },
};

interface Ground {
  readonly land: Colour;
  readonly leaves: readonly [Colour, Colour];
  readonly flowers: readonly Colour[];
}

const seasons: Readonly<Record<Season, Ground>> = {
  spring: { land: one("70a44a"), leaves: pair("f4a8c4", "ffd6e2"), flowers: hex("ffbed6", "ffffff", "fade60") },
  summer: { land: one("4a8842"), leaves: pair("2e6a3a", "6ea448"), flowers: hex("fad650", "e85c54", "ffffff") },
  autumn: { land: one("aa8038"), leaves: pair("b64224", "f6ac38"), flowers: hex("d85428", "f0a630", "963628") },
  winter: { land: one("e2ecf6"), leaves: pair("96aabe", "f4faff"), flowers: hex("ffffff") },
};

/**
 * Above 0, each moves colours towards grey. The sun is hidden from 0.3 on, so of these only cloudy
 * still shows it.
 */
const dullnesses = { cloudy: 0.25, rain: 0.55, snow: 0.35, fog: 0.4 } as const;

export function planOf(scenery: Scenery, seed: number, width: number, height: number): Plan {
  const dice = diceOf(seed);
  // Filling the noise takes 65,536 throws, all before the first choice. Reading the noise later
  // takes none, so it can be asked any number of times.
  const noise = noiseOf(dice);
  // The dice stay below 1, so the index stays within the list. The list mustn't be empty, or the
  // result is undefined in spite of its type.
  const pick = <T>(list: readonly T[]): T => list[Math.floor(dice() * list.length)]!;
  const { motifs, weather, tint } = scenery;
  const hasMotifAt = (...stands: readonly string[]) => motifs.some(({ stand }) => stands.includes(stand));
  // A motif that swims or leaps brings water with it, even to a place that is otherwise dry.
  const isAfloat = hasMotifAt("water", "leap");
  const isTable = hasMotifAt("table");
  // Repeated entries are weights: a lake comes up three times in five. A place given in the words
  // skips the throw.
  const place = scenery.place ?? pick<Place>(["lake", "lake", "lake", "forest", isAfloat ? "sea" : "meadow"]);
  const isDry = place === "desert" || place === "space";
  // Winter comes only from the words or from snow, never from the dice.
  const season =
    scenery.season ?? (weather === "snow" ? "winter" : pick<Season>(["spring", "summer", "summer", "autumn"]));
  const usualHours: readonly Hour[] = ["day", "day", "day", "dawn", "dawn", "sunset", "sunset"];
  const time = scenery.time ?? (place === "space" ? "night" : pick(usualHours));
  const dullness = weather ? dullnesses[weather] : 0;
  const light = hours[time];
  const { land, leaves, flowers } = seasons[season];

  const inAir = (colour: Colour, share: number): Colour => {
    // Dividing by 3.1 makes the grey slightly darker than the average. In rain, the top of the day
    // sky (38, 112, 190) has a grey of about 110 and moves 0.55 of the way there, to about (77,
    // 111, 146). The tint is mixed in afterwards, so the weather doesn't dull it.
    const grey = (colour[0] + colour[1] + colour[2]) / 3.1;
    const dulled = mix(colour, [grey, grey, grey], dullness);
    return tint ? mix(dulled, tint, share) : dulled;
  };
  const unit = Math.min(width, height * 0.9);
  // Heights count from the top: in a picture 1000 high, the horizon lies between 560 and 620.
  const horizon = Math.round(height * (0.56 + dice() * 0.06));
  // The shore lies further down when something is afloat, which leaves it more water. This goes
  // before the table if both are there.
  const shore = height * (isAfloat ? 0.9 : isTable ? 0.78 : 0.8);
  // The fields are worked out in this order, so the sun's two throws come before the pick of a
  // ground in space.
  return {
    scenery,
    place,
    time,
    width,
    height,
    unit,
    dice,
    noise,
    pick,
    horizon,
    sun: {
      x: width * (0.2 + dice() * 0.6),
      y: horizon * (1 - light.sunHeight * (0.8 + dice() * 0.25)),
      radius: unit * 0.04,
      colour: light.sun,
      isVisible: dullness < 0.3,
    },
    dullness,
    sky: light.sky.map((colour, index) => inAir(colour, 0.5 - index * 0.1)),
    clouds: [inAir(light.clouds[0], 0.3), inAir(light.clouds[1], 0.3)],
    haze: inAir(light.haze, 0.3),
    ground: place === "space" ? pick(hex("a85c46", "827896")) : isDry ? one("dea460") : land,
    leaves,
    flowers,
    isWinter: season === "winter",
    isDry,
    isWet: isAfloat || (!isDry && place !== "meadow"),
    isAfloat,
    isTable,
    // At sunset, white turns into about (240, 189, 173).
    lit: (colour) => [colour[0] * light.kept[0], colour[1] * light.kept[1], colour[2] * light.kept[2]],
    shoreAt(x) {
      if (isTable || place === "city") return shore;
      // Noise around its middle moves the shore by at most 0.065 units up or down, about 60 pixels
      // at a unit of 922. Dividing x by the unit keeps the shape of the curve at other sizes.
      return shore + (noise((x / unit) * 1.7 + 40, 9, 3) - 0.5) * unit * 0.13;
    },
  };
}

/**
 * A share of 0.25 keeps three quarters: (200, 100, 40) becomes (150, 75, 30).
 */
export const darker = (colour: Colour, share: number): Colour => mix(colour, black, share);
