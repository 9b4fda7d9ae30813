/** A point of a box: -1 is its start or top edge, 0 the middle, 1 the end or bottom edge. */
export type AnchorPoint = readonly [alongTheLine: -1 | 0 | 1, down: -1 | 0 | 1];

export interface Placing {
  /** The point of the panel that meets the anchor's. */
  readonly panel: AnchorPoint;
  readonly anchor: AnchorPoint;
  /** Moves the panel on from there, in px. */
  readonly shift?: readonly [alongTheLine: number, down: number];
  /** Leaves the panel there even where the screen ends. */
  readonly fixed?: boolean;
}

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

type Size = Pick<Box, "width" | "height">;

/** Where a panel of this length begins on one axis when the two points meet. */
function meet(from: number, length: number, anchorPoint: number, panelLength: number, panelPoint: number): number {
  return from + ((anchorPoint + 1) / 2) * length - ((panelPoint + 1) / 2) * panelLength;
}

/** Whether the panel leaves the view here and not on that side when it is flipped. `last` is where it just fits. */
function flips(wanted: number, flipped: number, last: number): boolean {
  return wanted < 0 ? flipped <= last : wanted > last && flipped >= 0;
}

const clamp = (value: number, last: number) => Math.max(0, Math.min(value, last));

/**
 * Where a panel goes that belongs to an anchor on the screen: at the wanted points, else at the opposite ones when it
 * fits there, and in any case inside of the view.
 */
export function placePanel(view: Size, anchor: Box, panel: Size, placing: Placing, rightToLeft = false) {
  const { shift = [0, 0], fixed = false } = placing;
  const place = (alongTheLine: 1 | -1, down: 1 | -1) => {
    const side = rightToLeft ? -alongTheLine : alongTheLine;
    const [anchorX, panelX] = [placing.anchor[0] * side, placing.panel[0] * side];
    const [anchorY, panelY] = [placing.anchor[1] * down, placing.panel[1] * down];
    return {
      x: meet(anchor.x, anchor.width, anchorX, panel.width, panelX) + shift[0] * side,
      y: meet(anchor.y, anchor.height, anchorY, panel.height, panelY) + shift[1] * down,
    };
  };
  const wanted = place(1, 1);
  if (fixed) return wanted;
  const last = { x: view.width - panel.width, y: view.height - panel.height };
  const [sideways, upright] = [place(-1, 1), place(1, -1)];
  const best = flips(wanted.y, upright.y, last.y) ? upright : flips(wanted.x, sideways.x, last.x) ? sideways : wanted;
  return { x: clamp(best.x, last.x), y: clamp(best.y, last.y) };
}
