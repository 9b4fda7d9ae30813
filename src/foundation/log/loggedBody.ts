let isHidden = false;

/** What goes to the service while a temporary chat runs, and comes from there, stays out of the log. */
export function hideBodies(hidden: boolean): void {
  isHidden = hidden;
}

/** What is sent or answered, as the log may show it. */
export function loggedBody(body: string): string {
  return isHidden ? "…" : body;
}
