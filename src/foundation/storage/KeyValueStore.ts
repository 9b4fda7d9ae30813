import { currentAccount } from "../account";
import { logInfo, logWarning } from "../log/logger";

/** The kinds of value that a key can hold. */
export interface StoredKinds {
  string: string;
  boolean: boolean;
  number: number;
  list: readonly string[];
}
export type StoredKind = keyof StoredKinds;
export type StoredValue = StoredKinds[StoredKind];

export function kindOf(value: unknown): StoredKind {
  return Array.isArray(value) ? "list" : (typeof value as StoredKind);
}

/**
 * Small lasting values. Each account sees its own, unless a call says that the value belongs to the device
 * (`accountAware` false). Nothing is kept in memory, so a change in another tab is seen at once.
 */
export class KeyValueStore {
  readonly #storage: Storage;

  constructor(storage: Storage = localStorage) {
    this.#storage = storage;
  }

  readString(key: string, accountAware = true): string | undefined {
    return this.readValue(key, accountAware, "string");
  }

  readBool(key: string, accountAware = true): boolean | undefined {
    return this.readValue(key, accountAware, "boolean");
  }

  readInt(key: string, accountAware = true): number | undefined {
    return this.readValue(key, accountAware, "number");
  }

  /** What can't be read or is of another kind, such as a value that another app left under the key, is absent. */
  readValue<Kind extends StoredKind>(key: string, accountAware: boolean, kind?: Kind): StoredKinds[Kind] | undefined {
    const json = this.#storage.getItem(scopedKey(key, accountAware));
    if (json === null) return undefined;
    try {
      const value: StoredKinds[Kind] = JSON.parse(json);
      if (!kind || kindOf(value) === kind) return value;
      logWarning("StorageManager", `"${key}" holds a ${kindOf(value)}, not a ${kind}`);
    } catch (error) {
      logWarning("StorageManager", `"${key}" can't be read`, error);
    }
    return undefined;
  }

  writeString(key: string, value: string, accountAware = true): Promise<void> {
    return this.writeValue(key, value, accountAware);
  }

  writeBool(key: string, value: boolean, accountAware = true): Promise<void> {
    logInfo("StorageManager", `kvSetBool: Set ${key} to ${value} (accountAware = ${accountAware})`);
    return this.writeValue(key, value, accountAware);
  }

  writeInt(key: string, value: number, accountAware = true): Promise<void> {
    logInfo("StorageManager", `kvSetInt: Set ${key} to ${value} (accountAware = ${accountAware})`);
    return this.writeValue(key, value, accountAware);
  }

  /** A read after the call sees the new value. When the browser's storage is full, only the promise fails. */
  async writeValue(key: string, value: StoredValue, accountAware: boolean): Promise<void> {
    this.#storage.setItem(scopedKey(key, accountAware), JSON.stringify(value));
  }

  async removeKey(key: string, accountAware = true): Promise<void> {
    this.#storage.removeItem(scopedKey(key, accountAware));
  }

  /** Names this installation. It stays the same for every account that signs in. */
  get localDeviceId(): string {
    const stored = this.readString("LocalDeviceId", false);
    if (stored !== undefined) return stored;
    const id = crypto.randomUUID();
    void this.writeString("LocalDeviceId", id, false);
    logInfo("env", `generated device id ${id.slice(0, 8)}…`); // whole, it would open a visitor's account
    return id;
  }

  /** When this was first asked, in milliseconds since the epoch. */
  get localDeviceIdCreateTime(): number {
    const stored = this.readInt("LocalDeviceIdCreateTime", false);
    if (stored !== undefined) return stored;
    const now = Date.now();
    void this.writeInt("LocalDeviceIdCreateTime", now, false);
    return now;
  }
}

function scopedKey(key: string, accountAware: boolean): string {
  return accountAware ? `${currentAccount.value.uid}_${key}` : key;
}
