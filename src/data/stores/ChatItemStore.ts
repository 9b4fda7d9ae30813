/*
 * Keeps chat messages in a table where the ascending local_id is the order within a conversation
 * and msg_uid names one message. Whole messages are written through replaceMessages, while changes
 * to a stored one update its row by uid. A load from the service notes what the device has, asks
 * without holding a transaction, and then merges the answer with the rows as they are by then.
 * Database work is handed to attempt together with a value for the case of failure, such as false
 * or an empty list.
 */
import type { Kysely } from "kysely";
import { deepEquals } from "../../foundation/deepEquals";
import { logInfo } from "../../foundation/log/logger";
import type { Database } from "../Database";
import type { MessageData } from "../records/MessageContent";
import { quietly } from "../SqliteDriver";
import {
  type CoreTables,
  type MessageEntity,
  type MessageLikeRecordEntity,
  messageEntities,
  messageLikeRecordEntities,
} from "../tables/coreTables";
import type { SqlValue } from "../worker/StatementValues";
import { mergeMessages } from "./mergeMessages";
import { receiveMessages } from "./receiveMessages";
import { replaceRows } from "./replaceRows";
import { Store } from "./Store";

type NewMessage = Parameters<typeof messageEntities.insert>[0];

/** The messages of the account's conversations on the device. */
export class ChatItemStore extends Store {
  constructor(database: Database<CoreTables>) {
    super(database, "message");
  }

  /** All messages of a conversation, the oldest first. One that hasn't changed stays the same object. */
  loadMessagesForConversation(conversationId: string, onRows: (rows: readonly MessageEntity[]) => void): () => void {
    // One reader serves the whole watch, because it has to remember the objects of earlier reads
    // to hand out the same ones again.
    const read = messageEntities.createReader();
    // The highest local number read so far. After rows 1 to 3 it is 3, and when messages were only
    // added, the next read asks for numbers above 3 and the reader joins them to the earlier rows.
    let newest: SqlValue = 0;
    return this.watch(
      "loadMessagesForConversation error",
      [],
      ["message_entities"],
      async (sql, onlyAdded) => {
        const rows = await messagesOf(sql, conversationId)
          .$if(onlyAdded, (query) => query.where("local_id", ">", newest))
          .execute();
        // An added row may belong to another conversation. Nothing is found here then, and the
        // mark has to stay.
        newest = rows.at(-1)?.local_id ?? newest;
        return read(rows, onlyAdded);
      },
      onRows,
    );
  }

  /** The newest messages of a conversation, the oldest of them first. */
  getNewestMessages(conversationId: string, count: number): Promise<MessageEntity[]> {
    return this.attempt("getNewestMessages error", [], async () => {
      // Sorted downwards so that the limit cuts off the old end: of the numbers 1 to 5, a count of
      // 2 reads 5 and 4, and the reversal returns 4 and 5.
      const rows = await this.database.run((sql) =>
        sql
          .selectFrom("message_entities")
          .selectAll()
          .where("talker", "=", conversationId)
          .orderBy("local_id", "desc")
          .limit(count)
          .execute(),
      );
      return messageEntities.read(rows.reverse());
    });
  }

  getMessageCountByTalker(conversationId: string): Promise<number> {
    return this.attempt("getMessageCountByTalker error", 0, async () => {
      const { count } = await this.database.run((sql) =>
        sql
          .selectFrom("message_entities")
          .select((row) => row.fn.countAll<number>().as("count"))
          .where("talker", "=", conversationId)
          .executeTakeFirstOrThrow(),
      );
      return count;
    });
  }

  getMessageEntityByMsgUid(msgUid: string): Promise<MessageEntity | undefined> {
    return this.attempt("getMessageEntityByMsgUid error", undefined, async () => {
      const rows = await this.database.run((sql) =>
        sql.selectFrom("message_entities").selectAll().where("msg_uid", "=", msgUid).execute(),
      );
      return messageEntities.read(rows)[0];
    });
  }

  createMessageModelByContent(
    message: Pick<MessageEntity, "sender" | "receiver" | "talker" | "extra"> & {
      readonly content: MessageData;
      readonly msgUid?: string;
    },
  ): Promise<boolean> {
    // Type and time are taken from the content, so the columns agree with it. A message whose uid
    // is already stored is replaced and moves to the end.
    const { content } = message;
    return this.attempt("createMessageModelByContent error", false, () =>
      this.database.run((sql) =>
        replaceMessages(sql, [{ ...message, type: content.type, timeStampMs: content.localCreateAt }]),
      ),
    );
  }

  /** With `replaceAll` the rows take the place of everything that the first one's conversation has. */
  batchReplaceAllMessageEntitiesForConversation(rows: readonly NewMessage[], replaceAll: boolean): Promise<boolean> {
    // Only the first row's conversation is cleared, so the rows have to belong to a single one. An
    // empty list names no conversation and deletes nothing, even with replaceAll.
    const [first] = rows;
    if (!first) return Promise.resolve(true);
    return this.attempt("batchReplaceAllMessageEntitiesForConversation error", false, () =>
      this.database.transaction(async (sql) => {
        // Shares the transaction with the writing below, so a failure in between can't leave the
        // conversation empty.
        if (replaceAll) await sql.deleteFrom("message_entities").where("talker", "=", first.talker).execute();
        return replaceMessages(sql, rows);
      }),
    );
  }

  removeMessages(msgUids: readonly string[]): Promise<boolean> {
    return this.attempt("removeMessageModel error", false, () =>
      this.database.run(async (sql) => {
        // Uids that aren't stored are passed over, and the result is true all the same.
        await sql.deleteFrom("message_entities").where("msg_uid", "in", msgUids).execute();
        return true;
      }),
    );
  }

