import { logError, logInfo } from "../../foundation/log/logger";
import { type Database, DatabaseClosed, type WatchedQuery } from "../Database";
import type { CoreTables } from "../tables/coreTables";

/**
 * What the stores of the account's data have in common. No failure reaches their callers: it is logged, and a fixed
 * result tells that nothing was found or written.
 */
export abstract class Store {
  protected readonly database: Database<CoreTables>;
  readonly #tag: string;

  constructor(database: Database<CoreTables>, tag: string) {
    this.database = database;
    this.#tag = tag;
  }

  /** Resolves when the watched queries have told of all that is stored by now: they were asked before this one. */
  watchesAnswered(): Promise<void> {
    return this.attempt("watchesAnswered", undefined, () => this.database.open());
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
      const isLate = error instanceof DatabaseClosed; // nobody waits for it
      (isLate ? logInfo : log)(this.#tag, message, error);
      return failed;
    }
  }

  /** Calls back now and after each commit that wrote one of the tables. Call the result to stop it. */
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
