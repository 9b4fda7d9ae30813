import { services } from "../../foundation/services";

/** The host answers by itself, without the service. */
const longestWait = 10_000;

/**
 * Where a frame finds a web page of the service. The host gives each session a host name of its own there and signs
 * the page in, so that nothing of one account is left for the next. The address opens once, within a minute.
 */
export async function frameAddress(url: string): Promise<string> {
  const { sessionMark } = services.accountSession;
  const response = await fetch("/pages", {
    method: "POST",
    headers: { "content-type": "application/json", ...(sessionMark && { "x-session": sessionMark }) },
    body: JSON.stringify({ url }),
    signal: AbortSignal.timeout(longestWait),
  });
  if (!response.ok) throw new Error(`The host does not show this page: ${response.status}`);
  const { address } = (await response.json()) as { address: string };
  return address;
}
