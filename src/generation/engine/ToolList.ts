import { clientLocale } from "../../foundation/device/clientLocale";
import { joined } from "../../foundation/joined";
import { logError, logInfo, logTrace, logWarning } from "../../foundation/log/logger";
import type { Codec } from "../../foundation/record";
import { services } from "../../foundation/services";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";

const tag = "ImageToolsProvider";
const hourMs = 60 * 60 * 1000;

interface ToolListState<Item> {
  readonly items: readonly Item[];
  readonly loading: boolean;
  /** False until the device's last list has been read, which takes a moment. */
  readonly loaded: boolean;
  /** The last attempt failed. The items are the ones from before. */
  readonly hasError: boolean;
  /** When the service last answered. */
  readonly lastUpdated: number;
}

interface ToolListSource<Wire, Item> {
  /** What the log calls its refresh. */
  readonly refreshName: string;
  /** What the log says of a refresh while another one runs. */
  readonly busyNote?: string;
  /** The key under which the device keeps it. */
  readonly storedAs: string;
  readonly codec: Codec<readonly Wire[]>;
  /** Returns nothing when the service's answer has no list, and throws when there is no answer. */
  fetch(): Promise<readonly Wire[] | undefined>;
  /** What can be made of the service's list. */
  convert(list: readonly Wire[]): readonly Item[];
  /** What is on offer before the service has answered for the first time. */
  builtIn(): readonly Item[];
}

/** Something that the service offers, with the last known list until a newer one is there. */
export class ToolList<Wire, Item> {
  readonly state = new ValueStream<ToolListState<Item>>({
    items: [],
    loading: false,
    loaded: false,
    hasError: false,
    lastUpdated: 0,
  });
  readonly #source: ToolListSource<Wire, Item>;
  readonly #refreshOnce = joined(() => this.#refresh());
  /** The language of the latest list. */
  #locale = "";

  constructor(source: ToolListSource<Wire, Item>) {
    this.#source = source;
  }

  /** What is on offer, as soon as anything is known of it. */
  async ready(): Promise<readonly Item[]> {
    void this.refresh();
    await until(this.state, () => this.state.value.loaded);
    return this.state.value.items;
  }

  /** Asks the service unless it answered within the last hour. Never fails. */
  refresh(): Promise<void> {
    const { refreshName, busyNote = "loading" } = this.#source;
    const { items, loading, hasError, lastUpdated } = this.state.value;
    const isFresh = this.#locale === clientLocale() && Math.abs(Date.now() - lastUpdated) < hourMs;
    if (loading) logTrace(tag, `${refreshName}: ${busyNote}`);
    else if (isFresh && !hasError && items.length > 0) {
      logTrace(tag, `${refreshName}: loaded, lastUpdated: ${new Date(lastUpdated).toISOString()}`);
      return Promise.resolve();
    }
    return this.#refreshOnce();
  }

  async #refresh(): Promise<void> {
    const { refreshName, fetch, convert } = this.#source;
    logInfo(tag, `${refreshName}: start`);
    this.#show({ loading: true });
    if (!this.state.value.loaded) this.#show({ items: await this.#readStored(), loaded: true });
    const locale = clientLocale();
    try {
      const list = await fetch();
      if (!list) throw new Error("No data");
      const items = convert(list);
      logTrace(tag, `${refreshName}: fetch success, models: ${items.length}`);
      this.#locale = locale;
      this.#show({ items, loading: false, hasError: false, lastUpdated: Date.now() });
      void this.#store(list);
    } catch (error) {
      logError(tag, `${refreshName}: fetch failed, error: ${error}`, error);
      this.#show({ loading: false, hasError: true });
    }
  }

  /** The device's last list, or else what is built in. */
  async #readStored(): Promise<readonly Item[]> {
    const { refreshName, storedAs, codec, convert, builtIn } = this.#source;
    logTrace(tag, `${refreshName}: load from cache`);
    try {
      const stored = await services.fileCache.getFile(storedAs);
      if (!stored) throw new Error("No cache");
      const items = convert(codec.read(JSON.parse(await stored.text())));
      if (items.length === 0) throw new Error("No data");
      logTrace(tag, `${refreshName}: cache loaded, models: ${items.length}`);
      return items;
    } catch (error) {
      logWarning(tag, `${refreshName}: cache load failed, use default, e: ${error}`, error);
      return builtIn();
    }
  }

  async #store(list: readonly Wire[]): Promise<void> {
    const { storedAs, codec } = this.#source;
    try {
      await services.fileCache.putFile(storedAs, new Blob([JSON.stringify(codec.write(list))]));
    } catch (error) {
      logWarning(tag, `"${storedAs}" is not stored`, error);
    }
  }

  #show(changes: Partial<ToolListState<Item>>): void {
    this.state.set({ ...this.state.value, ...changes });
  }
}
