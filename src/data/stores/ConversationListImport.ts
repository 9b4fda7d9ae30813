import type { Expression, ExpressionBuilder, Kysely, SqlBool } from "kysely";
import type { ConversationListItem } from "../records/ConversationListItem";
import { type CoreTables, conversationEntities, messageEntities } from "../tables/coreTables";
import type { ConversationChanges } from "./ConversationChanges";
import { conversationRowFromListItem } from "./conversationRowFromListItem";
import { replaceRows } from "./replaceRows";

/**
 * How much later than the service this device may count a conversation as used, in ms: here an answer's end counts, there
 * its beginning, and clocks differ. What seems to belong at the end of a page can stand on the next one.
 */
const longestLead = 3_600_000;

/** A page of one of the service's lists, which begin with the conversation that was used last. */
export interface ListedConversations {
  readonly items: readonly ConversationListItem[];
  /** When the service was asked, in ms since the epoch. What has changed here since then stays as it is. */
  readonly askedAt: number;
  /** When the last one on the page before was used. The first page has none. */
  readonly behind?: number | undefined;
  /** The service has further ones behind these. */
  readonly hasMore?: boolean;
  /** Some couldn't be read, and so the page doesn't tell which ones are gone. */
  readonly isIncomplete?: boolean;
}

export type Condition = (row: ExpressionBuilder<CoreTables, "conversation_entities">) => Expression<SqlBool>;

/** Brings the service's lists into the device's, within a transaction of the caller's. */
export class ConversationListImport {
  readonly #changes: ConversationChanges;
  /** When each conversation was used last, by the lists of this run of the app. */
  readonly #listed = new Map<string, number>();

  constructor(changes: ConversationChanges) {
    this.#changes = changes;
  }

  /** What the service tells joins what only the device knows of the same conversations. */
  async insert(sql: Kysely<CoreTables>, { items, askedAt }: ListedConversations, botUid?: string): Promise<void> {
    for (const { conversationId, updatedAt = 0 } of items) this.#listed.set(conversationId ?? "", updatedAt);
    const listed = items.filter(
      ({ conversationId }) => conversationId && !this.#changes.hasChanged(conversationId, askedAt),
    );
    const stored = await sql.selectFrom("conversation_entities").selectAll().where("id", "in", idsOf(listed)).execute();
    const known = new Map(conversationEntities.read(stored).map((row) => [row.id, row]));
    await replaceRows(
      sql,
      "conversation_entities",
      listed.map((item) => {
        const row = known.get(item.conversationId!);
        const listedRow = conversationRowFromListItem(item, botUid, row?.extra);
        // A field that the service leaves out doesn't empty the stored one.
        const told = {
          ...listedRow,
          botUid: botUid ?? item.chatBotUid,
          createdAtMs: item.createdAt,
          updatedAtMs: item.updatedAt,
          isFavorite: item.isFavorite,
        };
        return {
          ...conversationEntities.insert({ ...listedRow, ...row }),
          ...conversationEntities.update(told),
        };
      }),
    );
  }

  /** Those that the page hasn't are favourites no longer. They stay: the service may have them all the same. */
  async replaceFavorites(sql: Kysely<CoreTables>, list: ListedConversations, botUid?: string): Promise<void> {
    const missing = await this.#findMissing(sql, list, (row) =>
      row.and([row("is_favorite", "=", 1), ...(botUid === undefined ? [] : [row("bot_uid", "=", botUid)])]),
    );
    if (missing.length > 0) {
      await sql.updateTable("conversation_entities").set({ is_favorite: 0 }).where("id", "in", missing).execute();
    }
    await this.insert(sql, { ...list, items: list.items.map((item) => ({ ...item, isFavorite: true })) }, botUid);
  }

  /**
   * The favourites stay, as they have a list of their own, and so does what somebody watches, or has asked in vain.
   * Returns the ids of those that go.
   */
  async dropMissing(sql: Kysely<CoreTables>, list: ListedConversations, condition: Condition): Promise<string[]> {
    const missing = await this.#findMissing(sql, list, (row) =>
      row.and([condition(row), row("is_favorite", "is not", 1)]),
    );
    const unanswered = await findUnanswered(sql, missing);
    const dropped = missing.filter((id) => !this.#changes.isKept(id) && !unanswered.includes(id));
    await deleteWithMessages(sql, dropped);
    return dropped;
  }

  /** What the condition names, the service has had, and the page would list if it were still there. */
  async #findMissing(
    sql: Kysely<CoreTables>,
    { items, askedAt, behind, hasMore, isIncomplete }: ListedConversations,
    condition: Condition,
  ): Promise<string[]> {
    if (isIncomplete) return [];
    // Without any time nobody knows which ones the page would list.
    const oldest = hasMore ? Math.min(...items.map(({ updatedAt = Infinity }) => updatedAt)) + longestLead : 0;
    const rows = await sql
      .selectFrom("conversation_entities")
      .select("id")
      .where("id", "not in", idsOf(items))
      .where("is_local", "is not", 1)
      .where("is_incognito", "is not", 1)
      .where("updated_at_ms", ">=", oldest)
      .where("updated_at_ms", "<=", askedAt)
      .$if(behind !== undefined, (query) => query.where("updated_at_ms", "<", behind! + longestLead))
      .where(condition)
      .execute();
    const isOnPageBefore = (id: string) => behind !== undefined && (this.#listed.get(id) ?? 0) >= behind;
    return rows
      .map((row) => String(row.id))
      .filter((id) => !this.#changes.hasChanged(id, askedAt) && !isOnPageBefore(id));
  }
}

/** Conversations go with all that belongs to them. */
export async function deleteWithMessages(sql: Kysely<CoreTables>, ids: readonly string[]): Promise<void> {
  await sql.deleteFrom("message_entities").where("talker", "in", ids).execute();
  await sql.deleteFrom("message_like_record_entities").where("conv_id", "in", ids).execute();
  await sql.deleteFrom("conversation_entities").where("id", "in", ids).execute();
}

/** Those whose newest answer has no words: the service may not know what was asked. */
async function findUnanswered(sql: Kysely<CoreTables>, ids: readonly string[]): Promise<string[]> {
  if (ids.length === 0) return [];
  const newest = sql
    .selectFrom("message_entities")
    .select(({ fn }) => fn.max("local_id").as("local_id"))
    .where("talker", "in", ids)
    .groupBy("talker");
  const rows = await sql.selectFrom("message_entities").selectAll().where("local_id", "in", newest).execute();
  return messageEntities
    .read(rows)
    .filter(({ content }) => "message" in content && content.message === "")
    .map(({ talker }) => talker);
}

function idsOf(items: readonly ConversationListItem[]): string[] {
  return items.flatMap(({ conversationId }) => conversationId ?? []);
}
