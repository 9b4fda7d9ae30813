/*
 * Defines the tables and indexes of an account's file and brings files of versions 1 to 21 up to
 * version 22. New files and upgrades draw on the same SQL texts, so a table created in any step
 * already has its present columns, and later steps must cope with that. A table whose columns
 * changed is rebuilt: its rows are copied into a new table that then takes the old name. Creating
 * and upgrading run inside migrate's transaction, whereas the cleaning opens its own and must be
 * called outside of one.
 */
import type { Database } from "@sqlite.org/sqlite-wasm";
import type { Schema } from "./migrate";

/** What a new file of an account gets, in this order. */
const entities = {
  message_entities: `CREATE TABLE IF NOT EXISTS message_entities (
    local_id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    remote_id INTEGER NOT NULL DEFAULT 0,
    msg_uid TEXT NOT NULL,
    sender TEXT NOT NULL,
    receiver TEXT NOT NULL,
    talker TEXT NOT NULL,
    status INTEGER NOT NULL,
    time_stamp_ms INTEGER NOT NULL,
    type INTEGER NOT NULL,
    content TEXT NOT NULL,
    extra TEXT
  )`,
  messageEntityIndexesUnique:
    "CREATE UNIQUE INDEX IF NOT EXISTS messageEntityIndexesUnique ON message_entities (msg_uid)",
  messageEntityIndexes:
    "CREATE INDEX IF NOT EXISTS messageEntityIndexes ON message_entities (talker, status, remote_id)",
  // Lists a conversation in its order: the index above would have to sort all of its messages for the newest few.
  messageEntityTalkerIndex: "CREATE INDEX IF NOT EXISTS messageEntityTalkerIndex ON message_entities (talker)",
  visit_history_entities: `CREATE TABLE IF NOT EXISTS visit_history_entities (
    url TEXT NOT NULL PRIMARY KEY,
    type INTEGER NOT NULL,
    title TEXT,
    icon TEXT,
    time_stamp_ms INTEGER NOT NULL
  )`,
  visitHistoryEntityIndexes:
    "CREATE INDEX IF NOT EXISTS visitHistoryEntityIndexes ON visit_history_entities (time_stamp_ms, type)",
  memo_entities: `CREATE TABLE IF NOT EXISTS memo_entities (
    uid TEXT NOT NULL PRIMARY KEY,
    user_id INTEGER NOT NULL,
    title TEXT NOT NULL,
    created_at INTEGER NOT NULL,
    updated_at INTEGER NOT NULL,
    public_share INTEGER NOT NULL CHECK ("public_share" IN (0, 1)),
    description TEXT NOT NULL
  )`,
  memoEntityIndexes: "CREATE INDEX IF NOT EXISTS memoEntityIndexes ON memo_entities (updated_at, user_id)",
  conversation_entities: `CREATE TABLE IF NOT EXISTS conversation_entities (
    id TEXT NOT NULL PRIMARY KEY,
    is_local INTEGER NOT NULL DEFAULT 1 CHECK ("is_local" IN (0, 1)),
    bot_uid TEXT NOT NULL,
    bot_name TEXT,
    bot_avatar_url TEXT,
    title TEXT,
    digest TEXT,
    created_at_ms INTEGER NOT NULL,
    updated_at_ms INTEGER NOT NULL,
    origin TEXT,
    origin_page_title TEXT,
    is_favorite INTEGER NOT NULL DEFAULT 0 CHECK ("is_favorite" IN (0, 1)),
    is_incognito INTEGER NOT NULL DEFAULT 0 CHECK ("is_incognito" IN (0, 1)),
    extra TEXT
  )`,
  conversationEntityIndexes:
    "CREATE INDEX IF NOT EXISTS conversationEntityIndexes ON conversation_entities (bot_uid, updated_at_ms, is_favorite, is_local)",
  bookmarks_entities: `CREATE TABLE IF NOT EXISTS bookmarks_entities (
    id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    order_id INTEGER NOT NULL,
    icon_url TEXT,
    title TEXT,
    url TEXT NOT NULL,
    palette_color INTEGER NOT NULL DEFAULT 4294309365
  )`,
  bookmarkEntityOrderIdIndexes:
    "CREATE UNIQUE INDEX IF NOT EXISTS bookmarkEntityOrderIdIndexes ON bookmarks_entities (order_id)",
  tab_entities: `CREATE TABLE IF NOT EXISTS tab_entities (
    id INTEGER NOT NULL PRIMARY KEY AUTOINCREMENT,
    snapshot_file_path TEXT,
    current_page_index INTEGER NOT NULL DEFAULT 0,
    pages TEXT NOT NULL,
    update_time_stamp_ms INTEGER NOT NULL
  )`,
  bot_info_entities: "CREATE TABLE IF NOT EXISTS bot_info_entities (bot_uid TEXT NOT NULL)",
  chat_bot_entities: `CREATE TABLE IF NOT EXISTS chat_bot_entities (
    bot_uid TEXT NOT NULL PRIMARY KEY,
    json TEXT NOT NULL,
    visit_at INTEGER NOT NULL
  )`,
  chat_bot_category_entities: `CREATE TABLE IF NOT EXISTS chat_bot_category_entities (
    bot_uid TEXT NOT NULL,
    category TEXT NOT NULL,
    PRIMARY KEY (bot_uid, category)
  )`,
  message_like_record_entities: `CREATE TABLE IF NOT EXISTS message_like_record_entities (
    conv_id TEXT NOT NULL,
    msg_uid TEXT NOT NULL,
    like_record TEXT
  )`,
} as const;

