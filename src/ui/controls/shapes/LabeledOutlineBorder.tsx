import { useElementSize } from "../useElementSize";
import styles from "./LabeledOutlineBorder.module.css";

interface LabeledOutlineBorderProps {
  label: string;
  size: number;
  radius: number;
  stroke?: number;
  gap?: number;
}

/** The label reaches so far over the corner. */
const overhang = 3;

/** A square outline with a short label set into its corner, such as the number of open tabs. */
export function LabeledOutlineBorder({ label, size, radius, stroke = 2, gap = 3 }: LabeledOutlineBorderProps) {
  const [text, { width, height }] = useElementSize<HTMLSpanElement>();
  const arc = (x: number, y: number) => `a${radius} ${radius} 0 0 0 ${x * radius} ${y * radius}`;
  const aboveLabel = size - height + overhang - gap;
  const besideLabel = size - width;
  // A label that is too wide for the corner has the whole lower edge.
  const end = besideLabel < 0 ? `V${aboveLabel}` : `V${size - radius}${arc(1, 1)}H${besideLabel}`;
  return (
    <span className={styles.box} style={{ width: size, height: size }} dir="ltr">
      <svg className={styles.outline} aria-hidden="true">
        <path strokeWidth={stroke} d={`M${size} ${aboveLabel}V${radius}${arc(-1, -1)}H${radius}${arc(-1, 1)}${end}`} />
      </svg>
      <span ref={text} className={styles.label} style={{ inset: `auto ${-overhang}px ${-overhang}px auto` }}>
        {label}
      </span>
    </span>
  );
}
