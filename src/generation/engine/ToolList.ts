import { clientLocale } from "../../foundation/device/clientLocale";
import { joined } from "../../foundation/joined";
import { logWarning } from "../../foundation/log/logger";
import type { Codec } from "../../foundation/record";
import { services } from "../../foundation/services";
import { until } from "../../foundation/until";
import { ValueStream } from "../../platform/ValueStream";

const hourMs = 60 * 60 * 1000;

interface ToolListState<Item> {
  /** Empty until the device's last list has been read, which takes a moment. */
  readonly items: readonly Item[];
  readonly loading: boolean;
  /** The last attempt failed. The items are the ones from before. */
  readonly hasError: boolean;
}

interface ToolListSource<Wire, Item> {
  /** The key under which the device keeps it. */
  readonly storedAs: string;
  readonly codec: Codec<readonly Wire[]>;
  /** Returns nothing when the service doesn't. */
  fetch(): Promise<readonly Wire[] | undefined>;
  /** What can be made of the service's list. */
  convert(list: readonly Wire[]): readonly Item[];
  /** What is on offer before the service has answered for the first time. */
  builtIn(): readonly Item[];
}

/** Something that the service offers, with the last known list until a newer one is there. */
export class ToolList<Wire, Item> {
  readonly state = new ValueStream<ToolListState<Item>>({ items: [], loading: false, hasError: false });
  readonly #source: ToolListSource<Wire, Item>;
  readonly #refreshOnce = joined(() => this.#refresh());
  /** Which list this is, and since when. */
  #latest = { locale: "", at: 0 };

  constructor(source: ToolListSource<Wire, Item>) {
    this.#source = source;
  }

  /** What is on offer, as soon as anything is known of it. */
  async ready(): Promise<readonly Item[]> {
    void this.refresh();
    await until(this.state, () => this.state.value.items.length > 0 || !this.state.value.loading);
    return this.state.value.items;
  }

  /** Asks the service unless it answered within the last hour. Never fails. */
  refresh(): Promise<void> {
    const { locale, at } = this.#latest;
    const { items, hasError } = this.state.value;
    const isFresh = locale === clientLocale() && Date.now() - at < hourMs;
    if (isFresh && !hasError && items.length > 0) return Promise.resolve();
    return this.#refreshOnce();
  }

  async #refresh(): Promise<void> {
    this.#show({ loading: true });
    if (this.state.value.items.length === 0)
      this.#show({ items: (await this.#readStored()) ?? this.#source.builtIn() });
    const locale = clientLocale();
    const list = await this.#source.fetch();
    if (!list) return this.#show({ loading: false, hasError: true });
    this.#latest = { locale, at: Date.now() };
    this.#show({ items: this.#source.convert(list), loading: false, hasError: false });
    void this.#store(list);
  }

  async #readStored(): Promise<readonly Item[] | undefined> {
    const { storedAs, codec, convert } = this.#source;
    try {
      const stored = await services.fileCache.getFile(storedAs);
      const items = stored && convert(codec.read(JSON.parse(await stored.text())));
      return items?.length ? items : undefined;
    } catch (error) {
      logWarning("ImageToolsProvider", `${storedAs}: cache load failed, use default, e: ${error}`, error);
      return undefined;
    }
  }

  async #store(list: readonly Wire[]): Promise<void> {
    const { storedAs, codec } = this.#source;
    try {
      await services.fileCache.putFile(storedAs, new Blob([JSON.stringify(codec.write(list))]));
    } catch (error) {
      logWarning("ImageToolsProvider", `"${storedAs}" is not stored`, error);
    }
  }

  #show(changes: Partial<ToolListState<Item>>): void {
    this.state.set({ ...this.state.value, ...changes });
  }
}