/**
 * Limits the names in the upgrade steps to keys of the list, so a misspelled table or index fails
 * to compile.
 */
type Entity = keyof typeof entities;

export const coreSchema: Schema = {
  version: 22,

  // Object.values keeps the order of the list, so each index has to stand after its table.
  create(file) {
    file.exec(Object.values(entities).join(";"));
  },

  // The steps are cumulative and run from top to bottom: a file of version 9 skips those up to
  // "from < 8" and takes "from < 10" and the later ones. migrate writes the new version
  // afterwards, so a step that fails leaves the old number.
  upgrade(file, from) {
    const create = (...names: Entity[]) => file.exec(names.map((name) => entities[name]).join(";"));
    const drop = (name: Entity) => file.exec(`DROP TABLE IF EXISTS ${name}`);
    const now = Date.now();

    if (from < 2) create("tab_entities");
    // Version 2 has a tab table already, which IF NOT EXISTS would leave as it is. So it is
    // dropped, with its rows, and made anew.
    if (from === 2) {
      drop("tab_entities");
      create("tab_entities");
    }
    if (from < 4) create("visit_history_entities", "visitHistoryEntityIndexes");
    // Only versions 3 and 4 need the column. For 1 and 2 the steps above have just created the
    // table with it, and adding it twice would fail.
    if (from > 2 && from < 5) file.exec(`ALTER TABLE "tab_entities" ADD COLUMN "update_time_stamp_ms" DEFAULT ${now}`);
    if (from < 6) create("bookmarks_entities");
    if (from < 7) create("memo_entities", "memoEntityIndexes");
    if (from < 8) create("conversation_entities", "conversationEntityIndexes");
    if (from < 10) {
      // The unique index comes after this, when each row has an order_id. Ids are unique, so
      // copying them can't violate it.
      rebuild(file, "bookmarks_entities", { order_id: "id" });
      create("bookmarkEntityOrderIdIndexes");
    }
    if (from < 14) {
      drop("bot_info_entities");
      create("chat_bot_entities", "chat_bot_category_entities");
    }
    if (from < 15) create("message_like_record_entities");
    // The rows of the old table are given up here, not copied. The rebuild for version 22 below
    // then finds an empty table in such a file.
    if (from < 16) {
      drop("conversation_entities");
      create("conversation_entities", "conversationEntityIndexes");
    }
    // Sets visit_at to the time of the upgrade in all rows, even where the old table has the
    // column, since a given expression goes before a former value.
    if (from < 17) rebuild(file, "chat_bot_entities", { visit_at: String(now) });
    if (from < 18) drop("bot_info_entities");
    if (from < 22) rebuild(file, "conversation_entities", { is_incognito: "0" });

    // Older files have no index that keeps a message from being stored twice.
    create("message_entities");
    // Of the messages with the same msg_uid the one with the highest local_id stays: of 1 and 2,
    // row 2. This must precede the unique index, which SQLite won't create over duplicates.
    file.exec(
      "DELETE FROM message_entities WHERE local_id NOT IN (SELECT MAX(local_id) FROM message_entities GROUP BY msg_uid)",
    );
    create("messageEntityIndexesUnique", "messageEntityIndexes", "messageEntityTalkerIndex");
  },

  /** Temporary chats end with the run of the app that they were made in. */
  cleanUp(file) {
    // A subquery that is evaluated anew in each statement. The conversations are therefore deleted
    // last: without them, the other two deletes would find nothing.
    const temporary = "(SELECT id FROM conversation_entities WHERE is_incognito = 1)";
    // Read before the deletion, because the caller gets the contents of the messages that are
    // removed.
    const messages = file.selectValues(`SELECT content FROM message_entities WHERE talker IN ${temporary}`);
    file.exec(`
      BEGIN;
      DELETE FROM message_entities WHERE talker IN ${temporary};
      DELETE FROM message_like_record_entities WHERE conv_id IN ${temporary};
      DELETE FROM conversation_entities WHERE is_incognito = 1;
      COMMIT;
    `);
    return messages.map(String);
  },
};

/** Gives a table its present columns. The given ones are filled by an expression, other new ones by their default. */
function rebuild(file: Database, table: Entity, given: Readonly<Record<string, string>>): void {
  const columnsOf = (name: string) => file.selectValues("SELECT name FROM pragma_table_info(?)", [name]) as string[];
  // Dropping the table takes its indexes along, so their SQL is saved first. Indexes that SQLite
  // makes itself for a key have NULL there, which the comparison with '' leaves out.
  const indexes = file.selectValues(
    "SELECT sql FROM sqlite_schema WHERE tbl_name = ? AND type <> 'table' AND sql <> ''",
    [table],
  );
  const former = columnsOf(table);
  // A string pattern replaces just the first match, which is the name after CREATE TABLE.
  file.exec(entities[table].replace(table, "rebuilt"));
  // For bookmarks of version 9 this gives id, order_id, icon_url, title and url, filled from id,
  // id, icon_url, title and url. palette_color is neither given nor former, so its default
  // applies. A new NOT NULL column without a default must be given, or the copy fails.
  const columns = columnsOf("rebuilt").filter((column) => column in given || former.includes(column));
  const values = columns.map((column) => given[column] ?? column);
  file.exec(`
    INSERT INTO rebuilt (${columns}) SELECT ${values} FROM ${table};
    DROP TABLE ${table};
    ALTER TABLE rebuilt RENAME TO ${table};
    ${indexes.join(";")}
  `);
}
