import type { Statement, StatementResult } from "./SqliteFile";

export interface DatabaseFile {
  readonly path: string;
  readonly schema: "app" | "core";
}

export interface DatabaseRequest {
  readonly id: number;
  /** A request without a file closes them all and sets them free for another tab. */
  readonly file?: DatabaseFile;
  /** The first one opens the file. A request without one closes it. */
  readonly statement?: Statement;
}

export interface DatabaseReply {
  readonly id: number;
  readonly result?: StatementResult;
  readonly error?: string;
  readonly newerVersion?: boolean;
  /** Told with the statement that opened the file. */
  readonly opened?: Opening;
}

export interface Opening {
  /** The versions before and after. 0 stands for a new file. */
  readonly from: number;
  readonly to: number;
  /** The file was damaged, and a new one has taken its place. */
  readonly replaced: boolean;
}
