import type { MediaPopupConfig } from "../../../data/records/config/MediaPopupConfig";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { followSetting, readSetting, writeSetting } from "../../../foundation/storage/readSetting";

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

/** What the service announces as new for pictures or for videos: with a mark on the tab and, once, a notice there. */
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

  /** Whether the tab hasn't been opened since the latest announcement. */
  get isMarked(): boolean {
    const latest = this.#latest;
    return latest !== undefined && latest.id > readSetting(sources[this.kind].seen);
  }

  /** The latest announcement, unless the user has seen its notice or wants no notices. */
  get unshown(): MediaPopupConfig | undefined {
    const latest = this.#latest;
    const isDue = latest && latest.id > readSetting(sources[this.kind].shown) && !readSetting("notShowNewFeature");
    return isDue ? latest : undefined;
  }

  /** Call it when the user has opened the tab. */
  unmark(): void {
    if (this.isMarked) void writeSetting(sources[this.kind].seen, this.#latest!.id);
  }

  /** Call it when the announcement's notice comes to the screen. */
  markShown({ id }: MediaPopupConfig): void {
    void writeSetting(sources[this.kind].shown, id);
  }

  /** The one with the highest id. Of two with one id, the later in the list counts. */
  get #latest(): Announcement | undefined {
    const popups = services.appContentConfigManager[sources[this.kind].list].value;
    return popups
      .filter((popup): popup is Announcement => popup.id !== undefined)
      .reduce<Announcement | undefined>(
        (newest, popup) => (newest && newest.id > popup.id ? newest : popup),
        undefined,
      );
  }
}
