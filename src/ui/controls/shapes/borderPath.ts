/**
 * The middle of a border that lies inside a box: from the top's centre clockwise around the box, as an SVG path. Its
 * length says how much of the border is drawn.
 */
export function borderPath(width: number, height: number, stroke: number, radius: number): string {
  const right = (width - stroke) / 2;
  const down = height - stroke;
  const corner = Math.max(0, Math.min(radius - stroke / 2, right, down / 2));
  const arc = (x: number, y: number) => (corner ? `a${corner} ${corner} 0 0 1 ${x * corner} ${y * corner}` : "");
  return [
    `M${width / 2} ${stroke / 2}`,
    `h${right - corner}${arc(1, 1)}`,
    `v${down - 2 * corner}${arc(-1, 1)}`,
    `h${-2 * (right - corner)}${arc(-1, -1)}`,
    `v${-(down - 2 * corner)}${arc(1, -1)}`,
    "z",
  ].join("");
}
