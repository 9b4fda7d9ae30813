import { joined } from "../foundation/joined";
import { ValueStream } from "../platform/ValueStream";

/** Once something is "loaded", it stays so while it's refreshed, and when that fails. */
export type LoadState = "loading" | "failed" | "loaded";

/** Something that several pages load from the service. Calling `run` during a load joins that load. */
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
