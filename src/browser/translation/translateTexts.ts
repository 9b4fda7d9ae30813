import { services } from "../../foundation/services";

/** The host of this app has no translator. */
export class NoTranslatorError extends Error {}

interface Wish {
  readonly from: string;
  readonly to: string;
  readonly texts: readonly string[];
}

/** Has the host translate texts. Fails when it can't. */
export async function translateTexts(wish: Wish): Promise<readonly string[]> {
  const answer = await fetch("/translation", {
    method: "POST",
    headers: { "content-type": "application/json", "x-session": services.accountSession.sessionMark ?? "" },
    body: JSON.stringify(wish),
    signal: AbortSignal.timeout(30_000),
  });
  if (answer.status === 501) throw new NoTranslatorError();
  if (!answer.ok) throw new Error(`The host answered with ${answer.status}.`);
  return ((await answer.json()) as { texts: readonly string[] }).texts;
}
