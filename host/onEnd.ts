/** Calls back when somebody ends the program, so that it can put away what it holds. */
export function onEnd(stop: () => void): void {
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.once(signal, stop);

  // Ending npm ends its shell, too, but not what runs in that shell.
  const shell = process.ppid;
  if (process.env.npm_lifecycle_event) setInterval(() => process.ppid !== shell && stop(), 500).unref();
}
