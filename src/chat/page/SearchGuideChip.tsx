import { useEffect } from "react";
import { agentStatusList } from "../../data/records/messageParts";
import { AgentStatusType, MessageType } from "../../foundation/enumerations";
import { loadArea, services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { submitAddressInput } from "../../ui/web/submitAddressInput";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { reportShown } from "./messages/reportShown";
import styles from "./SearchGuideChip.module.css";

/** Under the last answer that searched the web: the way to that search. */
export function SearchGuideChip({ row }: { row: MessageItemViewModel }) {
  const query = useNotifier(row, (row) => (row.isGenerating ? undefined : searchOf(row)));
  return query === undefined ? null : <Chip row={row} query={query} />;
}

function Chip({ row, query }: { row: MessageItemViewModel; query: string }) {
  const text = useTexts();
  useEffect(() => reportShown(row, "chat_tessor_search_guide_show"), [row]);

  async function open() {
    services.eventTracker.reportEvent("chat_tessor_search_guide_click");
    if (!query) return;
    const url = submitAddressInput(query);
    // It would tell what was asked there.
    if (!services.temporaryChat.isOn) services.eventTracker.reportEvent("system_action_open", { url });
    await loadArea("browser");
    await services.openBrowserTab(url, "chat"); // as it stands, like each search that is typed
  }
  return (
    <TapOpacity className={styles.chip} onTap={open}>
      <Icon name="v3/line/search" size={16} />
      <span className={styles.text}>{text("smarterAnswers")}</span>
      <Icon name="v5/line/arrow_right" size={12} />
    </TapOpacity>
  );
}

/** What was searched for. Undefined for an answer without a search. */
function searchOf({ content }: MessageItemViewModel): string | undefined {
  if (content.type !== MessageType.qaText) return undefined;
  const step = agentStatusList(content).find(({ type }) => type === AgentStatusType.webSearch);
  if (!step) return undefined;
  const words = (step.metadata?.searchQuery || step.text || "").trim();
  // Some begin with an id.
  const parts = words.split(":");
  return parts.length > 3 ? parts.slice(1).join(":") : words;
}
