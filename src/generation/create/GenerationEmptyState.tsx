/*
 * Places the given text in a speech bubble, whose arrow border is the bottom one, over a built-in
 * picture. It keeps no state, and the empty alt leaves the text as all that screen readers tell.
 */
import { SpeechBubble } from "../../ui/controls/shapes/SpeechBubble";
import { builtInPicture } from "../engine/builtInPictures";
import styles from "./GenerationEmptyState.module.css";

/** Before the first result: says what will appear here. */
export function GenerationEmptyState({ text }: { text: string }) {
  return (
    <div className={styles.view}>
      <SpeechBubble
        border="BottomArrowBubbleBorder"
        background="var(--colorPair_FFFFFF_222425)"
        className={styles.bubble}
      >
        {text}
      </SpeechBubble>
      <img className={styles.picture} src={builtInPicture("models/empty.svg")} alt="" width={200} height={160} />
    </div>
  );
}
