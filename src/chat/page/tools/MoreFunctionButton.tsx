import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { SizedAssetIcon } from "../../../ui/controls/SizedAssetIcon";
import type { ChatInputHost } from "../../input/ChatInputHost";
import styles from "./MoreFunctionButton.module.css";
import { showChatToolsSheet } from "./showChatToolsSheet";

/** Opens what else can be set for the persona's chats. Its colour tells that a temporary chat is on. */
export function MoreFunctionButton({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const isTemporary = useNotifier(services.temporaryChat, ({ isOn }) => isOn);
  return (
    <SizedAssetIcon
      className={`${styles.button} ${isTemporary ? styles.temporary : ""}`}
      name={isTemporary ? "v5/line/temporary_on" : "v5/fill/tool_more"}
      ariaLabel={isTemporary ? `${text("tools")}: ${text("temporaryChat")}` : text("tools")}
      iconSize={20}
      boxSize={36}
      onTap={() => showChatToolsSheet(host)}
    />
  );
}
