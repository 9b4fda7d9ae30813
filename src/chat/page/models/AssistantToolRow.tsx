/*
 * Shows the selected model and knowledge source as two pills, followed by the button for the other
 * tools. Both selections are watched in `appConfigManager`, so the pills change when a picker
 * changes them there and nothing has to be handed back. Without a selection the pills fall back to
 * general texts and icons.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import type { ChatInputHost } from "../../input/ChatInputHost";
import { MoreFunctionButton } from "../tools/MoreFunctionButton";
import styles from "./AssistantToolRow.module.css";
import { KnowledgeSourceIcon } from "./KnowledgeSourceIcon";
import { ModelIcon } from "./ModelIcon";
import { showKnowledgeSourcePicker } from "./showKnowledgeSourcePicker";
import { showModelPicker } from "./showModelPicker";
import { ToolPill } from "./ToolPill";

/** Who answers the persona's questions, where the knowledge comes from, and what else can be set. */
export function AssistantToolRow({ host }: { host: ChatInputHost }) {
  const text = useTexts();
  const { appConfigManager } = services;
  const model = useNotifier(appConfigManager.selectedModel);
  const source = useNotifier(appConfigManager.selectedKnowledgeSource);
  // The keyboard is asked for once the picker's promise has resolved, whether or not something was
  // chosen. If the picker rejects, that step is skipped. The host's lifetime goes along so that
  // the picker can pass it on with the change.
  const pickWith = async (show: (lifetime: AbortSignal) => Promise<void>) => {
    await show(host.lifetime);
    host.input.tryShowKeyboard();
  };
  return (
    <>
      <div className={styles.pills}>
        <ToolPill
          icon={<ModelIcon model={model} size={20} />}
          label={model?.shortName ?? text("basicLabel")}
          choiceOf={text("models")}
          onTap={() => pickWith(showModelPicker)}
        />
        <ToolPill
          icon={<KnowledgeSourceIcon source={source} size={20} chosen />}
          label={source?.name ?? text("sources")}
          choiceOf={text("knowledgeSource")}
          onTap={() => pickWith(showKnowledgeSourcePicker)}
        />
      </div>
      <MoreFunctionButton host={host} />
    </>
  );
}
