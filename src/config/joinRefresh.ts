import { type Account, currentAccount } from "../foundation/account";
import { clientLocale } from "../foundation/device/clientLocale";

interface Run<T> {
  readonly account: Account;
  readonly locale: string;
  readonly outdated: AbortController;
  readonly result: Promise<T>;
}

/**
 * Returns a function that refreshes, or joins the refresh that still runs. For another account or in another language
 * it begins anew, and the signal tells the former run that its answer doesn't count any more.
 */
export function joinRefresh<T>(refresh: (outdated: AbortSignal) => Promise<T>): () => Promise<T> {
  let latest: Run<T> | undefined;
  return () => {
    const account = currentAccount.value;
    const locale = clientLocale();
    if (latest?.account === account && latest.locale === locale) return latest.result;
    latest?.outdated.abort();
    const outdated = new AbortController();
    const result = refresh(outdated.signal).finally(() => {
      if (latest === run) latest = undefined;
    });
    const run = { account, locale, outdated, result };
    latest = run;
    return result;
  };
}
