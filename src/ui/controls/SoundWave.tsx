import styles from "./SoundWave.module.css";

interface SoundWaveProps {
  /** Its width and height. */
  size: number;
}

/** Something sounds, or listens. In the colour of the text around it. */
export function SoundWave({ size }: SoundWaveProps) {
  return (
    <span className={styles.wave} style={{ fontSize: size }} aria-hidden="true">
      <i />
      <i />
      <i />
      <i />
    </span>
  );
}
