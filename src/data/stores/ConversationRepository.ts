import type { Kysely, Transaction } from "kysely";
import { AppBotUid } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import { ValueStream } from "../../platform/ValueStream";
import type { Database } from "../Database";
import {
  type ChatBotEntity,
  type ConversationEntity,
  type CoreTables,
  chatBotEntities,
  conversationEntities,
  messageEntities,
} from "../tables/coreTables";
import { forgetUnsentTexts } from "../UnsentText";
import type { SqlValue } from "../worker/StatementValues";
import { ConversationChanges } from "./ConversationChanges";
import {
  type Condition,
  ConversationListImport,
  deleteWithMessages,
  type ListedConversations,
} from "./ConversationListImport";
import { artistConversationId } from "./mergeMessages";
import { replaceRows } from "./replaceRows";
import { Store } from "./Store";

const tag = "ConversationRepository";
/** The bot whose conversations belong to a page of their own. */
const { makeItMore } = AppBotUid;

export interface ConversationWithBot {
  readonly conversation: ConversationEntity;
  /** Absent when the device doesn't know the bot. */
  readonly bot?: ChatBotEntity;
}

interface NewConversation {
  readonly isLocal?: boolean;
  readonly id?: string;
}

/** Which conversations of the history are wanted. */
export interface HistoryPart {
  /** Those with one bot, as far as the service knows them. */
  readonly botUid?: string | undefined;
  readonly onlyFavorites?: boolean;
  /** How many, the newest first. */
  readonly limit?: number;
}

/** The account's conversations on the device. */
export class ConversationRepository extends Store {
  /** The ids of those that the user has deleted last. */
  readonly deleted = new ValueStream<readonly string[]>([]);
  /** The ids of those that went last because another device had deleted them. */
  readonly deletedElsewhere = new ValueStream<readonly string[]>([]);
  readonly #changes = new ConversationChanges();
  readonly #lists = new ConversationListImport(this.#changes);

  constructor(database: Database<CoreTables>) {
    super(database, tag);
    for (const deleted of [this.deleted, this.deletedElsewhere]) {
      deleted.subscribe((ids) => void forgetUnsentTexts("chat", (id) => ids.includes(id)));
    }
  }

  /** The history: every conversation in which something was asked, also without a network. The newest first. */
  watchConversationList(
    onRows: (rows: readonly ConversationEntity[]) => void,
    { botUid, onlyFavorites = false, limit }: HistoryPart = {},
  ): () => void {
    const read = conversationEntities.createReader();
    return this.watch(
      "watchConversationList error",
      [],
      ["conversation_entities"],
      async (sql) => {
        const rows = await sql
          .selectFrom("conversation_entities")
          .selectAll()
          .where("is_incognito", "is not", 1)
          .$if(botUid === undefined, (query) => query.where(wasUsed).where("bot_uid", "is not", makeItMore))
          .$if(botUid !== undefined, (query) => query.where("bot_uid", "=", botUid!).where("is_local", "is not", 1))
          .$if(onlyFavorites, (query) => query.where("is_favorite", "=", 1))
          .orderBy("updated_at_ms", "desc")
          .$if(limit !== undefined, (query) => query.limit(limit!))
          .execute();
        return read(rows, false);
      },
      onRows,
    );
  }

  watchConversationEntity(id: string, onRow: (row: ConversationEntity | undefined) => void): () => void {
    const stopKeeping = this.#changes.keep(id);
    const stop = this.watch(
      "watchConversationList error",
      undefined,
      ["conversation_entities"],
      (sql) => findConversation(sql, id),
      onRow,
    );
    return () => {
      stop();
      stopKeeping();
    };
  }

  /** The conversation that the home page offers to go on with. */
  watchLastConversation(onAnswer: (last: ConversationWithBot | undefined) => void): () => void {
    return this.watch<ConversationWithBot | undefined>(
      "watchConversationList error",
      undefined,
      ["conversation_entities", "chat_bot_entities"],
      async (sql) => {
        const rows = await sql
          .selectFrom("conversation_entities")
          .leftJoin("chat_bot_entities", "chat_bot_entities.bot_uid", "conversation_entities.bot_uid")
          .selectAll("conversation_entities")
          .select(["chat_bot_entities.json", "chat_bot_entities.visit_at"])
          .where("conversation_entities.bot_uid", "is not", makeItMore)
          .where("title", "<>", "")
          .where("digest", "<>", "")
          .where("is_incognito", "is not", 1)
          .orderBy("updated_at_ms", "desc")
          .limit(1)
          .execute();
        const [conversation] = conversationEntities.read(rows);
        const [bot] = chatBotEntities.read(rows.filter(({ json }) => json !== null));
        return conversation && { conversation, bot };
      },
      onAnswer,
    );
  }

  getConversationEntityById(id: string): Promise<ConversationEntity | undefined> {
    return this.attempt("getConversationEntityById", undefined, () =>
      this.database.run((sql) => findConversation(sql, id)),
    );
  }

