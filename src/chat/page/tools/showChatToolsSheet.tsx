import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./showChatToolsSheet.module.css";
import { ToolEntryTile } from "./ToolEntryTile";

/** Shows what else can be set for the persona's chats. */
export async function showChatToolsSheet(host: ChatInputHost): Promise<void> {
  const isChosen = await showAppSheet<boolean>(<ChatTools />, { title: text("tools") });
  // It may open another page, which the closing sheet would take along.
  if (isChosen) host.toggleTemporaryChat();
}

function ChatTools() {
  const texts = useTexts();
  const sheet = usePage();
  const isOn = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  return (
    <div className={styles.tools}>
      <ToolEntryTile
        title={texts("temporaryChat")}
        subtitle={texts("temporaryChatExplanation")}
        icon={isOn ? "v5/line/temporary_on" : "v5/line/temporary_off"}
        on={isOn}
        onTap={() => sheet.close(true)}
      />
    </div>
  );
}
