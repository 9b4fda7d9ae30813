/*
 * Registers the databases as services and adds them to the container's type. `appDatabase` is made
 * through `databaseAccess`, which therefore has to be available when its factory runs.
 */
import { registerAccountService, registerService, services } from "../foundation/services";
import type { Database } from "./Database";
import { DatabaseAccess } from "./DatabaseAccess";
import { openCoreDatabase } from "./openCoreDatabase";
import type { AppTables } from "./tables/appTables";
import type { CoreTables } from "./tables/coreTables";

/**
 * Merges into the interface of the other module. This adds types only; the registrations below
 * supply the values.
 */
declare module "../foundation/services" {
  interface Services {
    /** What all accounts share. */
    appDatabase: Database<AppTables>;
    /** The account's own data. */
    coreDatabase: Database<CoreTables>;
    databaseAccess: DatabaseAccess;
  }
}

registerService("databaseAccess", () => new DatabaseAccess());
registerService("appDatabase", () => services.databaseAccess.database({ path: "/app_db.db", schema: "app" }));
registerAccountService("coreDatabase", openCoreDatabase);
