/**
 * For a process that `WatchedProcess` has begun: from now on it tells that it's ready and lives. `end` puts away what it
 * holds when the one that began it has ended, or wants it to.
 */
export async function beWatched(end: () => Promise<unknown>): Promise<void> {
  const stop = async () => {
    await end();
    process.exit();
  };
  process.on("disconnect", stop);
  if (!process.connected) await stop();
  // Without the empty function a failure would end the process before it has put away what it holds.
  const answer = () => process.send?.(memory(), undefined, undefined, () => {});
  process.on("message", answer);
  answer();
}

/** Unknown while all files that a process may open are open. */
function memory(): number {
  try {
    return process.memoryUsage.rss();
  } catch {
    return 0;
  }
}

/** The one that began this process alone says when it's over: a terminal sends its signals to both. */
export function leaveSignals(): void {
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => {});
}
