import { logInfo, logWarning } from "../foundation/log/logger";
import { services } from "../foundation/services";
import { Database } from "./Database";
import type { DatabaseAccess } from "./DatabaseAccess";
import { refillConversations } from "./refillConversations";
import type { Connection } from "./SqliteDriver";
import type { AppTables } from "./tables/appTables";
import type { CoreTables } from "./tables/coreTables";
import type { Opening } from "./worker/DatabaseRequest";

/** Gives out the two databases: the one of the signed-in account and the one that all accounts share. */
export class StorageManager {
  readonly #access: DatabaseAccess;
  readonly appDatabase: Database<AppTables>;
  #coreDatabase?: Database<CoreTables>;

  constructor(access: DatabaseAccess) {
    this.#access = access;
    this.appDatabase = new Database(() => access.connect({ path: "/app_db.db", schema: "app" }, () => {}));
    let steppedBack = false;
    access.state.subscribe((state) => {
      if (state === "owner" && steppedBack) {
        this.appDatabase.runWatchesAgain();
        this.#coreDatabase?.runWatchesAgain();
      }
      steppedBack = state === "steppedBack";
    });
  }

  /** Ask for it at every use: it is another one after a sign-out. */
  get coreDatabase(): Database<CoreTables> {
    this.#coreDatabase ??= new Database(() => this.#openUserDatabase());
    return this.#coreDatabase;
  }

  async closeUserDatabase(): Promise<void> {
    const database = this.#coreDatabase;
    this.#coreDatabase = undefined;
    await database?.close();
  }

  /** Opens the account's database before the first screen needs it. */
  async prepareUserDatabase(): Promise<void> {
    await this.coreDatabase.run((sql) => sql.selectFrom("conversation_entities").select("id").limit(1).execute());
    logInfo("database", "initDB completed");
  }

  #openUserDatabase(): Connection {
    const uid = services.accountSession.activeUserUid;
    if (!uid) throw new Error("uid is empty when init db");
    logInfo("database", `openConnection uid: ${uid}`);
    void navigator.storage.persist(); // else the browser may clear everything when space is short
    return this.#access.connect({ path: `/${encodeURIComponent(uid)}/core.db`, schema: "core" }, (opening) =>
      this.#userDatabaseOpened(opening),
    );
  }

  #userDatabaseOpened({ from, to, replaced }: Opening): void {
    if (from !== 0 && from !== to) logInfo("CoreDatabase", `onUpgrade from:${from} to:${to}`);
    logInfo("CoreDatabase", "beforeOpen");
    if (replaced) void this.#refill();
  }

  async #refill(): Promise<void> {
    logWarning("CoreDatabase", "The file was damaged. A new one has taken its place.");
    await refillConversations();
    if (this.#access.state.value === "owner") this.#access.state.set("refilled");
  }
}
