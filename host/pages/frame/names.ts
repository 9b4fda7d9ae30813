import { here } from "./addresses";
import { facts } from "./facts";

/*
 * Pages within one another talk by messages, for which each must name the other one's origin. They know only the real
 * ones, the browser only those that the pages have here.
 */
const realOrigins = new Map([[here, facts.origin], ...facts.around]);

export const realOrigin = (own: string) => realOrigins.get(own) ?? own;

/** The browser delivers nothing to an origin that isn't there. */
export function ownOrigin(real: string): string {
  return [...realOrigins].findLast(([, origin]) => origin === real)?.[0] ?? real;
}

const known = new Map<string, Promise<unknown>>();

/** Asks for the name that an embedded site gets in this page. */
export function learnName(address: string): void {
  const { origin } = new URL(address);
  if (known.has(origin)) return;
  const name = fetch(`${here}/_host/name?${encodeURIComponent(origin)}`).then(async (answer) => {
    realOrigins.set(await answer.text(), origin);
  });
  known.set(
    origin,
    name.catch(() => known.delete(origin)),
  );
}
