import { deepEquals } from "../foundation/deepEquals";
import { logWarning } from "../foundation/log/logger";
import type { Codec } from "../foundation/record";
import { services } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";

/** A value that the device keeps as JSON: one for each account, or one for everybody. Undefined while there is none. */
export class KeptValue<T> extends ValueStream<T | undefined> {
  readonly #key: string;
  readonly #codec: Codec<T>;
  readonly #ofAccount: boolean;

  constructor(key: string, codec: Codec<T>, { ofAccount }: { ofAccount: boolean }) {
    super(undefined);
    this.#key = key;
    this.#codec = codec;
    this.#ofAccount = ofAccount;
  }

  /** Takes the stored value, if there is one. Throws when it can't be read. */
  restore(): void {
    const stored = services.keyValueStore.readString(this.#key, this.#ofAccount);
    if (stored) this.set(this.#codec.read(JSON.parse(stored)));
  }

  /** Publishes the value and stores it. Undefined removes the stored one. */
  keep(value: T | undefined): void {
    if (value !== undefined && deepEquals(value, this.value)) return;
    this.set(value);
    this.#store(value).catch((error) => logWarning("config", `"${this.#key}" is not stored`, error));
  }

  #store(value: T | undefined): Promise<void> {
    const { keyValueStore } = services;
    if (value === undefined) return keyValueStore.removeKey(this.#key, this.#ofAccount);
    return keyValueStore.writeString(this.#key, JSON.stringify(this.#codec.write(value)), this.#ofAccount);
  }
}
