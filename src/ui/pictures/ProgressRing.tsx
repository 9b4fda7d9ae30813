import styles from "./ProgressRing.module.css";

/** How far something has come, from 0 to 1, in white for fills and pictures. */
export function ProgressRing({ progress, size = 24 }: { progress: number; size?: number }) {
  return (
    <svg
      className={styles.ring}
      width={size}
      height={size}
      viewBox="-12 -12 24 24"
      role="progressbar"
      aria-valuenow={Math.round(progress * 100)}
    >
      <circle r={11} />
      <circle r={11} pathLength={1} strokeDasharray={1} strokeDashoffset={1 - progress} />
    </svg>
  );
}
