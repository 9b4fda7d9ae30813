import { ValueStream } from "../platform/ValueStream";

/** Once something has been loaded it stays, also while it is refreshed and when that fails. */
export type LoadState = "loading" | "failed" | "loaded";

/** Something that several pages load from the service. Who asks while a load is under way joins it. */
export class SharedLoad {
  readonly state = new ValueStream<LoadState>("loading");
  readonly #load: () => Promise<boolean>;
  #running?: Promise<boolean> | undefined;

  /** `load` answers whether it went well. */
  constructor(load: () => Promise<boolean>) {
    this.#load = load;
  }

  run(): Promise<boolean> {
    this.#running ??= this.#run();
    return this.#running;
  }

  async #run(): Promise<boolean> {
    if (this.state.value === "failed") this.state.set("loading");
    const isLoaded = await this.#load();
    this.#running = undefined;
    if (isLoaded) this.state.set("loaded");
    else if (this.state.value === "loading") this.state.set("failed");
    return isLoaded;
  }
}
