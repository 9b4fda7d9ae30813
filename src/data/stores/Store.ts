import { logError, type logInfo } from "../../foundation/log/logger";
import type { Database, WatchedQuery } from "../Database";
import type { StorageManager } from "../StorageManager";
import type { CoreTables } from "../tables/coreTables";

/**
 * What the stores of the account's data have in common. No failure reaches their callers: it is logged, and a fixed
 * result tells that nothing was found or written.
 */
export abstract class Store {
  readonly #storage: Pick<StorageManager, "coreDatabase">;
  readonly #tag: string;

  constructor(storage: Pick<StorageManager, "coreDatabase">, tag: string) {
    this.#storage = storage;
    this.#tag = tag;
  }

  /** The current account's. */
  protected get database(): Database<CoreTables> {
    return this.#storage.coreDatabase;
  }

  protected async attempt<Result>(
    message: string,
    failed: Result,
    work: () => Promise<Result>,
    log: typeof logInfo = logError,
  ): Promise<Result> {
    try {
      return await work();
    } catch (error) {
      log(this.#tag, message, error);
      return failed;
    }
  }

  /** Answers now and after each commit that wrote one of the tables. Call the result to stop it. */
  protected watch<Answer>(
    message: string,
    failed: Answer,
    tables: readonly (keyof CoreTables)[],
    query: WatchedQuery<CoreTables, Answer>,
    onAnswer: (answer: Answer) => void,
  ): () => void {
    return this.database.watch(tables, query, {
      answer: onAnswer,
      fail: (error) => {
        logError(this.#tag, message, error);
        onAnswer(failed);
      },
    });
  }
}
