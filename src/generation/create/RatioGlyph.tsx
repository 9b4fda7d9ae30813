/** The outline of a picture in its shape. */
export function RatioGlyph({ aspectRatio }: { aspectRatio: number }) {
  // The longer side measures 18 units and the other shrinks with the ratio: 16:9 gives 18 by
  // 10.125, 9:16 gives 10.125 by 18.
  const [width, height] = [18 * Math.min(1, aspectRatio), 18 / Math.max(1, aspectRatio)];
  return (
    <svg
      width={24}
      height={24}
      viewBox="-12 -12 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={2}
      aria-hidden="true"
    >
      <rect x={-width / 2} y={-height / 2} width={width} height={height} rx={Math.min(4, height / 3, width / 3)} />
    </svg>
  );
}
