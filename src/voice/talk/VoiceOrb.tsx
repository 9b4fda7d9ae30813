import styles from "./VoiceOrb.module.css";

/** A moving figure that stands for the assistant or the bot. It's small and pale until the user can talk. */
export function VoiceOrb({ isOpen }: { isOpen: boolean }) {
  return (
    <div className={`${styles.orb} ${isOpen ? styles.open : ""}`} aria-hidden="true">
      <i />
      <i />
      <i />
    </div>
  );
}
