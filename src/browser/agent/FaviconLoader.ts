import { logError, logInfo } from "../../foundation/log/logger";
import { Notifier } from "../../foundation/Notifier";
import { services } from "../../foundation/services";
import type { AgentSource } from "./agentMessages";
import { getFaviconList } from "./searchAgentApi";

/** Brings the icons of a run's sources, many with one request. Each site is asked for once. */
export class FaviconLoader extends Notifier {
  /** How many times icons have come. */
  loads = 0;
  readonly #manager = services.faviconManager;
  readonly #known = new Set<string>();
  #pending = new Set<string>();
  #isLoading = false;

  /** A source can bring its icon along. */
  async request(sources: readonly AgentSource[]): Promise<void> {
    for (const { url, favicon } of sources) {
      if (!url || !URL.canParse(url)) continue;
      const { hostname } = new URL(url);
      if (!hostname || this.#known.has(hostname)) continue;
      this.#known.add(hostname);
      if (favicon) void this.#manager.putFavicon(url, favicon).then(() => this.#tell());
      else this.#pending.add(hostname);
    }
    if (this.#isLoading) return;
    this.#isLoading = true;
    while (this.#pending.size > 0 && !this.disposed) await this.#load();
    this.#isLoading = false;
  }

  async #load(): Promise<void> {
    const hosts = [...this.#pending];
    this.#pending = new Set();
    logInfo("SearchAgent", `loading icon: ${hosts.length}`);
    const { data, error } = await getFaviconList({ hostnameList: hosts });
    if (this.disposed) return;
    if (!data) {
      logError("SearchAgent", "error loading favicons", error);
      for (const host of hosts) this.#known.delete(host); // they are asked for again with the next sources
      return;
    }
    const icons = data.faviconList.filter(({ base64Data }) => base64Data.startsWith("data:image/"));
    await Promise.all(icons.map((icon) => this.#manager.putFavicon(`https://${icon.hostname}/`, icon.base64Data)));
    logInfo("SearchAgent", `icon loaded: ${icons.length}`);
    if (icons.length > 0) this.#tell();
  }

  #tell(): void {
    this.loads += 1;
    this.notifyListenersSafely();
  }
}
