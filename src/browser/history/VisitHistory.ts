import type { Database } from "../../data/Database";
import { Store } from "../../data/stores/Store";
import { type CoreTables, type VisitHistoryEntity, visitHistoryEntities } from "../../data/tables/coreTables";
import { BrowserVisitHistoryType } from "../../foundation/enumerations";
import { webAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { Allowance } from "../../foundation/values/Allowance";
import { formsOfI } from "../../foundation/values/foldCase";
import { siteNameOf } from "../../ui/pictures/siteNameOf";
import { isSearchAgentAddress, isSearchAnswersAddress, searchAnswersDisplayText } from "../../ui/web/searchAddresses";
import { pageQueryOf } from "../page/pageQueryOf";
import { withoutTaskId } from "./withoutTaskId";

/** What the pages of one site may add in an hour, in characters. Some write all that one does into their addresses. */
const mostAdded = 1_000_000;

type Visit = Pick<VisitHistoryEntity, "url" | "type"> & Partial<Pick<VisitHistoryEntity, "title" | "icon">>;

/** Every page that the browser has shown and every search made there, each once, on this device alone. */
export class VisitHistory extends Store {
  readonly #room = new Allowance(mostAdded, 60 * 60_000);
  /** What was added last. Its title can change on and on. */
  #latest = "";

  constructor(database: Database<CoreTables>) {
    super(database, "BrowserVisitHistoryRepository");
  }

  /** Notes an address that somebody opened from the address field. `typed` is what stood there. */
  async recordVisit(address: string, typed: string): Promise<boolean> {
    const { url, search } = BrowserVisitHistoryType;
    if (isSearchAgentAddress(address)) {
      const title = pageQueryOf(address);
      return title ? this.put({ url: withoutTaskId(address), type: search, title }) : false;
    }
    if (webAddress(address) && !isSearchAnswersAddress(address)) {
      return this.put({ url: withoutTaskId(address), type: url });
    }
    const asked = searchAnswersDisplayText(address) ?? typed; // a whole link can stand in the field, too
    return this.put({ url: asked, type: search, title: asked });
  }

  /** Notes what is known of a page that is being shown. Searches are noted when they are asked. */
  async updateVisit(address: string, { title, icon: found }: Pick<Visit, "title" | "icon">): Promise<boolean> {
    if (isSearchAgentAddress(address) || isSearchAnswersAddress(address)) return false;
    const icon = found && webAddress(found) ? found : undefined; // a whole picture would lie with each page of its site
    const added = `${address} ${icon}`;
    if (added !== this.#latest && !this.#room.take(added.length, siteNameOf(address))) return false;
    this.#latest = added;
    return this.put({ url: address, type: BrowserVisitHistoryType.url, title, icon });
  }

  /** Empty fields keep what was known before. */
  async put(visit: Visit): Promise<boolean> {
    if (services.temporaryChat.isOn) return false; // it would tell what was read there
    return this.attempt("insertOrReplaceVisitHistory error", false, () =>
      this.database.run(async (sql) => {
        const row = visitHistoryEntities.insert(visit);
        // One statement: two visits at once leave one row.
        await sql
          .insertInto("visit_history_entities")
          .values(row)
          .onConflict((same) => same.column("url").doUpdateSet(row))
          .execute();
        return true;
      }),
    );
  }

  /** Tells of each change of the history, and that it can be read. */
  watchVisits(onChange: () => void): () => void {
    return this.watch(
      "watchAllVisitHistoryEntities error",
      undefined,
      ["visit_history_entities"],
      async () => {},
      onChange,
    );
  }

  /** The newest visits of a kind. Undefined when they can't be read. */
  newest(type: BrowserVisitHistoryType, limit: number): Promise<readonly VisitHistoryEntity[] | undefined> {
    return this.attempt<readonly VisitHistoryEntity[] | undefined>(`getHistories: ${type} error`, undefined, () =>
      this.database.run(async (sql) => {
        const rows = await sql
          .selectFrom("visit_history_entities")
          .selectAll()
          .where("type", "=", positionOf(type))
          .orderBy("time_stamp_ms", "desc")
          .limit(limit)
          .execute();
        return visitHistoryEntities.read(rows);
      }),
    );
  }

  /** The newest visits whose title, or for pages whose address, contains the text, in upper or lower case. */
  find(text: string, type: BrowserVisitHistoryType, limit: number): Promise<readonly VisitHistoryEntity[]> {
    const columns = type === BrowserVisitHistoryType.url ? (["url", "title"] as const) : (["title"] as const);
    return this.attempt<readonly VisitHistoryEntity[]>("findUrlHistory error", [], () =>
      this.database.run(async (sql) => {
        const rows = await sql
          .selectFrom("visit_history_entities")
          .selectAll()
          .where("type", "=", positionOf(type))
          .where("title", "is not", null)
          .$if(columns.length > 1, (query) => query.where("title", "<>", "").where("url", "<>", ""))
          .where(({ or, eb, fn, val }) =>
            or(columns.map((column) => eb(fn<number>("glob", [val(containing(text)), column]), "=", 1))),
          )
          .orderBy("time_stamp_ms", "desc")
          .limit(limit)
          .execute();
        return visitHistoryEntities.read(rows);
      }),
    );
  }

  remove(url: string): Promise<boolean> {
    return this.attempt("deleteHistoryById error", false, async () => {
      await this.database.run((sql) => sql.deleteFrom("visit_history_entities").where("url", "=", url).execute());
      return true;
    });
  }

  clear(...types: readonly BrowserVisitHistoryType[]): Promise<boolean> {
    return this.attempt(`deleteHistoryByType: ${types} error`, false, async () => {
      await this.database.run((sql) =>
        sql.deleteFrom("visit_history_entities").where("type", "in", types.map(positionOf)).execute(),
      );
      return true;
    });
  }
}

const positionOf = (type: BrowserVisitHistoryType) => Object.values(BrowserVisitHistoryType).indexOf(type);

/** A pattern for texts that contain this one. SQLite itself knows upper and lower case of English letters only. */
function containing(text: string): string {
  const signs = [...text].map((sign) => {
    const cases = formsOfI.includes(sign) ? [...formsOfI] : [sign, sign.toLowerCase(), sign.toUpperCase()];
    const forms = new Set(cases.filter((form) => [...form].length === 1));
    return forms.size > 1 || "*?[".includes(sign) ? `[${[...forms].join("")}]` : sign;
  });
  return `*${signs.join("")}*`;
}
