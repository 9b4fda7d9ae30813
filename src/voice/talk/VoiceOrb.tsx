import styles from "./VoiceOrb.module.css";

/** The other side of a spoken conversation. It opens once one can talk, and breathes from then on. */
export function VoiceOrb({ isOpen }: { isOpen: boolean }) {
  return (
    <div className={`${styles.orb} ${isOpen ? styles.open : ""}`} aria-hidden="true">
      <i />
      <i />
      <i />
    </div>
  );
}
