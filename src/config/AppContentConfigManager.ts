/*
 * Publishes the home page's content as streams that screens can watch. The constructor fills the
 * kept ones from the device's store, and a refresh later replaces what the service has sent anew,
 * publishing and storing it in one step. Popular bots take a second request, since the first
 * brings only their uids. Each refresh goes through `joinRefresh`: calls made meanwhile share the
 * running one, and after each reply the code checks whether the account or language has changed
 * before it uses the answer.
 */
import { ChatBot } from "../data/records/ChatBot";
import type { CustomBot } from "../data/records/CustomBot";
import { BannerConfig } from "../data/records/config/BannerConfig";
import { DiscoverRecommendItem } from "../data/records/config/DiscoverRecommendItem";
import { ImageToolHomePageConfig } from "../data/records/config/ImageToolHomePageConfig";
import type { MediaPopupConfig } from "../data/records/config/MediaPopupConfig";
import { ToolListConfig } from "../data/records/config/ToolListConfig";
import { WorkflowConfig } from "../data/records/config/WorkflowConfig";
import { getAppConfigs } from "../data/requests/getAppConfigs";
import { getBotsDetail } from "../data/requests/getBotsDetail";
import { logWarning } from "../foundation/log/logger";
import { list } from "../foundation/record";
import { services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { commonHandleRespError } from "../ui/commonHandleRespError";
import { defaultPopularTools } from "./defaultPopularTools";
import { joinRefresh } from "./joinRefresh";
import { KeptValue } from "./KeptValue";
import { withoutEmpty } from "./withoutEmpty";

const forEverybody = { ofAccount: false };

/** Recommendations for what only other clients of the service can do. */
const hiddenRecommendations: readonly (string | undefined)[] = ["web_browsing_with_ai", "double_tap_keep_the_chat!"];

/** What the home page offers. The device stores it for all of its users, so that it is there at once. */
export class AppContentConfigManager {
  /**
   * The key and the codec belong to what devices have already stored: under another key the old
   * entry would no longer be found.
   */
  readonly bannerConfig = new KeptValue("app_banner_config_key", BannerConfig, forEverybody);
  readonly toolListConfig = new KeptValue("app_tool_config_Key", ToolListConfig, forEverybody);
  readonly imageToolHomePageConfig = new KeptValue("home_image_tool_Key", ImageToolHomePageConfig, forEverybody);
  readonly discoverRecommendList = new KeptValue("discover_recommend_Key", list(DiscoverRecommendItem), forEverybody);
  readonly popularBots = new KeptValue("popular_bots_cache_key", list(ChatBot), forEverybody);
  readonly workflowConfigList = new KeptValue("workflow_list_config_key", list(WorkflowConfig), forEverybody);
  /** What is announced as new for pictures and for videos. The device keeps neither. */
  readonly imagePopupList = new ValueStream<readonly MediaPopupConfig[]>([]);
  readonly videoPopupList = new ValueStream<readonly MediaPopupConfig[]>([]);

  constructor() {
    this.#restoreFromCache();
  }

  /** What the service leaves out stays as it was. The user isn't told of failures, since the last content is there. */
  readonly refreshHomeContentConfigs = joinRefresh(async (outdated): Promise<void> => {
    const reply = await getAppConfigs({
      configNames: [
        "image_tool_home_page_config",
        "banners",
        "tool_list",
        "popular_bots_list",
        "ai_image_list",
        "discover_recommend_list",
        "workflow_config_list",
      ],
    });
    // The signal is checked first, so a reply for a former account or language is neither
    // published nor examined for errors.
    if (outdated.aborted || commonHandleRespError(reply, false)) return;
    // Empty lists and objects are gone after this. With `{ banners: {}, toolList: {…} }` only the
    // tool list is replaced, and the banners stay.
    const config = withoutEmpty(reply.data);
    if (config.banners) this.bannerConfig.keep(config.banners);
    if (config.toolList) this.toolListConfig.keep(config.toolList);
    if (config.discoverRecommendList) {
      // Items without a key pass, because `undefined` isn't among the hidden ones.
      const shown = config.discoverRecommendList.filter(({ key }) => !hiddenRecommendations.includes(key));
      this.discoverRecommendList.keep(shown);
    }
    if (config.imageToolHomePageConfig) this.imageToolHomePageConfig.keep(config.imageToolHomePageConfig);
    if (config.workflowConfigList) this.workflowConfigList.keep(config.workflowConfigList);
    // This comes last, so the other content is out before the second request begins. It is awaited
    // so that a joined refresh ends only when the bots have been dealt with too.
    if (config.popularBotList) await this.#fetchPopularBots(config.popularBotList, outdated);
  });

  /**
   * Each `joinRefresh` remembers its own run, so pictures and videos neither join nor abort each
   * other.
   */
  readonly refreshImagePopups = joinRefresh((outdated) => this.#refreshPopups("image", outdated));
  readonly refreshVideoPopups = joinRefresh((outdated) => this.#refreshPopups("video", outdated));

  /** The workflow that a template names. */
  findWorkflowConfig(template: string): WorkflowConfig | undefined {
    // The first match wins. There is none while no list has been restored or fetched.
    return this.workflowConfigList.value?.find((workflow) => workflow.template === template);
  }

  async #refreshPopups(kind: "image" | "video", outdated: AbortSignal): Promise<void> {
    // The names are built from `kind`: "image" asks for `image_popup_list`, reads `imagePopupList`
    // from the reply and sets the stream of that name.
    const reply = await getAppConfigs({ configNames: [`${kind}_popup_list`] });
    if (outdated.aborted || commonHandleRespError(reply, false)) return;
    const popups = reply.data[`${kind}PopupList`];
    if (popups?.length) this[`${kind}PopupList`].set(popups);
  }

  async #fetchPopularBots(botUids: readonly string[], outdated: AbortSignal): Promise<void> {
    const reply = await getBotsDetail({ botUids });
    if (outdated.aborted || commonHandleRespError(reply, false)) return;
    // An empty answer leaves the former bots. The user's part is removed before `keep`, which both
    // publishes and stores.
    if (reply.data.bots?.length) this.popularBots.keep(reply.data.bots.map(withoutUser));
  }

  #restoreFromCache(): void {
    // The key must be that of `toolListConfig`. `keep` publishes the defaults at once, so they
    // stand even if the restoring below finds nothing stored yet.
    if (!services.keyValueStore.readString("app_tool_config_Key", false))
      this.toolListConfig.keep(defaultPopularTools());
    try {
      this.bannerConfig.restore();
      this.imageToolHomePageConfig.restore();
      // An unreadable tool list is passed over, so that the lists after it are still restored.
      isRestored(this.toolListConfig);
      this.discoverRecommendList.restore();
      this.popularBots.restore();
      // Keeping `undefined` removes the unreadable entry from the store, so the next start doesn't
      // meet it again.
      if (!isRestored(this.workflowConfigList)) this.workflowConfigList.keep(undefined);
    } catch (error) {
      logWarning("banner_manager", "restoreFromCache", error);
    }
  }
}

/**
 * Turns a throwing `restore` into false. Having nothing stored counts as restored.
 */
function isRestored(kept: { restore(): void }): boolean {
  try {
    kept.restore();
    return true;
  } catch {
    return false;
  }
}

/** The bot without what the user did with it, since all users of the device see it. */
function withoutUser({ userAction, lastMessageInfo, ...bot }: CustomBot): ChatBot {
  return bot;
}
