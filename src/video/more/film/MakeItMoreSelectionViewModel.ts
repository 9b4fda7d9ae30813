import { type ListedMessages, MessageSelection } from "../../../chat/share/MessageSelection";
import { logError, logInfo } from "../../../foundation/log/logger";
import { Notifier } from "../../../foundation/Notifier";
import { services } from "../../../foundation/services";
import { text } from "../../../l10n/texts";
import { showToast } from "../../../ui/overlay/showToast";
import { pages } from "../../../ui/pages/pages";
import { lackOf } from "./lackOf";
import { projectFromMessages } from "./projectFromMessages";

const tag = "mim";

/** Which messages are to be seen in the film. */
export class MakeItMoreSelectionViewModel extends Notifier {
  readonly selection: MessageSelection;
  busy = false;

  constructor(messages: ListedMessages) {
    super();
    this.selection = new MessageSelection(messages, { canEdit: true });
  }

  /** Puts them together and shows the film. */
  async createVideo(): Promise<void> {
    const chosen = this.selection.chosenIds.map((id) => this.selection.row(id));
    if (chosen.length === 0 || this.busy) return;
    services.eventTracker.reportEvent("mim_select_create_video_click", { message_count: String(chosen.length) });
    this.#setBusy(true);
    try {
      const begunAt = Date.now();
      const project = await projectFromMessages(chosen);
      logInfo(tag, `generate task from messages, cost: ${Date.now() - begunAt}`);
      if (!this.disposed) void pages.push("/make_it_more/preview", { project });
    } catch (error) {
      logError(tag, "createVideo", error);
      if (!this.disposed) showToast(text(lackOf(error) ?? "videoNotFinished"), { type: "error" });
    }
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
