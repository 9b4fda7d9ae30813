/*
 * Draws the tools button, whose icon and label follow the temporary chat and whose mark follows
 * the number of memory suggestions.
 */
import { services } from "../../../foundation/services";
import { useSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./MoreFunctionButton.module.css";
import { showChatToolsSheet } from "./showChatToolsSheet";
import { useSuggestionCount } from "./useSuggestionCount";

/** Opens what else can be set for the persona's chats. Its colour tells that a temporary chat is on. */
export function MoreFunctionButton({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isTemporary = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  const count = useSuggestionCount();
  // With 2 stored and 3 suggestions the mark shows; opening stores 3, and 3 < 3 is false until a
  // fourth arrives.
  const hasNew = useSetting("newFeatureLastSuggestionCount") < count;
  function open() {
    // Written only for a higher count. `useSuggestionCount` gives 0 until the memory area has
    // loaded, and storing that 0 would bring the mark back for suggestions already counted.
    if (hasNew) void writeSetting("newFeatureLastSuggestionCount", count);
    return showChatToolsSheet(host);
  }
  return (
    <SizedAssetIcon
      className={`${styles.button} ${isTemporary ? styles.temporary : ""} ${hasNew ? styles.new : ""}`}
      name={isTemporary ? "v5/line/temporary_on" : "v5/fill/tool_more"}
      ariaLabel={isTemporary ? `${text("tools")}: ${text("temporaryChat")}` : text("tools")}
      iconSize={20}
      boxSize={36}
      onTap={open}
    />
  );
}
