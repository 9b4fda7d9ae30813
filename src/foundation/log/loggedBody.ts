import { currentAccount } from "../account";

let isHidden = false;

/** What goes to the service while a temporary chat runs, and comes from there, stays out of the log. */
export function hideBodies(hidden: boolean): void {
  isHidden = hidden;
}

/** What is sent or answered, as the log may show it. */
export function loggedBody(body: string): string {
  return isHidden ? "…" : body;
}

/** As `loggedBody`, for a request and its answer, which can come when the temporary chat or the account has ended. */
export function loggedBodies(): typeof loggedBody {
  const account = currentAccount.value;
  const wasHidden = isHidden;
  return (body) => (wasHidden || account.hasEnded ? "…" : loggedBody(body));
}
