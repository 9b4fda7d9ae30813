import { Notifier } from "../../../foundation/Notifier";

export type RefreshStatus = "idle" | "ready" | "refreshing" | "completed" | "failed";
export type LoadStatus = "idle" | "loading" | "noMore" | "failed";

const outcomeShownFor = 600;

/** Where the refreshing and the loading of a paged list stand. Its view model owns it and tells how they ended. */
export class RefreshController extends Notifier {
  #header: RefreshStatus = "idle";
  #footer: LoadStatus = "idle";

  get header(): RefreshStatus {
    return this.#header;
  }

  get footer(): LoadStatus {
    return this.#footer;
  }

  setHeader(status: RefreshStatus): void {
    if (status === this.#header) return;
    this.#header = status;
    this.notifyListenersSafely();
  }

  setFooter(status: LoadStatus): void {
    if (status === this.#footer) return;
    this.#footer = status;
    this.notifyListenersSafely();
  }

  refreshCompleted(): void {
    this.#endRefresh("completed");
  }

  refreshFailed(): void {
    this.#endRefresh("failed");
  }

  loadComplete(): void {
    this.setFooter("idle");
  }

  loadNoData(): void {
    this.setFooter("noMore");
  }

  loadFailed(): void {
    this.setFooter("failed");
  }

  /** Nothing to show when the list was refreshed without the user's pull. */
  #endRefresh(outcome: "completed" | "failed"): void {
    if (this.#header !== "refreshing") return;
    this.setHeader(outcome);
    setTimeout(() => this.setHeader("idle"), outcomeShownFor);
  }
}
