/*
 * Draws the chosen messages out of sight in the light theme and hands the element around them to
 * the caller through `onDrawn`. The rows come from the selection, so a message edited there is
 * drawn with its new words. ConversationSharePage keeps this mounted only while a picture is being
 * made.
 */
import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import type { ChatBot } from "../../data/records/ChatBot";
import { useSetting } from "../../foundation/storage/readSetting";
import { LightThemeScope } from "../../ui/theme/LightThemeScope";
import messageText from "../page/messages/MessageList.module.css";
import { MessageRow } from "../page/messages/MessageRow";
import { CurrentMessageRowContext } from "../page/messages/MessageRowContext";
import styles from "./ConversationCaptureView.module.css";
import type { MessageSelection } from "./MessageSelection";

interface ConversationCaptureViewProps {
  selection: MessageSelection;
  bot: Pick<ChatBot, "uid" | "name" | "logoUrl">;
  isFileConversation: boolean;
  onDrawn: (messages: HTMLElement) => unknown;
}

/** The chosen messages whole and below one another, for the moment in which a picture is taken of them. */
export function ConversationCaptureView({ selection, bot, isFileConversation, onDrawn }: ConversationCaptureViewProps) {
  const messages = useRef<HTMLDivElement>(null);
  const isLarge = useSetting("chatFontSize") === "large";
  const rowContext = useMemo(() => ({ bot, isFileConversation, isShared: true }), [bot, isFileConversation]);
  // Reads `onDrawn` from the latest render, so the effect below needn't depend on it.
  const tell = useEffectEvent(() => onDrawn(messages.current!));
  // Runs on mounting, when the rows are in the document and the ref is set. The page makes a new
  // `onDrawn` at each render, so depending on it would start further pictures.
  useEffect(() => void tell(), []);
  return (
    <div className={styles.outOfSight} inert>
      <LightThemeScope>
        <div ref={messages} className={`${styles.messages} ${isLarge ? messageText.large : messageText.normal}`}>
          <CurrentMessageRowContext value={rowContext}>
            {selection.chosenIds.map((id) => (
              <MessageRow key={id} row={selection.row(id)} isLast={false} />
            ))}
          </CurrentMessageRowContext>
        </div>
      </LightThemeScope>
    </div>
  );
}
