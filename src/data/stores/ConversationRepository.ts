import type { Expression, ExpressionBuilder, Kysely, SelectQueryBuilder, SqlBool } from "kysely";
import { AppBotUid } from "../../foundation/enumerations";
import { logInfo } from "../../foundation/log/logger";
import type { ConversationListItem } from "../records/ConversationListItem";
import type { StorageManager } from "../StorageManager";
import {
  type ChatBotEntity,
  type ConversationEntity,
  type CoreTables,
  chatBotEntities,
  conversationEntities,
} from "../tables/coreTables";
import type { SqlValue } from "../worker/StatementValues";
import { conversationRowFromListItem } from "./conversationRowFromListItem";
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
  /** Stores it as well, without waiting for that. */
  readonly store?: boolean;
  readonly isLocal?: boolean;
  readonly id?: string;
}

type ConversationIds = readonly string[] | SelectQueryBuilder<CoreTables, "conversation_entities", { id: SqlValue }>;
type Condition = (row: ExpressionBuilder<CoreTables, "conversation_entities">) => Expression<SqlBool>;

/** The account's conversations on the device. */
export class ConversationRepository extends Store {
  constructor(storage: Pick<StorageManager, "coreDatabase">) {
    super(storage, tag);
  }

  /** The history: every conversation in which something was asked, also without a network. The newest first. */
  watchConversationList(onRows: (rows: readonly ConversationEntity[]) => void): () => void {
    return this.watch(
      "watchConversationList error",
      [],
      ["conversation_entities"],
      async (sql) => {
        const rows = await sql
          .selectFrom("conversation_entities")
          .selectAll()
          .where((row) => row.or([row("is_local", "is not", 1), row("digest", "is not", null)]))
          .where("bot_uid", "is not", makeItMore)
          .where("is_incognito", "is not", 1)
          .orderBy("updated_at_ms", "desc")
          .execute();
        return conversationEntities.read(rows);
      },
      onRows,
    );
  }

  watchConversationEntity(id: string, onRow: (row: ConversationEntity | undefined) => void): () => void {
    return this.watch(
      "watchConversationList error",
      undefined,
      ["conversation_entities"],
      (sql) => findConversation(sql, id),
      onRow,
    );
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

  /** Answers the number of the stored row, or -1. */
  insertConversationEntity(row: ConversationEntity): Promise<number> {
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

  /** Writes the given fields. A conversation that isn't stored yet is added with them. */
  updateConversationModel(id: string, changes: Partial<ConversationEntity>): Promise<boolean> {
    return this.attempt("updateConversationModel", false, () =>
      this.database.transaction(async (sql) => {
        const columns = conversationEntities.update(changes);
        const { numUpdatedRows } = await sql
          .updateTable("conversation_entities")
          .set(columns)
          .where("id", "=", id)
          .executeTakeFirst();
        if (numUpdatedRows === 0n) await sql.insertInto("conversation_entities").values(columns).execute();
        return true;
      }),
    );
  }

  createNewConversationEntity(
    botUid: string,
    isIncognito: boolean,
    { store = false, isLocal = true, id = `conv:${crypto.randomUUID()}` }: NewConversation = {},
  ): ConversationEntity {
    const now = Date.now();
    const row: ConversationEntity = {
      id,
      isLocal,
      botUid,
      createdAtMs: now,
      updatedAtMs: now,
      isFavorite: false,
      isIncognito,
    };
    if (store) void this.insertConversationEntity(row);
    return row;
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
    return this.attempt(
      "insertOrUpdateConversationList error",
      false,
      () => this.database.run((sql) => replaceRows(sql, rows.map(conversationEntities.insert))),
      logInfo,
    );
  }

  /** Stores conversations that the service listed. With a bot uid they all count as that bot's. */
  insertOrUpdateConversationList(items: readonly ConversationListItem[], botUid?: string): Promise<boolean> {
    return this.#importList("insertOrUpdateConversationList error", items, botUid);
  }

  /** The first page of a bot's history takes the place of what is stored of it, the open conversation aside. */
  replaceBotConversationList(items: readonly ConversationListItem[], botUid: string, openId: string): Promise<boolean> {
    return this.#importList("replaceBotConversationList error", items, botUid, (row) =>
      row.and([row("bot_uid", "=", botUid), row("id", "<>", openId)]),
    );
  }

  /** The first page of the whole history takes the place of what was stored when the service was asked for it. */
  refreshAllConversationList(items: readonly ConversationListItem[], askedAt = Date.now()): Promise<boolean> {
    return this.#importList("refreshAllConversationList error", items, undefined, (row) =>
      row.and([row("bot_uid", "is not", makeItMore), row("updated_at_ms", "<=", askedAt)]),
    );
  }

