import { type ReactNode, useId } from "react";
import { useElementSize } from "../useElementSize";
import { borderPath } from "./borderPath";
import styles from "./ProgressBorder.module.css";

interface ProgressBorderProps {
  /** From 0 to 1: how much of the border is drawn, clockwise from the top's centre. */
  progress: number;
  width: number;
  radius?: number;
  /** From left to right. */
  colors: readonly string[];
  children: ReactNode;
}

/** A border around its content that grows with the progress of some work. */
export function ProgressBorder({ progress, width, radius = 0, colors, children }: ProgressBorderProps) {
  const [box, size] = useElementSize<HTMLDivElement>();
  const gradient = useId();
  return (
    <div ref={box} className={styles.box} style={{ padding: width, borderRadius: radius }}>
      {children}
      <svg className={styles.border} aria-hidden="true">
        <linearGradient id={gradient} gradientUnits="userSpaceOnUse" x2={size.width}>
          {colors.map((color, index) => (
            <stop key={color} offset={index / (colors.length - 1)} stopColor={color} />
          ))}
        </linearGradient>
        {progress > 0 && size.width > 0 && (
          <path
            d={borderPath(size.width, size.height, width, radius)}
            stroke={`url(#${gradient})`}
            strokeWidth={width}
            pathLength={1}
            strokeDasharray={progress < 1 ? `${progress} 1` : undefined}
          />
        )}
      </svg>
    </div>
  );
}
