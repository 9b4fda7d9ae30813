import { type Account, currentAccount } from "../account";
import { isDebugBuild } from "../isDebugBuild";
import { readSetting, writeSetting } from "../storage/readSetting";
import { appendToLogFile, beginLogFileAnew } from "./appendToLogFile";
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
  currentAccount.follow(beginAnewForOther);
}

/** What one account has done isn't the next one's to hand over. */
function beginAnewForOther({ uid }: Account): void {
  if (!uid || uid === readSetting("logOwner")) return;
  beginLogFileAnew();
  void writeSetting("logOwner", uid);
  logInfo("log", "begins anew with this account");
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
