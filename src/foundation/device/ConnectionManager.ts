import { isOnline, onConnectivityChange } from "../../platform/connectivity";
import { ValueStream } from "../../platform/ValueStream";
import { logInfo } from "../log/logger";

export type NetWorkStatus = "connected" | "none";

export class ConnectionManager {
  /** Connected until the first look says otherwise. */
  readonly status = new ValueStream<NetWorkStatus>("connected");
  #started = false;

  /** Every page that needs it may call this; one watch serves all. */
  startConnectionWatch(): void {
    if (this.#started) return;
    this.#started = true;
    this.refreshConnectivity();
    onConnectivityChange(() => logInfo("ConnectionManager", `_onConnectivityChanged: ${this.refreshConnectivity()}`));
  }

  refreshConnectivity(): NetWorkStatus {
    this.status.set(isOnline() ? "connected" : "none");
    return this.status.value;
  }
}
