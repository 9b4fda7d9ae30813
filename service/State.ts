import { dirname, join } from "node:path";
import { FileFolder } from "./FileFolder";
import type { Fields } from "./fields";
import { Store, type Table } from "./Store";

/** A user of the service. A person has one for each workspace. */
export interface User {
  readonly id: number;
  readonly uid: string;
  /** An e-mail address, or what else the person signs in by. */
  readonly person: string;
  readonly name?: string;
  readonly email?: string;
  readonly platform: "google" | "apple" | "common_email" | "team_user";
  readonly created_at: string;
  readonly locale?: string;
  readonly timezone?: string;
}

export interface Session {
  readonly userUid: string;
  readonly expiresAt: number;
}

/** The keys with underscores are the wire's. */
export interface Conversation {
  readonly conversation_id: string;
  readonly chat_bot_uid: string;
  readonly title: string;
  readonly is_favorite: boolean;
  readonly createdAt: number;
  readonly itemCount: number;
  readonly lastItemId?: string;
  readonly lastItemAt: number;
}

/** A question, a reply or the opening message, as the wire has it. */
export interface ChatItem {
  readonly conversation_id: string;
  readonly created_at: string;
  readonly data: Fields;
  readonly id: number;
  readonly item_id: string;
  readonly item_type: string;
  readonly parent_item_id: string;
  readonly seq: number;
  readonly summary: string;
  readonly user_id: number;
}

export interface Upload {
  /** Missing until the bytes have arrived. */
  readonly type?: string;
}

/** Everything that the service remembers. What one area alone needs it keeps in a table of its own. */
export class State {
  readonly #store: Store;
  #lastMoment = 0;
  readonly users: Table<User>;
  readonly sessions: Table<Session>;
  readonly conversations: Table<Conversation>;
  readonly items: Table<ChatItem>;
  /** The persons who still have to confirm their e-mail address, by the code for that. */
  readonly authCodes: Table<string>;
  /** When a user pinned a bot. */
  readonly pins: Table<string>;
  readonly uploads: Table<Upload>;
  /** The bytes of the uploads, under the same ids. */
  readonly files: FileFolder;

  /** Without a file everything is gone at the end. */
  constructor(file?: string) {
    this.#store = new Store(file);
    this.files = new FileFolder(file && join(dirname(file), "files"));
    this.users = this.#store.table("users");
    this.sessions = this.#store.table("sessions");
    this.conversations = this.#store.table("conversations");
    this.items = this.#store.table("items");
    this.authCodes = this.#store.table("authCodes");
    this.pins = this.#store.table("pins");
    this.uploads = this.#store.table("uploads");
    // Earlier versions kept the bytes here, until the file had grown too long to be read.
    for (const [id, upload] of this.uploads.entries()) if ("base64" in upload) this.uploads.delete(id);
  }

  /** The records that lie under this name, made when they are first asked for: `state.table<Memo>("memos")`. */
  table<T>(name: string): Table<T> {
    return this.#store.table(name);
  }

  /** The time, later with each call, so that what came last is the latest also within a millisecond. */
  nextMoment(): number {
    this.#lastMoment = Math.max(Date.now(), this.#lastMoment + 1);
    return this.#lastMoment;
  }

  async close(): Promise<void> {
    await Promise.all([this.#store.close(), this.files.close()]);
  }
}
