import { logInfo } from "../foundation/log/logger";

/** Only some browsers tell it. */
interface MemoryOfPage {
  readonly usedJSHeapSize: number;
}

let most = 0;

/** Notes how much memory the page uses, in bytes. Error reports carry the latest notes of the log. */
export function recordMemoryUsage(): void {
  const { memory } = performance as { memory?: MemoryOfPage };
  if (!memory) return;
  most = Math.max(most, memory.usedJSHeapSize);
  logInfo("Memory", `Current RSS: ${memory.usedJSHeapSize}, Max RSS: ${most}`);
}
