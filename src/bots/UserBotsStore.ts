import type { Database } from "../data/Database";
import { builtInPersonaBot } from "../data/records/builtInPersonaBot";
import type { ChatBot } from "../data/records/ChatBot";
import { Store } from "../data/stores/Store";
import { type CoreTables, chatBotCategoryEntities, chatBotEntities } from "../data/tables/coreTables";
import { deepEquals } from "../foundation/deepEquals";
import { ChatCategory } from "../foundation/enumerations";
import { logInfo } from "../foundation/log/logger";
import { createUserBots, type UserBots, uidsOf } from "./UserBots";

/** The lists that are stored. The favourites aren't: they follow from the bots' stars. */
const lists = [ChatCategory.featured, ChatCategory.recent] as const;

/** Keeps the account's bots on the device. */
export class UserBotsStore extends Store {
  #stored = createUserBots([], { recent: [], featured: [] });
  #latest = this.#stored;
  #isWriting = false;

  constructor(database: Database<CoreTables>) {
    super(database, "UserBotsManager");
  }

  /** Returns undefined when the bots can't be read. The persona is always among them. */
  readUserBots(): Promise<UserBots | undefined> {
    return this.attempt("refreshFromLocal error", undefined, async () => {
      const [known, listed] = await this.database.run(async (sql) => [
        await sql.selectFrom("chat_bot_entities").selectAll().execute(),
        await sql.selectFrom("chat_bot_category_entities").selectAll().orderBy(sql.dynamic.ref("rowid")).execute(),
      ]);
      const bots = chatBotEntities.read(known).map(({ json }) => json);
      const entries = chatBotCategoryEntities.read(listed);
      const inList = (category: ChatCategory) =>
        entries.filter((entry) => entry.category === category).map(({ botUid }) => botUid);
      const uids = { recent: inList(ChatCategory.recent), featured: inList(ChatCategory.featured) };
      this.#stored = createUserBots([builtInPersonaBot(), ...bots], uids);
      return this.#stored;
    });
  }

  /**
   * Writes only what has changed since the last write. Changes that come during a write follow together in the next
   * one. What can't be written is tried again with the next change.
   */
  async keepUserBots(bots: UserBots): Promise<void> {
    this.#latest = bots;
    if (this.#isWriting) return;
    this.#isWriting = true;
    let isWritten = true;
    while (isWritten && this.#stored !== this.#latest) {
      const latest = this.#latest;
      const [pinned, recent, featured] = [latest.pinned, latest.recent, latest.featured].map(uidsOf);
      logInfo("UserBotsManager", `sync: UserBots{pinned: [${pinned}], recent: ${recent}, featured: ${featured}`);
      isWritten = await this.attempt("insert error", false, () => this.#write(latest));
      if (isWritten) this.#stored = latest;
    }
    this.#isWriting = false;
  }

  #write(latest: UserBots): Promise<boolean> {
    const isNew = (bot: ChatBot) => this.#stored.botsByUid.get(bot.uid) !== bot;
    const bots = [...latest.botsByUid.values()].filter(isNew).map((bot) => ({ botUid: bot.uid, json: bot }));
    const isListChanged = lists.some((list) => !deepEquals(uidsOf(this.#stored[list]), uidsOf(latest[list])));
    const entries = lists.flatMap((category) => uidsOf(latest[category]).map((botUid) => ({ botUid, category })));
    return this.database.transaction(async (sql) => {
      if (bots.length) {
        await sql
          .insertInto("chat_bot_entities")
          .values(bots.map(chatBotEntities.insert))
          // Replacing a row would move it to the end of the table, and change the index, too.
          .onConflict((known) =>
            known.column("bot_uid").doUpdateSet(({ ref }) => ({
              json: ref("excluded.json"),
              visit_at: ref("excluded.visit_at"),
            })),
          )
          .execute();
      }
      if (isListChanged) await sql.deleteFrom("chat_bot_category_entities").execute();
      if (isListChanged && entries.length) {
        const rows = entries.map(chatBotCategoryEntities.insert);
        await sql.insertInto("chat_bot_category_entities").values(rows).execute();
      }
      return true;
    });
  }
}
