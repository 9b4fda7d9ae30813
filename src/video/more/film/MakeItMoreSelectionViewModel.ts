/*
 * Holds the selection of messages for one conversation and turns it into a film project.
 * createVideo() reads the choice, sets busy, waits for the project and then opens the preview, or
 * shows a toast if that fails. The selection belongs to this object and is disposed with it.
 */
import { logError, logInfo } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { text } from "../../../l10n/texts";
import { hapticImpact } from "../../../platform/haptics";
import { showToast } from "../../../ui/overlay/showToast";
import { pages } from "../../../ui/pages/pages";
import type { FilmPlace } from "../routes";
import { FilmSelection } from "./FilmSelection";
import { lackOf } from "./lackOf";
import { projectFromMessages } from "./projectFromMessages";

const tag = "mim";

/** The choice of the messages for a film. */
export class MakeItMoreSelectionViewModel extends Notifier {
  readonly kept: FilmPlace;
  readonly selection: FilmSelection;
  busy = false;

  constructor({ conversationId }: FilmPlace) {
    super();
    this.kept = { conversationId };
    this.selection = new FilmSelection(conversationId);
  }

  /** Puts the chosen messages together and opens the film's preview. */
  async createVideo(): Promise<void> {
    const { chosen } = this.selection;
    // No await stands between this check and #setBusy(true), so a second tap can't start a second
    // project.
    if (chosen.length === 0 || this.busy) return;
    hapticImpact("medium");
    services.eventTracker.reportEvent("mim_select_create_video_click", { message_count: String(chosen.length) });
    this.#setBusy(true);
    try {
      const begunAt = Date.now();
      void this.selection.keep();
      const project = await projectFromMessages(this.kept.conversationId, chosen);
      logInfo(tag, `generate task from messages, cost: ${Date.now() - begunAt}`);
      // The view model may have been disposed during the wait. Then neither the preview nor the
      // toast may appear.
      if (!this.disposed) void pages.push("/make_it_more/preview", { ...this.kept, project });
    } catch (error) {
      logError(tag, "createVideo", error);
      if (!this.disposed) showToast(text(lackOf(error) ?? "generationFailed"), { type: "error" });
    }
    // Reached after a failure too, since the catch block doesn't throw again. Otherwise the list
    // would stay inert.
    this.#setBusy(false);
  }

  override dispose(): void {
    super.dispose();
    this.selection.dispose();
  }

  #setBusy(busy: boolean): void {
    this.busy = busy;
    this.notifyListenersSafely();
  }
}
