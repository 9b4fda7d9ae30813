import { VideoPageConfig } from "../../data/records/config/VideoPageConfig";
import { getAppConfigs } from "../../data/requests/getAppConfigs";
import { logError } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import { commonHandleRespError } from "../../ui/commonHandleRespError";
import { groupShowcase, type ShowcaseGroup } from "./groupShowcase";

/** After how many ms the user can try again, although the service hasn't answered yet. */
const longestWait = 20_000;

/** What the video tab shows: stored banners and quick actions at once, then everything that the service has now. */
export class HomeVideoTabViewModel extends Notifier {
  banners: NonNullable<VideoPageConfig["banners"]> = [];
  quickActions: NonNullable<VideoPageConfig["quickActions"]> = [];
  /** The samples. The device doesn't store them. */
  showcase: readonly ShowcaseGroup[] = [];
  state: "loading" | "failed" | "loaded" = "loading";

  constructor() {
    super();
    this.#restoreFromCache();
    void this.refreshVideoPage();
    const { status } = services.connectionManager;
    const stopWatching = status.subscribe((status) => {
      if (status === "connected" && this.state === "failed") void this.refreshVideoPage();
    });
    const timer = setTimeout(() => {
      if (this.state === "loading") this.state = "failed";
      this.notifyListenersSafely();
    }, longestWait);
    this.onDispose(stopWatching, () => clearTimeout(timer));
  }

  refreshVideoPage = async (): Promise<void> => {
    const reply = await getAppConfigs({ configNames: ["video_page"] });
    const hasFailed = commonHandleRespError(reply, false);
    this.state = hasFailed ? "failed" : "loaded";
    const page = hasFailed ? undefined : reply.data.videoPage;
    if (page) {
      this.#show(page);
      const { banners, quickActions } = this;
      void writeSetting("videoTabCacheKey", JSON.stringify(VideoPageConfig.write({ banners, quickActions })));
    }
    this.notifyListenersSafely();
  };

  /** Quick actions and samples stay when the new list of them is empty. */
  #show({ banners, quickActions, showcase }: VideoPageConfig): void {
    this.banners = banners ?? [];
    if (quickActions?.length) this.quickActions = quickActions;
    if (showcase?.length) this.showcase = groupShowcase(showcase);
  }

  #restoreFromCache(): void {
    const stored = readSetting("videoTabCacheKey");
    try {
      if (stored) this.#show(VideoPageConfig.read(JSON.parse(stored)));
    } catch (error) {
      logError("HomeVideoTabViewModel", "_restoreFromCache", error);
    }
  }
}
