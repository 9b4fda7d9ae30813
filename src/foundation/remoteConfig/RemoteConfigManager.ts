import { ValueStream } from "../../platform/ValueStream";
import { deepEquals } from "../deepEquals";
import { isDebugBuild } from "../isDebugBuild";
import { joined } from "../joined";
import { logInfo, logWarning } from "../log/logger";
import { anyJson, integer, mapOf, type RecordOf, record, text } from "../record";
import { services } from "../services";
import { startRecord } from "../startRecord";

const tag = "firebase";
const storageKey = "remote_config";
const minute = 60_000;

const flagsCodec = mapOf(anyJson);
const RemoteConfig = record("RemoteConfig", {
  flags: flagsCodec,
  /** When the flags arrived, in milliseconds since the epoch. */
  fetchTime: integer,
  fetchStatus: text,
});
type RemoteConfig = RecordOf<typeof RemoteConfig>;

/**
 * Flags by which the app can be changed from outside. The last ones stay in force until others arrive, also across
 * restarts, so nobody has to wait for them.
 */
export class RemoteConfigManager {
  /** The flags that the latest fetch has changed. What shows something that depends on a flag follows it. */
  readonly updatedKeys = new ValueStream<ReadonlySet<string>>(new Set());
  #config = restore();

  /** A flag that is not there is off. */
  readRemoteFlag(key: string): boolean {
    return this.#config.flags[key] === true;
  }

  /** Fetches the flags, unless they are still fresh. Never fails. */
  readonly checkRemoteConfigUpdate = joined(() => this.#update());

  async #update(): Promise<void> {
    const { remoteFlagsAddress, localService } = startRecord();
    const address = remoteFlagsAddress ?? (localService ? "/api/remote_flags" : undefined);
    const { flags, fetchTime, fetchStatus } = this.#config;
    const age = Date.now() - fetchTime;
    const isFresh = age >= 0 && age < (isDebugBuild() ? 5 : 6 * 60) * minute;
    logInfo(tag, `tryUpdateRemoteConfig time: ${new Date(fetchTime).toISOString()} status: ${fetchStatus}`);
    if (!address || isFresh) return;
    try {
      const response = await fetch(address, { credentials: "omit", signal: AbortSignal.timeout(30_000) });
      if (!response.ok) throw new Error(`unexpected status ${response.status}`);
      const fetched = flagsCodec.read(await response.json());
      this.#keep({ flags: fetched, fetchTime: Date.now(), fetchStatus: "success" });
      const keys = Object.keys({ ...flags, ...fetched });
      this.updatedKeys.set(new Set(keys.filter((key) => !deepEquals(flags[key], fetched[key]))));
      logInfo(tag, `remote config updated: ${[...this.updatedKeys.value]}`);
    } catch (error) {
      logWarning(tag, "tryUpdateRemoteConfig error: ", error);
      this.#keep({ ...this.#config, fetchStatus: "failure" });
    }
  }

  #keep(config: RemoteConfig): void {
    this.#config = config;
    void services.keyValueStore.writeString(storageKey, JSON.stringify(RemoteConfig.write(config)), false);
  }
}

function restore(): RemoteConfig {
  try {
    const stored = services.keyValueStore.readString(storageKey, false);
    if (stored) return RemoteConfig.read(JSON.parse(stored));
  } catch (error) {
    logWarning(tag, "the stored flags can't be read", error);
  }
  return { flags: {}, fetchTime: 0, fetchStatus: "no fetch yet" };
}
