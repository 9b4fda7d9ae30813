/*
 * Holds the state of a form in which the link of a video is pasted or typed, and tells its
 * listeners about each change. Both paste and type lead to take, which shows the picture at once
 * and the title when the site has answered. At the end summarize opens the video in the current
 * tab. What the form shows is written through #change.
 */
import { logInfo, logWarning } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { isObject } from "../../foundation/record";
import { services } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import { fetchForPage } from "../../ui/web/fetchForPage";
import { openInCurrentTab } from "../discover/openInCurrentTab";
import { videoIn } from "./videoAddresses";

const tag = "YoutubeSummaryTool";

/** The link of a video that is to be summarised, and what the site tells about it. */
export class VideoLink extends Notifier {
  link = "";
  thumbnailUrl: string | undefined;
  title: string | undefined;
  isBusy = false;
  /** The browser gives no clipboard, so the link is pasted by hand. */
  isTyped = false;

  async paste(): Promise<void> {
    // Clears the former video before the clipboard is read, so that its picture and title don't
    // stand beside a new attempt.
    this.#change({ isBusy: true, link: "", thumbnailUrl: undefined, title: undefined });
    try {
      const copied = await navigator.clipboard.readText();
      // Awaited, so isBusy lasts until the request for the title has ended as well.
      if (copied.trim()) await this.take(copied.trim());
      else showToast(text("youtubeClipboardEmpty"), { type: "error" });
    } catch (error) {
      logInfo(tag, `the browser refuses the clipboard: ${error}`);
      // Reached when readText rejects. A failed title request doesn't lead here, as take catches
      // it itself.
      this.#change({ isTyped: true });
    }
    this.#change({ isBusy: false });
  }

  /** Shows what is known of the link's video. */
  async take(copied: string): Promise<void> {
    const video = videoIn(copied);
    if (!video) {
      showToast(text("youtubeInvalidLink", { link: copied.slice(0, 200) }), { type: "error" });
      return;
    }
    const { id, site } = video;
    // The picture's address follows from the id alone, so it can be shown without waiting for the
    // request below.
    this.#change({
      link: copied,
      thumbnailUrl: `https://${site.pictureHost}/vi/${id}/hqdefault.jpg`,
      title: undefined,
    });
    try {
      const url = `https://${site.titleHost}/embed?dataType=json&url=https://${site.mainHost}/watch?v=${id}`;
      const { status, body } = await fetchForPage({ url, method: "GET" });
      // Any status but 200 leaves this undefined, and the video simply stays without a title.
      const about: unknown = status === 200 ? JSON.parse(body) : undefined;
      // The link may have changed during the request. If a second link was typed meanwhile, the
      // late answer for the first is dropped.
      if (this.link === copied && isObject(about) && typeof about.title === "string")
        this.#change({ title: about.title });
    } catch (error) {
      logWarning(tag, "failure to load video info", error);
    }
  }

  /**
   * Takes over every keystroke but asks the site only once the text is a video's link, so a
   * half-typed one raises no error message.
   */
  type(typed: string): void {
    this.#change({ link: typed, thumbnailUrl: undefined, title: undefined });
    if (videoIn(typed)) void this.take(typed);
  }

  /** Opens the video in the browser, which begins with its summary. Returns false for a link that leads to none. */
  summarize(): boolean {
    services.eventTracker.reportEvent("youtube_summary_summarize_click");
    const video = videoIn(this.link);
    if (!video) {
      showToast(text("youtubeInvalidLink", { link: this.link.slice(0, 200) }), { type: "error" });
      return false;
    }
    // Built anew from the id, so whatever else the pasted link carried is left behind.
    const address = `https://${video.site.phoneHost}/watch?v=${video.id}`;
    void services.visitHistory.recordVisit(address, "");
    void openInCurrentTab(address, undefined, video.id);
    return true;
  }

  /**
   * A field that is left out keeps its value, while one given as undefined is cleared. Listeners
   * are told once per call, after all the values are in place.
   */
  #change(values: Partial<Pick<VideoLink, "link" | "thumbnailUrl" | "title" | "isBusy" | "isTyped">>): void {
    Object.assign(this, values);
    this.notifyListenersSafely();
  }
}
