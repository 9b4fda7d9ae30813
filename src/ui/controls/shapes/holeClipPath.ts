interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A `clip-path` that cuts a rounded hole into a veil. Half of the target's width as radius makes it a circle. */
export function holeClipPath(veil: { width: number; height: number }, target: Area, radius = 12): string {
  const { x, y, width, height } = target;
  const arc = (right: number, down: number) => `a${radius} ${radius} 0 0 1 ${right * radius} ${down * radius}`;
  const [across, down] = [width - 2 * radius, height - 2 * radius];
  const hole = `M${x} ${y + radius}${arc(1, -1)}h${across}${arc(1, 1)}v${down}${arc(-1, 1)}h${-across}${arc(-1, -1)}z`;
  return `path(evenodd, "M0 0H${veil.width}V${veil.height}H0z${hole}")`;
}
