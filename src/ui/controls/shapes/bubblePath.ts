interface Bubble {
  readonly side: "above" | "below";
  readonly arrowWidth: number;
  readonly arrowHeight: number;
  /** The arrow ends in an arc of this width, so far before its end, or beyond it. */
  readonly tipWidth: number;
  readonly tipInset: number;
  readonly tipRadius: number;
  readonly cornerRadius: number;
  /** The middle of the arrow, from where the line of text begins. */
  readonly arrowAt: (width: number) => number;
}

const bubble: Omit<Bubble, "arrowAt"> = {
  side: "below",
  arrowWidth: 25,
  arrowHeight: 12,
  tipWidth: 4,
  tipInset: 2,
  tipRadius: 5,
  cornerRadius: 12,
};

export const bubbles = {
  BottomArrowBubbleBorder: { ...bubble, arrowAt: (width) => width / 2 + 16 },
  TopRightArrowBubbleBorder: {
    ...bubble,
    side: "above",
    arrowHeight: 8,
    tipInset: -4,
    tipRadius: 8,
    arrowAt: () => innerWidth - 76,
  },
  TopLeftArrowBubbleBorder: {
    ...bubble,
    side: "above",
    arrowWidth: 20,
    arrowHeight: 8,
    tipInset: -4,
    tipRadius: 4,
    arrowAt: () => 40,
  },
  FixedArrowBubbleBorder: { ...bubble, arrowWidth: 15, arrowHeight: 9, tipRadius: 3, arrowAt: () => 115.5 },
  CenteredTooltipBorder: { ...bubble, tipWidth: 8, tipInset: 4, cornerRadius: 8, arrowAt: (width) => width / 2 },
} satisfies Record<string, Bubble>;

/** How much room the path has above the body, for the arrow. */
export const arrowRoom = 16;

/** The outline of a bubble whose body has this size, as an SVG path. The arrow stands outside of the body. */
export function bubblePath(shape: Bubble, width: number, height: number, arrowAt = shape.arrowAt(width)): string {
  const { side, arrowWidth, arrowHeight, tipWidth, tipInset, tipRadius, cornerRadius: radius } = shape;
  const [top, bottom] = [arrowRoom, arrowRoom + height];
  const [edge, outwards, turn] = side === "below" ? [bottom, 1, 0] : [top, -1, 1];
  const corner = (x: number, y: number) => `a${radius} ${radius} 0 0 1 ${x * radius} ${y * radius}`;
  return [
    `M${radius} ${top}H${width - radius}${corner(1, 1)}V${bottom - radius}${corner(-1, 1)}`,
    `H${radius}${corner(-1, -1)}V${top + radius}${corner(1, -1)}z`,
    `M${arrowAt - arrowWidth / 2} ${edge}`,
    `L${arrowAt - tipWidth / 2} ${edge + outwards * (arrowHeight - tipInset)}`,
    `a${tipRadius} ${tipRadius} 0 0 ${turn} ${tipWidth} 0`,
    `L${arrowAt + arrowWidth / 2} ${edge}z`,
  ].join("");
}
