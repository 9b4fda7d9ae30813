import styles from "./Dots.module.css";

/** How many pictures there are, and which of them is in front. */
export function Dots({ count, current }: { count: number; current: number }) {
  if (count < 2) return null;
  return (
    <span className={styles.dots}>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot is nothing but its place
        <i key={index} data-current={index === current || undefined} />
      ))}
    </span>
  );
}
