import { joined } from "../foundation/joined";
import { ValueStream } from "../platform/ValueStream";

/** Once something has been loaded it stays, also while it is refreshed and when that fails. */
export type LoadState = "loading" | "failed" | "loaded";

/** Something that several pages load from the service. A call while it loads joins the load. */
export class SharedLoad {
  readonly state = new ValueStream<LoadState>("loading");
  readonly #load: () => Promise<boolean>;
  readonly run = joined(() => this.#run());

  /** `load` returns whether it went well. */
  constructor(load: () => Promise<boolean>) {
    this.#load = load;
  }

  async #run(): Promise<boolean> {
    if (this.state.value === "failed") this.state.set("loading");
    const isLoaded = await this.#load();
    if (isLoaded) this.state.set("loaded");
    else if (this.state.value === "loading") this.state.set("failed");
    return isLoaded;
  }
}
