import type { Statement, StatementResult } from "./SqliteFile";

export interface DatabaseFile {
  readonly path: string;
  readonly schema: "app" | "core";
  /** Whether what belongs to a former run of the app goes when the file is opened. */
  readonly cleansUp?: boolean;
}

export interface DatabaseRequest {
  readonly id: number;
  /** A request without a file closes them all and sets them free for another tab. */
  readonly file?: DatabaseFile;
  /** The first one opens the file. A request without one closes it. */
  readonly statement?: Statement;
  /** Takes the file from the device, with its journal and the damaged ones beside it. */
  readonly erases?: boolean;
}

export interface DatabaseReply {
  readonly id: number;
  readonly result?: StatementResult;
  readonly error?: string;
  /** The device had no room for what the statement writes. Others can work. */
  readonly lacksRoom?: boolean;
  /** Why no query can work for now. */
  readonly obstacle?: "newerVersion" | "noSpace";
  /** Told with the statement that opened the file. */
  readonly opened?: Opening;
}

export interface Opening {
  /** The versions before and after. 0 stands for a new file. */
  readonly from: number;
  readonly to: number;
  /** The file was damaged, and a new one with what could still be read has taken its place. */
  readonly replaced: boolean;
  /** What the messages contained that went with a former run of the app. */
  readonly removedMessages: readonly string[];
}