  /** Returns the number of the stored row, or -1. */
  insertConversationEntity(row: ConversationEntity): Promise<number> {
    this.#changes.note([row.id]);
    return this.attempt("insertConversationEntity error", -1, () =>
      this.database.run(async (sql) => {
        const { insertId } = await sql
          .insertInto("conversation_entities")
          .orReplace()
          .values(conversationEntities.insert(row))
          .executeTakeFirst();
        return Number(insertId);
      }),
    );
  }

  /** Writes the given fields and empties the named ones. A conversation that isn't stored is added if they are enough. */
  updateConversationModel(
    id: string,
    changes: Partial<ConversationEntity>,
    emptied: readonly (keyof ConversationEntity)[] = [],
  ): Promise<boolean> {
    this.#changes.note([id]);
    return this.attempt("updateConversationModel", false, () =>
      this.database.transaction((sql) => changeConversation(sql, id, changes, emptied)),
    );
  }

  /**
   * Stores messages together with what they change in their conversation, as `updateConversationModel` does it: no list
   * shows messages without a conversation. Returns false when it has been deleted, and stores nothing then.
   */
  addMessages(
    id: string,
    changes: Partial<ConversationEntity>,
    messages: readonly Parameters<typeof messageEntities.insert>[0][],
  ): Promise<boolean> {
    this.#changes.note([id]);
    return this.attempt("addMessages error", false, () =>
      this.database.transaction(async (sql) => {
        const isThere = await changeConversation(sql, id, changes);
        if (isThere) await replaceRows(sql, "message_entities", messages.map(messageEntities.insert));
        return isThere;
      }),
    );
  }

  createNewConversationEntity(
    botUid: string,
    isIncognito: boolean,
    { isLocal = true, id = `conv:${crypto.randomUUID()}` }: NewConversation = {},
  ): ConversationEntity {
    const now = Date.now();
    const shared = { botUid, createdAtMs: now, updatedAtMs: now, isFavorite: false };
    // The picture bot has one conversation, which the service always keeps.
    if (botUid === AppBotUid.artist) return { ...shared, id: artistConversationId, isLocal: false, isIncognito: false };
    return { ...shared, id, isLocal, isIncognito };
  }

  /** A chat that was opened but never used serves again, before another empty one is stored. */
  getNewConversationModel(botUid: string, { isIncognito = false, localOnly = true } = {}): Promise<ConversationEntity> {
    const fresh = this.createNewConversationEntity(botUid, isIncognito);
    return this.attempt("getNewConversationModel", fresh, () =>
      this.database.transaction(async (sql) => {
        const rows = await sql
          .selectFrom("conversation_entities")
          .selectAll()
          .where("bot_uid", "=", botUid)
          .where("is_incognito", "=", Number(isIncognito))
          .$if(localOnly, (query) => query.where("is_local", "=", 1).where("digest", "is", null))
          .limit(1)
          .execute();
        const [stored] = conversationEntities.read(rows);
        logInfo(tag, `getNewConversationModel: ${stored ? "local" : "new"}Conversation: ${(stored ?? fresh).id}`);
        if (!stored) {
          await sql.insertInto("conversation_entities").values(conversationEntities.insert(fresh)).execute();
        }
        return stored ?? fresh;
      }),
    );
  }

