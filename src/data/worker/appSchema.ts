/*
 * Describes the tables for tools and for file attachments as a schema of version 1, which migrate
 * applies to a file whose user_version is still 0.
 */
import type { Schema } from "./migrate";

/** The file that all accounts of the device share. */
export const appSchema: Schema = {
  version: 1,

  // Runs between migrate's begin and commit, so it must not open a transaction itself. A version
  // above 1 would need an upgrade method, or migrate throws for existing files.
  create(file) {
    file.exec(`
      CREATE TABLE IF NOT EXISTS tool_entities (
        id TEXT NOT NULL PRIMARY KEY,
        title TEXT,
        icon TEXT,
        icon_dark TEXT,
        link_url TEXT,
        type INTEGER,
        tag INTEGER,
        is_pinned INTEGER NOT NULL DEFAULT 0 CHECK ("is_pinned" IN (0, 1))
      );
      CREATE TABLE IF NOT EXISTS file_attachment_entities (
        id INTEGER PRIMARY KEY AUTOINCREMENT,
        digest TEXT NOT NULL,
        filename TEXT NOT NULL,
        filepath TEXT NOT NULL,
        cdn_url TEXT,
        obj_url TEXT,
        progress REAL NOT NULL DEFAULT 0.0,
        status TEXT,
        type TEXT,
        mime_type TEXT
      );
    `);
  },
};
