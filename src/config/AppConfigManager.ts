import { AppConfigRecord } from "../data/records/config/AppConfigRecord";
import { KnowledgeSource } from "../data/records/KnowledgeSource";
import { hasToolsCapability, ModelInfo } from "../data/records/ModelInfo";
import { flattenModelGroups, type ModelListV2 } from "../data/records/ModelListV2";
import { getAppConfigs } from "../data/requests/getAppConfigs";
import { isDebugBuild } from "../foundation/isDebugBuild";
import { logError, logWarning } from "../foundation/log/logger";
import { text } from "../l10n/texts";
import { ValueStream } from "../platform/ValueStream";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { showConfirmDialog } from "../ui/overlay/showConfirmDialog";
import { joinRefresh } from "./joinRefresh";
import { KeptValue } from "./KeptValue";
import { withoutEmpty } from "./withoutEmpty";

const tag = "AppConfigManager";
const ofAccount = { ofAccount: true };

/** The models and knowledge sources that the user can choose for their chats, and the chosen ones. */
export class AppConfigManager {
  /** Each configuration, as the service sent it last. */
  readonly appConfig = new KeptValue("app_config", AppConfigRecord, ofAccount);
  /** The models that can be chosen. */
  readonly tessorModelListV2 = new ValueStream<ModelListV2 | undefined>(undefined);
  readonly knowledgeSourceList = new ValueStream<readonly KnowledgeSource[] | undefined>(undefined);
  /** The models that a custom bot may use. */
  readonly customBotModelList = new ValueStream<ModelListV2 | undefined>(undefined);
  /** Undefined stands for the standard model. */
  readonly selectedModel = new KeptValue("selected_tessor_model", ModelInfo, ofAccount);
  readonly selectedKnowledgeSource = new KeptValue("selected_knowledge_source", KnowledgeSource, ofAccount);

  constructor() {
    restore(this.selectedModel, "_loadSelectedTessorModel");
    restore(this.selectedKnowledgeSource, "_loadSelectedKnowledgeSource");
    restore(this.appConfig, "_loadAppConfigsFromCache");
    this.syncModelSelection();
  }

  /** Returns the present configurations, or undefined when the service doesn't send any. */
  readonly refreshModelConfigs = joinRefresh(async (outdated): Promise<AppConfigRecord | undefined> => {
    const reply = await getAppConfigs({
      configNames: [
        "tessor_knowledge_source_list",
        "custom_bot_model_list_v2",
        "tessor_model_list_v2",
        "all_model_list",
      ],
    });
    if (outdated.aborted) return this.appConfig.value;
    if (commonHandleRespError(reply)) return undefined;
    this.appConfig.keep({ ...this.appConfig.value, ...withoutEmpty(reply.data) });
    this.syncModelSelection();
    return this.appConfig.value;
  });

  /** Takes the lists from the configurations, and brings what is chosen in line with them. */
  syncModelSelection(): void {
    const config = this.appConfig.value ?? {};
    this.tessorModelListV2.set(config.tessorModelListV2);
    this.knowledgeSourceList.set(config.tessorKnowledgeSourceList);
    this.customBotModelList.set(customBotModels(config));

    // What is chosen is replaced by the entry with the same key: its texts may be in another language now.
    const model = this.selectedModel.value;
    if (model && config.tessorModelListV2) this.selectedModel.keep(withKeyOf(model, this.#models));
    const source = this.selectedKnowledgeSource.value;
    if (!source || !config.tessorKnowledgeSourceList) return;
    const isSupported = supportsKnowledgeSource(this.selectedModel.value);
    this.selectedKnowledgeSource.keep(isSupported ? withKeyOf(source, config.tessorKnowledgeSourceList) : undefined);
  }

  /** The model with this key, or with this name in chat requests. */
  findModel(name: string): ModelInfo | undefined {
    const models = this.appConfig.value?.allModelList ?? this.#models;
    return models.find(({ key, useModel }) => key === name || useModel === name);
  }

  /** The model that takes over when the chosen one can't use knowledge sources. */
  toolCapableModel(): ModelInfo | undefined {
    const models = this.#models.filter(hasToolsCapability);
    return models.find(({ key }) => key === "gpt_4o") ?? models[0];
  }

  /**
   * Chooses the model for the persona's chats; undefined brings the standard one back. The user is asked if the chosen
   * knowledge source has to go. Returns whether the model is chosen now. `lifetime` is that of the page on
   * which the user chose: if it ends before the lists are there, nothing changes.
   */
  async changeTessorModel(model: ModelInfo | undefined, lifetime?: AbortSignal): Promise<boolean> {
    if (model) {
      if (this.#models.length === 0) await this.refreshModelConfigs();
      if (this.#models.length === 0) logWarning(tag, "changeTessorModel: app config is null");
      if (!withKeyOf(model, this.#models) || lifetime?.aborted) return false;
      if (this.selectedKnowledgeSource.value && !supportsKnowledgeSource(model)) {
        if (!(await confirmSwitch("knowledgeSource", "modelSwitchesKnowledgeSource", "confirm"))) return false;
        this.selectedKnowledgeSource.keep(undefined);
      }
    }
    this.selectedModel.keep(model);
    return true;
  }

  /** Chooses where the persona's chats look for knowledge. The user is asked if that needs another model. */
  async changeKnowledgeSource(source: KnowledgeSource | undefined, lifetime?: AbortSignal): Promise<void> {
    if (source) {
      if (!this.knowledgeSourceList.value?.length) await this.refreshModelConfigs();
      const sources = this.knowledgeSourceList.value ?? [];
      if (sources.length === 0) logWarning(tag, "changeKnowledgeSource: config is null");
      if (!withKeyOf(source, sources) || lifetime?.aborted) return;
      if (!supportsKnowledgeSource(this.selectedModel.value)) {
        const isConfirmed = await confirmSwitch(
          "switchModelTitle",
          "knowledgeSourceSwitchesModel",
          "switchModelButton",
        );
        if (!isConfirmed) return;
        this.selectedModel.keep(this.toolCapableModel());
      }
    }
    this.selectedKnowledgeSource.keep(source);
  }

  get #models(): readonly ModelInfo[] {
    return flattenModelGroups(this.tessorModelListV2.value ?? {});
  }
}

function restore(kept: { restore(): void }, step: string): void {
  try {
    kept.restore();
  } catch (error) {
    (isDebugBuild() ? logError : logWarning)(tag, step, error);
  }
}

/** Without a chosen model the standard one counts, which can use them, too. */
function supportsKnowledgeSource(model: ModelInfo | undefined): boolean {
  return !model || hasToolsCapability(model);
}

function withKeyOf<T extends { key: string }>({ key }: T, offered: readonly T[]): T | undefined {
  return offered.find((each) => each.key === key);
}

function customBotModels({ allModelList, customBotModelListV2 }: AppConfigRecord): ModelListV2 | undefined {
  if (!allModelList || !customBotModelListV2) return undefined;
  const { advance = [], basic = [], inference = [] } = customBotModelListV2;
  const among = (keys: readonly string[]) => allModelList.filter(({ key }) => keys.includes(key));
  return { advance: among(advance), basic: among(basic), inference: among(inference) };
}

function confirmSwitch(
  title: "knowledgeSource" | "switchModelTitle",
  content: "modelSwitchesKnowledgeSource" | "knowledgeSourceSwitchesModel",
  button: "confirm" | "switchModelButton",
): Promise<true | undefined> {
  return showConfirmDialog({
    title: text(title),
    content: text(content),
    confirmText: text(button),
    confirmColor: "var(--colorBrandFill)",
  });
}
