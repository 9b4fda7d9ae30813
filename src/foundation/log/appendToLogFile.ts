import { files } from "../../platform/files";
import { joined } from "../joined";

export const logFilePath = "tessor.log";
const longestLogFile = 5 * 1024 * 1024;

let waiting = "";
let isOutdated = false;

/** Never fails. Resolves when everything that was handed over is in the file. */
export function appendToLogFile(text: string): Promise<void> {
  waiting += text;
  return writeOnce();
}

/** Forgets all that was logged. The file itself goes with the next line. */
export function beginLogFileAnew(): void {
  waiting = "";
  isOutdated = true;
}

const writeOnce = joined(async () => {
  while (waiting) {
    const [text, beginsAnew] = [waiting, isOutdated];
    [waiting, isOutdated] = ["", false];
    try {
      // An installed app runs for weeks, so a start is too rare an occasion to look after the length.
      if (beginsAnew || (await files.size(logFilePath)) > longestLogFile) await files.remove(logFilePath);
      await files.append(logFilePath, text);
    } catch (error) {
      isOutdated ||= beginsAnew;
      console.error(error);
    }
  }
});
