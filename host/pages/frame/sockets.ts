import { realAddress } from "./addresses";

/*
 * Websockets and scripts of their own pass no worker by their real address: the one are led through the host, the
 * others come from the page's own name.
 */
const Native = WebSocket;

window.WebSocket = class WebSocket extends Native {
  readonly #address: string;

  constructor(address: string | URL, protocols: string | string[] = []) {
    const { href } = realAddress(address);
    const url = href.replace(/^http/, "ws");
    super(`${location.origin.replace("http", "ws")}/_host/socket?${encodeURIComponent(url)}`, protocols);
    this.#address = url;
    // Refused: other sites have pushed its cookie out. Any request brings it back before the page tries again.
    this.addEventListener("error", () => void fetch("/_host/written").catch(() => {}));
  }

  override get url(): string {
    return this.#address;
  }
};
