/*
 * Decides from the reply's data which model name, if any, stands beside an answer. The first match
 * wins: an explicit `chatModel`, then the GPT-4 family with a fixed text, then a model name that
 * isn't usual for the bot. Data of another type, or none yet, gives an empty object and so no
 * label.
 */
import type { ModelInfo } from "../../../data/records/ModelInfo";
import { MessageType } from "../../../foundation/enumerations";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import { findCustomBotModel, isGpt4Family, modelNameOf } from "../../replies/modelOfReply";
import styles from "./ModelLabel.module.css";

/** The model that wrote an answer, if it isn't the bot's usual one. */
export function ModelLabel({ row, botUid }: { row: MessageItemViewModel; botUid: string }) {
  const text = useTexts();
  const { chatModel, isUpgraded, name } = useNotifier(row, ({ data }) =>
    data?.type === MessageType.qaText
      ? { chatModel: data.chatModel, isUpgraded: isGpt4Family(data), name: modelNameOf(data) }
      : {},
  );
  if (chatModel) return <OfferedModel find={() => services.appConfigManager.findModel(chatModel)} />;
  if (isUpgraded) return <span className={styles.label}>{text("modelGpt5")}</span>;
  return name && !isUsual(name, botUid) ? <OfferedModel find={() => findCustomBotModel(name)} /> : null;
}

function OfferedModel({ find }: { find: () => ModelInfo | undefined }) {
  // The value isn't used. Watching the config renders the label again when it changes, so that
  // `find` can succeed for a model that wasn't known before.
  useNotifier(services.appConfigManager.appConfig);
  const model = find();
  return model ? <span className={styles.label}>{model.name}</span> : null;
}

function isUsual(model: string, botUid: string): boolean {
  // For the bot `gpt_4_o_chat` the name `gpt-4o` is usual though the two strings differ; under
  // another bot the same name is looked up, and shown if found.
  return model === botUid || (botUid === "gpt_4_o_chat" && model === "gpt-4o");
}
