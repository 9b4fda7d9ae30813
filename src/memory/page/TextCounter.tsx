import styles from "./TextCounter.module.css";

interface TextCounterProps {
  length: number;
  most: number;
}

/** How long a text is, and how much of it counts. */
export function TextCounter({ length, most }: TextCounterProps) {
  return (
    <span className={styles.counter}>
      <span className={length > most ? styles.over : ""}>{length}</span>/{most}
    </span>
  );
}
