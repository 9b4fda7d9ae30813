/*
 * Shows a sheet with entries for memory, the temporary chat and skills, and acts on the tapped one
 * only after the sheet has closed. The entries don't act themselves: each closes the sheet with a
 * `Choice`, which `showChatToolsSheet` receives as the result and compares. A result that is none
 * of the three leads to no action.
 */
import { services } from "../../../foundation/services";
import { useSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { pages } from "../../../ui/pages/pages";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./showChatToolsSheet.module.css";
import { ToolEntryTile } from "./ToolEntryTile";
import { useSuggestionCount } from "./useSuggestionCount";

type Choice = "memory" | "skills" | "temporaryChat";

/** Shows what else can be set for the persona's chats. */
export async function showChatToolsSheet(host: ChatInputHost): Promise<void> {
  const chosen = await showAppSheet<Choice>(<ChatTools />, { title: text("tools") });
  // It may open another page, which the closing sheet would take along.
  if (chosen === "temporaryChat") host.toggleTemporaryChat();
  // Not awaited, so the caller's promise resolves without waiting for the page that opens.
  if (chosen === "memory") void pages.push("/home/tessor_memory");
  if (chosen === "skills") void services.showCapabilitiesSheet();
}

function ChatTools() {
  const texts = useTexts();
  const sheet = usePage();
  // The switch only mirrors this state. A tap closes the sheet, and the toggling is left to the
  // host afterwards.
  const isOn = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  const count = useSuggestionCount();
  // Kept apart from the setting of the button that opens this sheet, so that opening the tools
  // puts out the button's mark but leaves this dot until memory is opened.
  const lastCount = useSetting("memoryLastSuggestionCount");
  function openMemory() {
    void writeSetting("memoryLastSuggestionCount", count);
    // `satisfies` has the compiler check the literal, so a misspelt choice can't slip past the
    // comparisons in `showChatToolsSheet`.
    sheet.close("memory" satisfies Choice);
  }
  return (
    <div className={styles.tools}>
      <ToolEntryTile
        title={texts("memory")}
        subtitle={texts("memoryUnlock")}
        icon="v5/line/light"
        tint="violet"
        dot={lastCount < count}
        onTap={openMemory}
      />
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
        tint="blue"
        onTap={() => sheet.close("skills" satisfies Choice)}
      />
    </div>
  );
}
