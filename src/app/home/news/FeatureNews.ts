import type { MediaPopupConfig } from "../../../data/records/config/MediaPopupConfig";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { followSetting, readSetting, writeSetting } from "../../../foundation/storage/readSetting";
import { canFollow, targetOfPopup } from "../../../generation/tools/Target";

export type FeatureKind = "image" | "video";

const sources = {
  image: {
    list: "imagePopupList",
    refresh: "refreshImagePopups",
    seen: "redDotFeatureId",
    shown: "lastNewFeatureId",
  },
  video: {
    list: "videoPopupList",
    refresh: "refreshVideoPopups",
    seen: "videoRedDotFeatureId",
    shown: "videoNewFeatureId",
  },
} as const;

interface Announcement extends MediaPopupConfig {
  readonly id: number;
}

/** What the service announces as new for pictures, or for videos: by a mark on the tab and, once, by a notice there. */
export class FeatureNews extends Notifier {
  readonly kind: FeatureKind;

  constructor(kind: FeatureKind) {
    super();
    this.kind = kind;
    const { list, refresh, seen, shown } = sources[kind];
    const { appContentConfigManager } = services;
    const tell = () => this.notifyListenersSafely();
    this.onDispose(
      appContentConfigManager[list].subscribe(tell),
      followSetting(seen, tell),
      followSetting(shown, tell),
      followSetting("notShowNewFeature", tell),
    );
    void appContentConfigManager[refresh]();
  }

  /** The tab hasn't been opened since the latest announcement. */
  get isMarked(): boolean {
    const latest = this.#latest;
    return latest !== undefined && latest.id > readSetting(sources[this.kind].seen);
  }

  /** The announcement whose notice the user has neither seen nor declined. */
  get unshown(): MediaPopupConfig | undefined {
    const latest = this.#latest;
    const isDue = latest && latest.id > readSetting(sources[this.kind].shown) && !readSetting("notShowNewFeature");
    return isDue ? latest : undefined;
  }

  /** The user has opened the tab. */
  unmark(): void {
    if (this.isMarked) void writeSetting(sources[this.kind].seen, this.#latest!.id);
  }

  /** The notice stands on the screen. */
  markShown({ id }: MediaPopupConfig): void {
    void writeSetting(sources[this.kind].shown, id);
  }

  /** The newest one whose button leads somewhere. Of two with the same number the later one counts. */
  get #latest(): Announcement | undefined {
    const popups = services.appContentConfigManager[sources[this.kind].list].value;
    return popups
      .filter((popup): popup is Announcement => popup.id !== undefined && canFollow(targetOfPopup(popup)))
      .reduce<Announcement | undefined>(
        (newest, popup) => (newest && newest.id > popup.id ? newest : popup),
        undefined,
      );
  }
}