  updateMessageByItemId(itemId: string, changes: Partial<MessageEntity>): Promise<boolean> {
    return this.#updateByItemId(itemId, changes, true);
  }

  /** Like `updateMessageByItemId`, but wakes no watched query: the reply's own notifier shows it while it grows. */
  saveGrowingReply(itemId: string, changes: Partial<MessageEntity>): Promise<boolean> {
    return this.#updateByItemId(itemId, changes, false);
  }

  async updateMessageLikeRecord(record: MessageLikeRecordEntity): Promise<void> {
    await this.attempt("updateMessageLikeRecord error", undefined, () =>
      this.database.transaction(async (sql) => {
        await sql.deleteFrom("message_like_record_entities").where("msg_uid", "=", record.msgUid).execute();
        await sql.insertInto("message_like_record_entities").values(messageLikeRecordEntities.insert(record)).execute();
      }),
    );
  }

  /**
   * Brings a conversation in line with the service. What only the device has stays in its place; with `replaceAll`
   * messages go that the service no longer has. One that is deleted meanwhile doesn't come back.
   */
  async loadRemoteMessages(conversationId: string, replaceAll = false): Promise<boolean> {
    // Has to come before the request. What is stored while the service answers isn't in this set,
    // and so the merge can tell it from a message that the service has dropped.
    const { knownAtRequest, wasStored } = await this.#stateOf(conversationId);
    const answer = await receiveMessages(conversationId);
    if (!answer) return false;
    const { received, isWhole } = answer;
    logInfo("conversation", `load remote messages, ${received.length}`);
    // An empty answer changes nothing, even with replaceAll.
    if (!received.length) return true;
    return this.attempt("batchReplaceAllMessageEntitiesForConversation error", false, async () => {
      await this.database.transaction(async (sql) => {
        // A conversation deleted during the request stays deleted, and the load still counts as
        // done. Messages can be stored without a row for their conversation, so the check is left
        // out where there was none at the start.
        if (wasStored && !(await isStored(sql, conversationId))) return;
        const stored = messageEntities.read(await messagesOf(sql, conversationId).execute());
        // A list with gaps doesn't show which messages are gone, so replaceAll holds only for a
        // whole one.
        const merging = { stored, received, knownAtRequest, replaceAll: replaceAll && isWhole };
        await replaceConversation(sql, stored, mergeMessages(merging));
      });
      logInfo("conversation", `load remote messages done, ${conversationId}`);
      return true;
    });
  }

  #stateOf(conversationId: string): Promise<{ knownAtRequest: ReadonlySet<string>; wasStored: boolean }> {
    return this.attempt("getMessageUids error", { knownAtRequest: new Set<string>(), wasStored: false }, () =>
      this.database.run(async (sql) => {
        const rows = await sql
          .selectFrom("message_entities")
          .select("msg_uid")
          .where("talker", "=", conversationId)
          .execute();
        const knownAtRequest = new Set(rows.map((row) => String(row.msg_uid)));
        return { knownAtRequest, wasStored: await isStored(sql, conversationId) };
      }),
    );
  }

  /** Returns false also when the message is gone. */
  #updateByItemId(itemId: string, changes: Partial<MessageEntity>, wakeWatches: boolean): Promise<boolean> {
    return this.attempt("updateMessageModel error", false, () =>
      this.database.run(async (sql) => {
        // The plugin belongs to a new instance, so this one statement is quiet and sql itself goes
        // on waking the watches.
        const writer = wakeWatches ? sql : sql.withPlugin(quietly);
        const columns = messageEntities.update(changes);
        const update = writer.updateTable("message_entities").set(columns).where("msg_uid", "=", itemId);
        return (await update.executeTakeFirst()).numUpdatedRows > 0n;
      }),
    );
  }
}

/**
 * Returned without being run, so that the watch can add its own condition.
 */
function messagesOf(sql: Kysely<CoreTables>, conversationId: string) {
  return sql.selectFrom("message_entities").selectAll().where("talker", "=", conversationId).orderBy("local_id");
}

async function isStored(sql: Kysely<CoreTables>, conversationId: string): Promise<boolean> {
  const rows = await sql.selectFrom("conversation_entities").select("id").where("id", "=", conversationId).execute();
  return rows.length > 0;
}

async function replaceMessages(sql: Kysely<CoreTables>, messages: readonly NewMessage[]): Promise<true> {
  await replaceRows(sql, "message_entities", messages.map(messageEntities.insert));
  return true;
}

/** Rows stand in the order of their numbers, so all are written anew from the first one that differs. */
async function replaceConversation(
  sql: Kysely<CoreTables>,
  stored: readonly MessageEntity[],
  messages: readonly NewMessage[],
): Promise<void> {
  // Counts the leading rows that are unchanged. With a, b, c stored under 1, 2, 3 and a, x, b, c
  // merged, it stops at 1: b and c are deleted, and x, b, c are numbered anew behind a. If the
  // merged list is shorter, its missing entry equals no stored row, so the stored rest goes.
  let same = 0;
  while (same < stored.length && deepEquals(stored[same], messages[same])) same++;
  // Undefined if every stored row is unchanged, and then messages are only appended.
  const outdated = stored[same];
  if (outdated) {
    await sql
      .deleteFrom("message_entities")
      .where("talker", "=", outdated.talker)
      .where("local_id", ">=", outdated.localId)
      .execute();
  }
  // Messages taken over from stored rows may still carry their old numbers. With these cleared,
  // the database numbers them in the order of this list.
  await replaceMessages(
    sql,
    messages.slice(same).map((message) => ({ ...message, localId: undefined })),
  );
}
