import { ConnectionManager } from "./device/ConnectionManager";
import { PermissionHelper } from "./device/PermissionHelper";
import { TimeZoneManager } from "./device/TimeZoneManager";
import { EventTracker } from "./reports/EventTracker";
import { InstallReports } from "./reports/InstallReports";
import { ApiClient } from "./requests/ApiClient";
import { StreamingApiClient } from "./requests/StreamingApiClient";
import { registerService, services } from "./services";
import { ConfigManager } from "./storage/ConfigManager";
import { FileCache } from "./storage/FileCache";
import { KeyValueStore } from "./storage/KeyValueStore";

declare module "./services" {
  interface Services {
    apiClient: ApiClient;
    configManager: ConfigManager;
    connectionManager: ConnectionManager;
    eventTracker: EventTracker;
    /** Files that any area keeps under a key. */
    fileCache: FileCache;
    /** Pictures from the web. */
    imageCache: FileCache;
    installReports: InstallReports;
    keyValueStore: KeyValueStore;
    permissionHelper: PermissionHelper;
    streamingApiClient: StreamingApiClient;
    timeZoneManager: TimeZoneManager;
  }
}

registerService("apiClient", () => new ApiClient());
registerService("configManager", () => new ConfigManager(services.keyValueStore));
registerService("connectionManager", () => new ConnectionManager());
registerService("eventTracker", () => new EventTracker());
registerService("fileCache", () => new FileCache("tessor_cache", { maxDays: 30 }));
registerService("imageCache", () => new FileCache("TessorImageCacheManager", { maxDays: 7, maxFiles: 500 }));
registerService("installReports", () => new InstallReports());
registerService("keyValueStore", () => new KeyValueStore());
registerService("permissionHelper", () => new PermissionHelper());
registerService("streamingApiClient", () => new StreamingApiClient());
registerService("timeZoneManager", () => new TimeZoneManager());
