/*
 * Mirrors the state of the readAloud service in a small status bar. It keeps no state of its own:
 * the stop button calls the service, and the bar changes when the service notifies.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { SoundWave } from "../../ui/controls/SoundWave";
import { Spinner } from "../../ui/controls/Spinner";
import styles from "./ReadAloudBar.module.css";

/** Floats over the messages while one of them is read aloud, or soon will be. */
export function ReadAloudBar() {
  const text = useTexts();
  const { readAloud } = services;
  const state = useNotifier(readAloud, ({ state }) => state);
  // From here on the state isn't idle, so whatever isn't "playing" counts as loading: it gets the
  // spinner and the loading text, but no stop button.
  if (state === "idle") return null;
  return (
    <div className={styles.place}>
      <div className={styles.bar} role="status">
        {state === "playing" ? (
          <SoundWave size={24} />
        ) : (
          <Spinner size={24} stroke={2} color="var(--colorPair_545C66_ACB0B4)" />
        )}
        {text(state === "playing" ? "readingAloud" : "readingAloudLoading")}
        {state === "playing" && (
          <SizedAssetIcon
            className={styles.stop}
            name="v3/line/close"
            ariaLabel={text("stopReading")}
            iconSize={16}
            boxSize={32}
            onTap={() => readAloud.stop()}
          />
        )}
      </div>
    </div>
  );
}
