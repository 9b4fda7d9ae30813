/*
 * Paints the ground between the horizon and the viewer, as layers that stay transparent where
 * nothing is drawn. paintFront starts at the shore line and chooses between boards and a meadow,
 * whose trees come last so that they stand over the grass. paintHills makes a layer of its own,
 * from far to near, so that each wave covers the lower part of the one behind it. Random draws
 * come from the plan's one dice in a fixed order: one draw more or less changes what is drawn
 * after it.
 */
import type { Dice } from "./chance";
import { circle, fill, type Outline, rectangle } from "./fill";
import { type Colour, clamp, emptyPicture, mix, type Picture, white } from "./Picture";
import { darker, type Plan } from "./Plan";
import { paintFir } from "./paintLand";

/** The near ground, on which the motifs stand: a meadow, sand, snow, a street, or a table. */
export function paintFront(plan: Plan): Picture {
  const { width, height, place, isTable, isDry, isAfloat } = plan;
  const front = emptyPicture(width, height);
  if (isTable) paintBoards(front, plan, [150, 98, 62]);
  else if (place === "city") paintBoards(front, plan, [112, 116, 130]);
  else {
    paintMeadow(front, plan);
    if (!isDry && !isAfloat && place !== "sea") paintTrees(front, plan);
  }
  return front;
}

/** Everything below a line. */
function below(lineAt: (x: number) => number, width: number, height: number): Outline {
  const step = 4;
  // The samples run past the right edge, since a width that 4 doesn't divide would otherwise end
  // in a slanted gap. At width 10 the last one is at 16, so the closing edge lies outside the
  // picture.
  const outline = [width + step * 2, height, 0, height];
  for (let x = 0; x <= width + step * 2; x += step) outline.push(x, lineAt(x));
  return outline;
}

/** Land in place of water: waves of ground that come out of the haze. */
export function paintHills({ noise, width, height, unit, horizon, haze, ground, lit }: Plan): Picture {
  const hills = emptyPicture(width, height);
  // Seven layers, with near going from 0 to 0.9. The last base line lies 63% of the way from the
  // horizon to the lower edge.
  for (let near = 0; near < 1; near += 0.15) {
    const wave = (x: number) =>
      noise((x / unit) * (3.4 - near * 2) + near * 70, near * 9) * unit * (0.03 + near * 0.08);
    const lineAt = (x: number) => horizon + (height - horizon) * near * 0.7 - wave(x);
    fill(hills, [below(lineAt, width, height)], mix(haze, lit(ground), 0.4 + near * 0.55));
  }
  return hills;
}

/** Boards or slabs, which get wider towards us. */
function paintBoards(front: Picture, { dice, noise, width, height, unit, lit, shoreAt }: Plan, colour: Colour): void {
  for (let top = shoreAt(0), row = 0; top < height; row++) {
    // With a unit of 1000 the rows are 35, 55, 75 pixels high and so on.
    const bottom = top + unit * (0.035 + row * 0.02);
    const worn = mix(lit(colour), [30, 24, 26], (noise(row * 7.7, 3) - 0.35) * 0.5);
    const board = row === 0 ? mix(lit(colour), [255, 236, 206], 0.25) : worn;
    fill(front, [rectangle(0, top, width, bottom)], board);
    const point = () => [dice() * width, top + (bottom - top) * dice()];
    for (let scratch = 0; scratch < 9; scratch++) {
      fill(front, [[...point(), ...point(), ...point()]], mix(board, [20, 12, 12], 0.5), 0.08);
    }
    // The strip between two rows stays transparent, so what lies under this layer shows through as
    // a joint.
    top = bottom + unit * 0.002;
  }
}

