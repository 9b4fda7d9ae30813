import { AppBotUid } from "../../../foundation/enumerations";
import { useNotifier } from "../../../foundation/useNotifier";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { AssistantToolRow } from "../models/AssistantToolRow";
import { TemporaryChatToggle } from "../TemporaryChatToggle";
import styles from "./InputToolRow.module.css";

/** What can be set before a question is asked. */
export function InputToolRow({ host }: { host: ChatInputHost }) {
  const botUid = useNotifier(host, ({ bot }) => bot?.uid);
  const isMentioning = useNotifier(host.input, ({ mentionedBot }) => mentionedBot !== undefined);
  if (botUid === AppBotUid.artist) return null;
  return (
    <div className={styles.row}>
      {/* What is chosen for the persona doesn't count for another bot. */}
      {botUid === AppBotUid.persona && !isMentioning ? (
        <AssistantToolRow host={host} />
      ) : (
        <TemporaryChatToggle host={host} />
      )}
    </div>
  );
}
