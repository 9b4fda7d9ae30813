import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./showChatToolsSheet.module.css";
import { ToolEntryTile } from "./ToolEntryTile";

type Choice = "skills" | "temporaryChat";

/** Shows what else can be set for the persona's chats. */
export async function showChatToolsSheet(host: ChatInputHost): Promise<void> {
  const chosen = await showAppSheet<Choice>(<ChatTools />, { title: text("tools") });
  // It may open another page, which the closing sheet would take along.
  if (chosen === "temporaryChat") host.toggleTemporaryChat();
  if (chosen === "skills") void services.showCapabilitiesSheet();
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
        onTap={() => sheet.close("temporaryChat" satisfies Choice)}
      />
      <ToolEntryTile
        title={texts("customSkills")}
        subtitle={texts("skillEnabledHint")}
        icon="v5/fill/tool_more"
        onTap={() => sheet.close("skills" satisfies Choice)}
      />
    </div>
  );
}
