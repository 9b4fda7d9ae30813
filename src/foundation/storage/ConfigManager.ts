import { logWarning } from "../log/logger";
import { type KeyValueStore, kindOf, type StoredKind, type StoredKinds, type StoredValue } from "./KeyValueStore";
import { configKeys, configStorageKey, type TsConfigKey } from "./TsConfigKey";

/** `true` as a default stands for any truth value, "auto" for any text. */
type Widened<Value> = Value extends boolean
  ? boolean
  : Value extends number
    ? number
    : Value extends string
      ? string
      : readonly string[];

/** Typed access to the settings and flags that `TsConfigKey` names. */
export class ConfigManager {
  readonly #store: KeyValueStore;

  constructor(store: KeyValueStore) {
    this.#store = store;
  }

  /** The stored value, or the default when there is none or one of another kind. */
  readConfigValue<Value extends StoredValue>(key: TsConfigKey, defaultValue: Value): Widened<Value> {
    return (this.readConfigValueOrNull(key, kindOf(defaultValue)) ?? defaultValue) as Widened<Value>;
  }

  /** The stored value, or undefined when there is none or one of another kind. Without a kind any value counts. */
  readConfigValueOrNull<Kind extends StoredKind = StoredKind>(
    key: TsConfigKey,
    kind?: Kind,
  ): StoredKinds[Kind] | undefined {
    try {
      return this.#store.readValue(configStorageKey(key), isAccountAware(key), kind);
    } catch (error) {
      logWarning("ConfigManager", "get config error", error);
      return undefined;
    }
  }

  /** Undefined removes the value. */
  writeConfigValue(key: TsConfigKey, value: StoredValue | undefined): Promise<void> {
    const storageKey = configStorageKey(key);
    if (value === undefined) return this.#store.removeKey(storageKey, isAccountAware(key));
    return this.#store.writeValue(storageKey, value, isAccountAware(key));
  }
}

function isAccountAware(key: TsConfigKey): boolean {
  return configKeys[key] === "account";
}
