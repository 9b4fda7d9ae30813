import { here, realAddress } from "./addresses";
import { facts } from "./facts";

/*
 * Websockets pass no worker, so the bridge leads them through the host.
 */
const Native = WebSocket;

self.WebSocket = class WebSocket extends Native {
  readonly #address: string;

  constructor(address: string | URL, protocols: string | string[] = []) {
    const { href, hostname } = realAddress(address);
    const url = href.replace(/^http/, "ws");
    const viaHost = `${here.replace("http", "ws")}/_host/socket?${encodeURIComponent(url)}`;
    const isForHost = !facts.domains || facts.domains.some((domain) => `.${hostname}`.endsWith(domain));
    super(isForHost ? viaHost : url, protocols);
    this.#address = url;
    // Refused: other sites have pushed its cookie out. Any request brings it back before the page tries again.
    this.addEventListener("error", () => void fetch(`${here}/_host/written`).catch(() => {}));
  }

  override get url(): string {
    return this.#address;
  }
};
