import { currentAccount } from "../account";
import { deepEquals } from "../deepEquals";
import { joined } from "../joined";
import { logWarning } from "../log/logger";
import { Notifier } from "../Notifier";
import { services } from "../services";
import { useNotifier } from "../useNotifier";
import type { StoredValue } from "./KeyValueStore";
import { type Setting, type SettingName, type SettingValue, settingKey, settings } from "./settings";

const listeners = new Set<() => void>();

/** Tells of each change of a setting, also by another tab, and of another account's settings taking their place. */
const settingChanges = {
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    const stopFollowingAccount = currentAccount.subscribe(listener);
    return () => {
      listeners.delete(listener);
      stopFollowingAccount();
    };
  },
};

function tellChange(): void {
  for (const listener of [...listeners]) listener();
}

if (typeof window !== "undefined") addEventListener("storage", tellChange);

/** The stored value, or the setting's standard. */
export function readSetting<Name extends SettingName>(name: Name): SettingValue<Name> {
  const { ofAccount, accepts, standard }: Setting<StoredValue | undefined> = settings[name];
  const stored = services.keyValueStore.readValue(settingKey(name), ofAccount);
  if (stored !== undefined && accepts(stored)) return stored as SettingValue<Name>;
  if (stored !== undefined) logWarning("ConfigManager", `get config error: ${name}`);
  return standard as SettingValue<Name>;
}

/** Tells that the browser has no room for what the user has chosen. */
export const unstoredChoices = new Notifier();

/** Once for a tap that sets several. */
const tellUnstored = joined(async () => {
  unstoredChoices.notifyListenersSafely();
  await new Promise((resolve) => setTimeout(resolve));
});

/** A read after the call has the new value. Undefined brings the standard back. Fails when the storage is full. */
export async function writeSetting<Name extends SettingName>(
  name: Name,
  value: SettingValue<Name> | undefined,
): Promise<void> {
  const { keyValueStore } = services;
  const { ofAccount, isChosen }: Setting<StoredValue | undefined> = settings[name];
  const written =
    value === undefined
      ? keyValueStore.removeKey(settingKey(name), ofAccount)
      : keyValueStore.writeValue(settingKey(name), value, ofAccount);
  tellChange();
  try {
    await written;
  } catch (error) {
    if (isChosen) void tellUnstored();
    throw error;
  }
}

/** Tells the value now and each time it is another one. */
export function followSetting<Name extends SettingName>(
  name: Name,
  follower: (value: SettingValue<Name>) => void,
): () => void {
  let last = readSetting(name);
  follower(last);
  return settingChanges.subscribe(() => {
    const value = readSetting(name);
    if (deepEquals(value, last)) return;
    last = value;
    follower(value);
  });
}

/** The setting in a component, which draws again when it changes. */
export function useSetting<Name extends SettingName>(name: Name): SettingValue<Name> {
  return useNotifier(settingChanges, () => readSetting(name));
}
