/** The one logger of the app. Every call takes a tag, an area or class name such as "network" or "account". */
export const LogLevel = { trace: 1000, debug: 2000, info: 3000, warning: 4000, error: 5000 } as const;
export type LogLevel = (typeof LogLevel)[keyof typeof LogLevel];

export interface LogRecord {
  readonly level: LogLevel;
  /** "<" tag "> " message, as listeners see it and the log file shows it. */
  readonly message: string;
  readonly error?: unknown;
  readonly stack?: string;
  readonly time: Date;
}

const listeners = new Set<(record: LogRecord) => void>();

/** Listeners hear every record, also those below the level that is printed. */
export function addLogListener(listener: (record: LogRecord) => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function log(level: LogLevel, tag: string, message: string, error?: unknown, stack?: string): void {
  const record: LogRecord = { level, message: `<${tag}> ${message}`, error, stack, time: new Date() };
  for (const listener of listeners) {
    try {
      listener(record);
    } catch (failure) {
      console.error(failure); // the caller has other work to do
    }
  }
}

export const logTrace = (tag: string, message: string): void => log(LogLevel.trace, tag, message);
export const logDebug = (tag: string, message: string): void => log(LogLevel.debug, tag, message);
export const logInfo = (tag: string, message: string, error?: unknown, stack?: string): void =>
  log(LogLevel.info, tag, message, error, stack);
export const logWarning = (tag: string, message: string, error?: unknown, stack?: string): void =>
  log(LogLevel.warning, tag, message, error, stack);
export const logError = (tag: string, message: string, error?: unknown, stack = new Error().stack): void =>
  log(LogLevel.error, tag, message, error, stack);
