import styles from "./ShimmerBox.module.css";

interface ShimmerBoxProps {
  width?: number | string;
  height: number | string;
  radius?: number;
}

/** Stands for something that still loads. The list or page around it tells a screen reader what that is. */
export function ShimmerBox({ width = "100%", height, radius = 4 }: ShimmerBoxProps) {
  return <div className={styles.box} style={{ width, height, borderRadius: radius }} aria-hidden="true" />;
}
