import { Notifier } from "../../foundation/Notifier";
import { openUrlExternally } from "../../foundation/requests/webAddresses";
import type { PageHandle } from "../pages/StackEntry";
import { siteNameOf } from "../pictures/siteNameOf";
import { isServicePage } from "./isServicePage";
import { WebFrame } from "./WebFrame";
import { type WebPageArgs, webPageAddress } from "./webPageAddress";

/** In characters: there is no room for more in the bar. The end of a long name says whose site it is. */
const longestName = 28;
const endOf = (name: string) => (name.length > longestName ? `…${name.slice(-longestName)}` : name);

/** A web page within the app, and the way that one has gone from there. */
export class TsWebViewPageViewModel extends Notifier {
  readonly frame: WebFrame;
  readonly #args: WebPageArgs;
  readonly #address: string;
  readonly #page: PageHandle;

  constructor(path: string | undefined, args: WebPageArgs, page: PageHandle) {
    super();
    this.#args = args;
    this.#address = webPageAddress(path, args);
    this.#page = page;
    this.frame = new WebFrame(args.visited, args.index);
    if (args.visited?.length) this.frame.reload();
    else if (!this.#leadsOutside()) this.frame.load(this.#address, args.ledBy);
    this.frame.subscribe(() => this.#follow());
  }

  /** Whose page it is, told by the host: another site can't pass for the service. */
  get title(): string {
    const { address, title } = this.frame.page ?? { address: this.#address, title: "" };
    return isServicePage(new URL(address)) ? (this.#args.title ?? title) : endOf(siteNameOf(address));
  }

  get kept(): WebPageArgs {
    const visited = this.frame.pages.map(({ asked, address, title, ledBy }) => ({ asked, address, title, ledBy }));
    return { ...this.#args, visited, index: this.frame.index };
  }

  /** "Back" ends what loads, once, then turns the pages back. Returns false on the first one. */
  back(): boolean {
    const { frame } = this;
    if (frame.progress === "asked" && frame.page && !frame.wasStopped) frame.stop();
    else if (frame.canGoBack) frame.back();
    else return false;
    return true;
  }

  override dispose(): void {
    this.frame.dispose();
    super.dispose();
  }

  /**
   * Some addresses ask to be opened outside the app. Then this page closes. Without a tap just before, browsers open
   * nothing outside, so the page shows here.
   */
  #leadsOutside(): boolean {
    const isWanted = new URL(this.#address).searchParams.get("client_external") === "true";
    if (!isWanted || !navigator.userActivation?.isActive || !openUrlExternally(this.#address)) return false;
    queueMicrotask(() => this.#page.close()); // it isn't open yet
    return true;
  }

  #follow(): void {
    // It was a download, or for another app.
    if (this.frame.progress === "loaded" && !this.frame.page) this.#page.close();
    this.notifyListenersSafely();
  }
}
