import { circle, fill } from "./fill";
import { clamp, emptyPicture, mix, type Picture } from "./Picture";
import type { Plan } from "./Plan";

/** The sky with what stands in it, without the clouds. */
export function paintSky(plan: Plan): Picture {
  const { time, dice, width, height, unit, horizon, sun, place } = plan;
  const sky = emptyPicture(width, height);
  paintAir(sky, plan);
  for (let count = time === "night" ? 260 : 0; count > 0; count--) {
    const star = circle(dice() * width, dice() ** 1.4 * horizon, unit * (0.0008 + dice() ** 6 * 0.003));
    fill(sky, [star], [255, 250, 235], 0.35 + dice() * 0.65);
  }
  if (place === "space") paintPlanet(sky, plan);
  if (sun.isVisible) fill(sky, [circle(sun.x, sun.y, sun.radius)], sun.colour);
  return sky;
}

function paintAir({ data }: Picture, { width, unit, horizon, sky, sun, dullness }: Plan): void {
  const glow = (1 - dullness) * 0.75;
  for (let y = 0, at = 0; y < horizon; y++) {
    const step = (y / horizon) * (sky.length - 1.001);
    const row = mix(sky[Math.floor(step)]!, sky[Math.floor(step) + 1]!, step % 1);
    for (let x = 0; x < width; x++, at += 4) {
      const warmth = glow / (1 + (((x - sun.x) ** 2 + (y - sun.y) ** 2) / unit ** 2) * 26);
      const grain = ((x * 73 + y * 151) % 17) / 12 - 0.7; // hides the steps of a soft gradient
      data[at] = row[0] + (sun.colour[0] - row[0]) * warmth + grain;
      data[at + 1] = row[1] + (sun.colour[1] - row[1]) * warmth + grain;
      data[at + 2] = row[2] + (sun.colour[2] - row[2]) * warmth + grain;
      data[at + 3] = 255;
    }
  }
}

function paintPlanet(sky: Picture, { dice, width, unit, horizon, sun }: Plan): void {
  const [x, y, radius] = [width * (sun.x > width / 2 ? 0.25 : 0.75), horizon * 0.35, unit * 0.13];
  const colour = [226 - dice() * 100, 160, 96 + dice() * 120] as const;
  for (let step = 0; step < 1; step += 0.04) {
    const inner = circle(x + radius * step * 0.3, y + radius * step * 0.25, radius - radius * step * 0.65);
    fill(sky, [inner], mix([40, 40, 80], colour, 0.4 + step * 0.8));
  }
  const ring = [circle(x, y, radius * 1.8, 0.16), circle(x, y, radius * 1.45, 0.1, true)];
  fill(sky, ring, [240, 220, 190], 0.6);
}

/** How dense the clouds are at each point, and how lit: two numbers a point. */
export interface Clouds {
  readonly points: Float32Array;
  /** In points, each of which stands for two by two pixels: nobody sees that in soft clouds. */
  readonly width: number;
}

/** How near the clouds are, from 0 at the top to 1 at the horizon. They lie on a ceiling: the far ones are small and slow. */
export const nearness = (depth: number): number => 0.25 + 1.15 * (1 - depth);

export function cloudsOf({ scenery, place, dice, noise, width, unit, horizon, sun }: Plan): Clouds {
  const columns = Math.ceil(width * 0.65); // more than half: they drift in from the right
  const rows = Math.ceil(horizon / 2) + 1;
  const points = new Float32Array(columns * rows * 2);
  const clearness = { cloudy: 0.38, rain: 0.3, snow: 0.36, fog: 0.4 } as const;
  const clear = scenery.weather ? clearness[scenery.weather] : 0.5 + dice() * 0.08;
  for (let y = 0; y < rows && place !== "space"; y++) {
    const near = nearness(y / rows);
    for (let x = 0; x < columns; x++) {
      const [u, v] = [((x * 2 - width / 2) / unit / near) * 2.6 + 60, 6.6 / near];
      const density = noise(u, v, 5);
      if (density < clear) continue;
      const towardsSun = noise(u + clamp(((sun.x - x * 2) / unit) * 0.3, -0.12, 0.12), v + 0.22, 3);
      // A half covered sun looks like a mistake.
      const besideSun = sun.isVisible ? clamp(Math.hypot(x * 2 - sun.x, y * 2 - sun.y) / sun.radius / 2.4 - 0.4) : 1;
      const at = (y * columns + x) * 2;
      points[at] = clamp((density - clear) * 6) * clamp((1 - y / rows) * 5, 0, 0.92) * besideSun;
      points[at + 1] = clamp(0.5 + (density - towardsSun) * 3.4);
    }
  }
  return { points, width: columns };
}