function paintMeadow(front: Picture, plan: Plan): void {
  const { place, dice, pick, width, height, unit, flowers, isWinter, isDry, ground, lit, shoreAt } = plan;
  const isBare = isDry || isWinter || place === "sea";
  const soil: Colour = place === "sea" && !isWinter ? [236, 208, 160] : ground;
  const near = lit(darker(soil, isBare ? 0.05 : 0.22));
  fill(front, [below(shoreAt, width, height)], near);
  for (let blade = 0; blade < 1500; blade++) {
    const [x, depth] = [dice() * width, dice() ** 1.3]; // more of them far away, where they are small
    const y = shoreAt(x) + depth * (height - shoreAt(x));
    const size = unit * (0.012 + depth * 0.03);
    const [tip, light] = [x + (dice() - 0.5) * size * 0.7, dice()];
    if (isBare) {
      const ripple = mix(near, light < 0.5 ? white : [40, 40, 90], 0.25);
      fill(front, [circle(x, y + size * 0.5, size * 1.4, 0.12)], ripple, 0.25);
      continue;
    }
    const shaded = mix(ground, [12, 30, 30], 0.5 * dice() + depth * 0.25);
    const grass = [x - size * 0.09, y + size * 0.3, tip, y - size, x + size * 0.09, y + size * 0.3];
    fill(front, [grass], lit(mix(shaded, [255, 246, 170], 0.22 * light)), 0.85);
    // Every eleventh blade bears a flower at its tip. Blades aren't sorted by depth, so a later
    // one can cover it.
    if (blade % 11 === 0) fill(front, [circle(tip, y - size, size * 0.17)], lit(pick(flowers)), 0.95);
  }
}

/** A few at one side: they give the picture depth. */
function paintTrees(front: Picture, { place, dice, width, unit, leaves, isWinter, ground, lit, shoreAt }: Plan): void {
  // The second draw happens only if neither winter nor a forest has settled the matter, so the
  // later draws shift between these cases.
  const [isLeft, areFirs] = [dice() < 0.5, isWinter || place === "forest" || dice() < 0.4];
  for (let tree = 0; tree < (areFirs ? 4 : 2); tree++) {
    const x = width * (isLeft ? -0.02 + tree * 0.055 : 1.02 - tree * 0.055);
    const size = unit * (0.62 - tree * 0.11) * (0.85 + dice() * 0.3);
    // The foot sinks below the shore line in proportion to the size, so that larger trees stand
    // nearer.
    const foot = shoreAt(x) + size * 0.07;
    if (areFirs) {
      paintFir(front, x, foot, size, lit(isWinter ? [86, 116, 134] : mix([26, 62, 54], ground, tree * 0.08)));
    } else {
      const height = size * 1.15;
      const trunk = [x - height * 0.035, foot, x - height * 0.012, foot - height * 0.6];
      fill(front, [[...trunk, x + height * 0.012, foot - height * 0.6, x + height * 0.04, foot]], lit([84, 62, 52]));
      // The crown reaches down to about 0.37 of the height and so hides the trunk's top at 0.6. It
      // has to be painted after the trunk.
      paintCrown(front, x, foot - height * 0.66, height, [lit(leaves[0]), lit(leaves[1])], dice);
    }
  }
}

/** Leaves, the dark ones first and the bright ones over them. */
function paintCrown(
  front: Picture,
  x: number,
  y: number,
  size: number,
  [dark, bright]: Plan["leaves"],
  dice: Dice,
): void {
  const many = 420;
  for (let leaf = 0; leaf < many; leaf++) {
    const angle = dice() * 2 * Math.PI;
    // The root spreads the leaves evenly over the disc; without it they would crowd in the middle.
    // The sine gives the rim five bulges, and x turns them differently for each tree.
    const out = Math.sqrt(dice()) * (0.86 + 0.2 * Math.sin(angle * 5 + x));
    const [u, v] = [Math.cos(angle) * out, Math.sin(angle) * out];
    const radius = size * (0.012 + dice() * 0.022) * (1.6 - leaf / 600);
    // Later leaves are brighter, and so are higher ones, as v is negative above the centre. Leaf
    // 210 with a draw of 0.5 and v = -0.8 gets 0.5 + 0 + 0.2 = 0.7.
    const light = clamp(leaf / many + (dice() - 0.5) * 0.4 - v * 0.25);
    fill(front, [circle(x + u * size * 0.3, y + v * size * 0.27, radius)], mix(dark, bright, light), 0.92);
  }
}