  /** Without the favourites only what the service knows goes. The open conversation can be kept too. */
  deleteConversationList(botUid: string, { keepFavorites = false, openId = "" } = {}): Promise<boolean> {
    return this.#deleteWhere("deleteConversationList error", (row) =>
      row.and([
        row("bot_uid", "=", botUid),
        row("id", "<>", openId),
        ...(keepFavorites ? [row("is_favorite", "is not", 1), row("is_local", "is not", 1)] : []),
      ]),
    );
  }

  deleteFavoriteConversationList(botUid: string, { openId = "" } = {}): Promise<boolean> {
    return this.#deleteWhere("deleteConversationList error", (row) =>
      row.and([row("bot_uid", "=", botUid), row("id", "<>", openId), row("is_favorite", "=", 1)]),
    );
  }

  deleteConversationEntity(id: string): Promise<boolean> {
    return this.#delete("deleteConversationEntity error", () => [id]);
  }

  /** What the service tells joins what only the device knows of the same conversations. */
  #importList(
    message: string,
    items: readonly ConversationListItem[],
    botUid?: string,
    replaced?: Condition,
  ): Promise<boolean> {
    const work = () =>
      this.database.transaction(async (sql) => {
        const listed = items.filter(({ conversationId }) => conversationId);
        const ids = listed.map(({ conversationId }) => conversationId!);
        const stored = await sql.selectFrom("conversation_entities").selectAll().where("id", "in", ids).execute();
        const known = new Map(conversationEntities.read(stored).map((row) => [row.id, row]));
        if (replaced) {
          await sql
            .deleteFrom("conversation_entities")
            .where("is_local", "is not", 1)
            .where("is_incognito", "is not", 1) // the service never hears of temporary chats
            .where(replaced)
            .execute();
        }
        return replaceRows(
          sql,
          listed.map((item) => {
            const row = known.get(item.conversationId!);
            const listedRow = conversationRowFromListItem(item, botUid, row?.extra);
            // A field that the service leaves out doesn't empty the stored one.
            return {
              ...conversationEntities.insert({ ...listedRow, ...row }),
              ...conversationEntities.update(listedRow),
            };
          }),
        );
      });
    return this.attempt(message, false, work, logInfo);
  }

  #deleteWhere(message: string, condition: Condition): Promise<boolean> {
    return this.#delete(message, (sql) => sql.selectFrom("conversation_entities").select("id").where(condition));
  }

  /** Conversations go with all that belongs to them. */
  #delete(message: string, choose: (sql: Kysely<CoreTables>) => ConversationIds): Promise<boolean> {
    return this.attempt(message, false, () =>
      this.database.transaction(async (sql) => {
        const ids = choose(sql);
        await sql.deleteFrom("message_entities").where("talker", "in", ids).execute();
        await sql.deleteFrom("message_like_record_entities").where("conv_id", "in", ids).execute();
        await sql.deleteFrom("conversation_entities").where("id", "in", ids).execute();
        return true;
      }),
    );
  }
}

async function findConversation(sql: Kysely<CoreTables>, id: string): Promise<ConversationEntity | undefined> {
  const rows = await sql.selectFrom("conversation_entities").selectAll().where("id", "=", id).execute();
  return conversationEntities.read(rows)[0];
}

type StoredConversation = ReturnType<typeof conversationEntities.insert>;

async function replaceRows(sql: Kysely<CoreTables>, rows: readonly StoredConversation[]): Promise<true> {
  if (rows.length) await sql.insertInto("conversation_entities").orReplace().values(rows).execute();
  return true;
}
