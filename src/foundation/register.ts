/*
 * Connects service names with the classes behind them: the interface gives `services` its types,
 * and the calls below hand over a factory for each name. The two halves belong together, so a new
 * service needs an entry in both.
 */
import { ConnectionManager } from "./device/ConnectionManager";
import { TimeZoneManager } from "./device/TimeZoneManager";
import { RemoteConfigManager } from "./remoteConfig/RemoteConfigManager";
import { EventTracker } from "./reports/EventTracker";
import { InstallReports } from "./reports/InstallReports";
import { ApiClient } from "./requests/ApiClient";
import { StreamingApiClient } from "./requests/StreamingApiClient";
import { registerService } from "./services";
import { FileCache } from "./storage/FileCache";
import { KeyValueStore } from "./storage/KeyValueStore";

/**
 * Merges these properties into the `Services` interface of `./services`. This is for the type
 * checker alone and creates nothing when the app runs.
 */
declare module "./services" {
  interface Services {
    apiClient: ApiClient;
    connectionManager: ConnectionManager;
    eventTracker: EventTracker;
    /** Files that any area keeps under a key. */
    fileCache: FileCache;
    /** Pictures from the web. */
    imageCache: FileCache;
    installReports: InstallReports;
    keyValueStore: KeyValueStore;
    remoteConfigManager: RemoteConfigManager;
    streamingApiClient: StreamingApiClient;
    timeZoneManager: TimeZoneManager;
  }
}

registerService("apiClient", () => new ApiClient());
registerService("connectionManager", () => new ConnectionManager());
registerService("eventTracker", () => new EventTracker());
registerService("fileCache", () => new FileCache("tessor_cache", { maxDays: 30 }));
// The same class as for `fileCache`, but under its own name and with tighter limits: 7 days
// instead of 30, and a cap of 500 files where the other passes none.
registerService("imageCache", () => new FileCache("TessorImageCacheManager", { maxDays: 7, maxFiles: 500 }));
registerService("installReports", () => new InstallReports());
registerService("keyValueStore", () => new KeyValueStore());
registerService("remoteConfigManager", () => new RemoteConfigManager());
registerService("streamingApiClient", () => new StreamingApiClient());
registerService("timeZoneManager", () => new TimeZoneManager());
