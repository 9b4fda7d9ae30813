/*
 * Loads and saves the user's bots in two tables, one for the bots and one for the category they
 * are listed under. Reading joins the two and sorts the rows into lists; writing clears the
 * category rows and fills them anew in one transaction. Bot rows are only added or replaced, so a
 * bot that leaves the lists is later read back among the others.
 */
import { ChatCategory } from "../../foundation/enumerations";
import type { StorageManager } from "../StorageManager";
import { type ChatBotEntity, chatBotCategoryEntities, chatBotEntities } from "../tables/coreTables";
import { createUserBots, type UserBots } from "./UserBots";

/** Keeps the bot lists on the device. Failures reach the caller. */
export class UserBotsStore {
  readonly #storage: Pick<StorageManager, "coreDatabase">;

  constructor(storage: Pick<StorageManager, "coreDatabase">) {
    this.#storage = storage;
  }

  async readUserBots(): Promise<UserBots> {
    const rows = await this.#storage.coreDatabase.run((sql) =>
      sql
        .selectFrom("chat_bot_entities")
        .leftJoin("chat_bot_category_entities", "chat_bot_category_entities.bot_uid", "chat_bot_entities.bot_uid")
        .selectAll("chat_bot_entities")
        .select("category")
        .execute(),
    );
    const inCategory = (category: ChatCategory) =>
      chatBotEntities.read(rows.filter((row) => row.category === category));
    // The left join keeps bots without a category row and gives null as their category. The wide
    // element type lets includes take that null, and such bots end up in botsByUid.
    const listed: readonly unknown[] = [ChatCategory.pinned, ChatCategory.recent, ChatCategory.featured];
    const others = chatBotEntities.read(rows.filter(({ category }) => !listed.includes(category)));
    // A bot without a pin time counts as 0 and comes first: times of 300, none and 100 give the
    // order none, 100, 300.
    const pinTime = ({ json }: ChatBotEntity) => json.userAction?.actionPinnedTime ?? 0;
    return createUserBots({
      pinned: inCategory(ChatCategory.pinned).sort((left, right) => pinTime(left) - pinTime(right)),
      recent: inCategory(ChatCategory.recent),
      featured: inCategory(ChatCategory.featured),
      botsByUid: new Map(others.map((bot) => [bot.botUid, bot])),
    });
  }

  async writeUserBots({ pinned, recent, featured, botsByUid }: UserBots): Promise<void> {
    const categories = [
      ...featured.map(({ botUid }) => ({ botUid, category: ChatCategory.featured })),
      ...pinned.map(({ botUid }) => ({ botUid, category: ChatCategory.pinned })),
      ...recent.map(({ botUid }) => ({ botUid, category: ChatCategory.recent })),
    ];
    const bots = [...botsByUid.values()];
    await this.#storage.coreDatabase.transaction(async (sql) => {
      // Shares the transaction with the inserts, so that a failure in one of them leaves the
      // former lists in place.
      await sql.deleteFrom("chat_bot_category_entities").execute();
      // An insert without rows isn't valid SQL.
      if (bots.length) {
        await sql.insertInto("chat_bot_entities").orReplace().values(bots.map(chatBotEntities.insert)).execute();
      }
      if (categories.length) {
        await sql
          .insertInto("chat_bot_category_entities")
          .values(categories.map(chatBotCategoryEntities.insert))
          .execute();
      }
    });
  }
}
