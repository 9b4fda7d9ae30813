import sprite from "virtual:icons.svg";
import styles from "./Icon.module.css";
import type { IconName } from "./icons";

/** These point along the line of text, so they turn round where it runs from right to left. */
const directional: ReadonlySet<IconName> = new Set<IconName>([
  "v3/line/arrow_forward",
  "v3/line/back",
  "v3/line/browser_back",
  "v3/line/nav_back",
  "v5/line/arrow_right",
  "v5/line/back",
  "v5/line/chevron-right",
  "v5/line/quote_indicator",
]);

interface IconProps {
  name: IconName;
  /** The width, and the height unless that is given too. */
  size: number;
  height?: number;
  className?: string;
}

/** An icon in the colour of the text around it. It says nothing to a screen reader: its button has the label. */
export function Icon({ name, size, height = size, className = "" }: IconProps) {
  const mirrors = directional.has(name) ? styles.directional : "";
  return (
    <svg className={`${styles.icon} ${mirrors} ${className}`} width={size} height={height} aria-hidden="true">
      <use href={`${sprite}#${name}`} />
    </svg>
  );
}
