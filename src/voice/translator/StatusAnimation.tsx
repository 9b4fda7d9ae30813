/*
 * Draws one of three figures in a square of 200 units and leaves the motion to the stylesheet,
 * which can tell them apart by the data attribute.
 */
import styles from "./StatusAnimation.module.css";

interface StatusAnimationProps {
  doing: "listening" | "translating" | "speaking";
}

/** Rings that close in for listening, two discs that change places for translating, a sound wave for speaking. */
export function StatusAnimation({ doing }: StatusAnimationProps) {
  // Listening and speaking share the disc and its five bars. The listed numbers are the bars'
  // centres: 72 gives a bar from 69 to 75.
  return (
    <svg className={styles.figure} viewBox="0 0 200 200" aria-hidden="true" data-doing={doing}>
      {doing === "translating" ? (
        <g className={styles.turning}>
          <circle cx="68" cy="100" r="34" className={styles.disc} />
          <circle cx="132" cy="100" r="34" className={styles.paleDisc} />
        </g>
      ) : (
        <>
          {doing === "listening" &&
            [0, 1, 2].map((ring) => <circle key={ring} cx="100" cy="100" r="92" className={styles.ring} />)}
          <circle cx="100" cy="100" r="44" className={styles.disc} />
          {[72, 86, 100, 114, 128].map((x) => (
            <rect key={x} x={x - 3} y="82" width="6" height="36" rx="3" className={styles.bar} />
          ))}
        </>
      )}
    </svg>
  );
}
