import { isDebugBuild } from "../isDebugBuild";
import { appendToLogFile } from "./appendToLogFile";
import { addLogListener, LogLevel, type LogRecord, logInfo } from "./logger";
import { maskAddresses } from "./maskSecrets";

/** From now on the log goes to the log file and, in debug builds, to the console. Traces and debug lines don't. */
export function setupLogger(): void {
  addLogListener((record) => {
    if (record.level < LogLevel.info) return;
    const lines = printedLines(record);
    if (isDebugBuild()) for (const line of lines) console.log(line);
    void appendToLogFile(`${lines.join("\n")}\n`);
  });
  logInfo("log", "====== Logger Init ======");
}

/** The error's lines, then the message's, each behind the time: "03/14 09:05:07:042 <network> …". */
function printedLines({ message, error, time }: LogRecord): string[] {
  const two = (part: number) => String(part).padStart(2, "0");
  const date = `${two(time.getMonth() + 1)}/${two(time.getDate())}`;
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(two).join(":");
  const prefix = `${date} ${clock}:${String(time.getMilliseconds()).padStart(3, "0")}`;
  const text = maskAddresses(error === undefined ? message : `${error}\n${message}`);
  return text.split("\n").map((line) => `${prefix} ${line}`);
}