  insertOrUpdateConversationEntities(rows: readonly ConversationEntity[]): Promise<boolean> {
    return this.#import("insertOrUpdateConversationList error", (sql) =>
      replaceRows(sql, "conversation_entities", rows.map(conversationEntities.insert)),
    );
  }

  /** Stores conversations that the service listed. With a bot uid they all count as that bot's. */
  insertOrUpdateConversationList(list: ListedConversations, botUid?: string): Promise<boolean> {
    return this.#import("insertOrUpdateConversationList error", (sql) => this.#lists.insert(sql, list, botUid));
  }

  /** A page of a bot's history takes the place of what is stored of it. */
  replaceBotConversationList(list: ListedConversations, botUid: string): Promise<boolean> {
    return this.#import("replaceBotConversationList error", async (sql, dropped) => {
      dropped.push(...(await this.#lists.dropMissing(sql, list, (row) => row("bot_uid", "=", botUid))));
      await this.#lists.insert(sql, list, botUid);
    });
  }

  /** A page of the whole history takes the place of what is stored of it. The favourites can come along. */
  refreshAllConversationList(list: ListedConversations, favorites?: ListedConversations): Promise<boolean> {
    return this.#import("refreshAllConversationList error", async (sql, dropped) => {
      if (favorites) await this.#lists.replaceFavorites(sql, favorites);
      dropped.push(...(await this.#lists.dropMissing(sql, list, (row) => row("bot_uid", "is not", makeItMore))));
      await this.#lists.insert(sql, list);
    });
  }

  /** A page of a bot's favourites. */
  refreshFavoriteConversationList(list: ListedConversations, botUid: string): Promise<boolean> {
    return this.#import("refreshFavoriteConversationList error", (sql) =>
      this.#lists.replaceFavorites(sql, list, botUid),
    );
  }

  /** All with the bot, also those that the service doesn't know. A chat in which nothing was asked stays open. */
  deleteConversationList(botUid: string, keepFavorites = false): Promise<boolean> {
    return this.#deleteWhere("deleteConversationList error", (row) =>
      row.and([row("bot_uid", "=", botUid), wasUsed(row), ...(keepFavorites ? [row("is_favorite", "is not", 1)] : [])]),
    );
  }

  deleteFavoriteConversationList(botUid: string): Promise<boolean> {
    return this.#deleteWhere("deleteConversationList error", (row) =>
      row.and([row("bot_uid", "=", botUid), row("is_favorite", "=", 1)]),
    );
  }

  /** All temporary chats. */
  deleteAllIncognitoConversation(): Promise<boolean> {
    return this.#deleteWhere("deleteAllIncognitoConversation error", (row) => row("is_incognito", "=", 1));
  }

  deleteConversationEntity(id: string): Promise<boolean> {
    return this.#delete("deleteConversationEntity error", async () => [id]);
  }

  /** Another device has deleted it. */
  dropConversationEntity(id: string): Promise<boolean> {
    return this.#import("dropConversationEntity error", async (sql, dropped) => {
      await deleteWithMessages(sql, [id]);
      dropped.push(id);
    });
  }

  /** The work names the conversations that it takes away. */
  #import(message: string, work: (sql: Transaction<CoreTables>, dropped: string[]) => Promise<void>): Promise<boolean> {
    const run = async () => {
      const dropped: string[] = [];
      await this.database.transaction((sql) => work(sql, dropped));
      if (dropped.length > 0) this.deletedElsewhere.set(dropped);
      return true;
    };
    return this.attempt(message, false, run, logInfo);
  }

  #deleteWhere(message: string, condition: Condition): Promise<boolean> {
    return this.#delete(message, async (sql) => {
      const rows = await sql.selectFrom("conversation_entities").select("id").where(condition).execute();
      return rows.map((row) => String(row.id));
    });
  }

  async #delete(message: string, choose: (sql: Kysely<CoreTables>) => Promise<readonly string[]>): Promise<boolean> {
    const deleteAtOnce = () =>
      this.database.transaction(async (sql) => {
        const ids = await choose(sql);
        this.#changes.note(ids);
        await deleteWithMessages(sql, ids);
        return ids;
      });
    const deleted = await this.attempt<readonly string[] | undefined>(message, undefined, () =>
      deleteAtOnce().catch(async () => {
        await deleteMessagesInParts(this.database, await this.database.run(choose));
        return deleteAtOnce();
      }),
    );
    if (deleted) this.deleted.set(deleted);
    return deleted !== undefined;
  }
}

/** A full device has room for a small change only: what is too much at once goes in halves. */
async function deleteMessagesInParts(database: Database<CoreTables>, conversationIds: readonly string[]) {
  const rows = await database.run((sql) =>
    sql.selectFrom("message_entities").select("local_id").where("talker", "in", conversationIds).execute(),
  );
  async function deleteRows(ids: readonly SqlValue[]): Promise<void> {
    try {
      await database.run((sql) => sql.deleteFrom("message_entities").where("local_id", "in", ids).execute());
    } catch (error) {
      if (ids.length < 2) throw error;
      const half = Math.ceil(ids.length / 2);
      await deleteRows(ids.slice(0, half));
      await deleteRows(ids.slice(half));
    }
  }
  await deleteRows(rows.map((row) => row.local_id));
}

/** Something was asked in it. The service may not know of that yet. */
const wasUsed: Condition = (row) => row.or([row("is_local", "is not", 1), row("digest", "is not", null)]);

/** Returns false when the conversation isn't stored, and the changes aren't enough to add it. */
async function changeConversation(
  sql: Kysely<CoreTables>,
  id: string,
  changes: Partial<ConversationEntity>,
  emptied: readonly (keyof ConversationEntity)[] = [],
): Promise<boolean> {
  const columns = conversationEntities.update(changes, emptied);
  const { numUpdatedRows } = await sql
    .updateTable("conversation_entities")
    .set(columns)
    .where("id", "=", id)
    .executeTakeFirst();
  if (numUpdatedRows > 0n) return true;
  if (!changes.botUid) return false;
  await sql.insertInto("conversation_entities").values(columns).execute();
  return true;
}

async function findConversation(sql: Kysely<CoreTables>, id: string): Promise<ConversationEntity | undefined> {
  const rows = await sql.selectFrom("conversation_entities").selectAll().where("id", "=", id).execute();
  return conversationEntities.read(rows)[0];
}
