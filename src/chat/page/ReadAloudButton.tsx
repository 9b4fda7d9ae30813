/*
 * Draws a speaker button for one item and hands its words to the readAloud service. A tap goes to
 * toggle whatever the state is, and the icon and label follow what the service then reports.
 */
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { useChat } from "./CurrentChat";
import styles from "./ReadAloudButton.module.css";

interface ReadAloudButtonProps {
  /** The message, or what else has the words. */
  itemId: string;
  words: string;
  iconSize: number;
  className?: string;
  /** Hears of each tap. */
  onTap?: () => void;
}

/** Has the words read aloud. While they are, it shows that and stops it. */
export function ReadAloudButton({ itemId, words, iconSize, className = "", onTap }: ReadAloudButtonProps) {
  const text = useTexts();
  const chat = useChat();
  const { readAloud } = services;
  // The service is shared by all these buttons, so its state counts only if the item matches.
  // While "a" is being read, the button of "b" gets "idle" and still offers to speak.
  const state = useNotifier(readAloud, (reading) => (reading.itemId === itemId ? reading.state : "idle"));
  return (
    <TapOpacity
      className={`${styles.button} ${state === "playing" ? styles.playing : ""} ${className}`}
      ariaLabel={text(state === "idle" ? "speak" : "stopReading")}
      onTap={() => {
        // It runs before toggle, so it hears of taps that stop the reading too.
        onTap?.();
        readAloud.toggle(chat, itemId, words);
      }}
    >
      {state === "transform2Speech" ? (
        <Spinner size={iconSize} stroke={2} color="currentColor" />
      ) : (
        <Icon name="v5/line/speaker" size={iconSize} />
      )}
    </TapOpacity>
  );
}
