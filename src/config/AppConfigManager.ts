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

/** The models and knowledge sources that the account can use, and the ones that it has chosen for its chats. */
export class AppConfigManager {
  /** The latest of every configuration that the service has sent. */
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

  /** Returns what is offered now, or undefined when the service doesn't say. */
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

  /** Brings the lists, and what is chosen from them, in line with the configuration. */
  syncModelSelection(): void {
    const config = this.appConfig.value ?? {};
    this.tessorModelListV2.set(config.tessorModelListV2);
    this.knowledgeSourceList.set(config.tessorKnowledgeSourceList);
    this.customBotModelList.set(customBotModels(config));

    // The chosen ones are replaced by what is offered under their keys, which may speak another language now.
    const model = this.selectedModel.value;
    if (model && config.tessorModelListV2) this.selectedModel.keep(withKeyOf(model, this.#models));
    const source = this.selectedKnowledgeSource.value;
    if (!source || !config.tessorKnowledgeSourceList) return;
    const isSupported = supportsKnowledgeSource(this.selectedModel.value);
    this.selectedKnowledgeSource.keep(isSupported ? withKeyOf(source, config.tessorKnowledgeSourceList) : undefined);
  }

  /** The model that has this key or that chat requests call so. */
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
   * knowledge source has to go. Returns whether the model is chosen now. Nothing happens after the page of the given
   * lifetime has gone.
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

/** The standard model can use them too. */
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
