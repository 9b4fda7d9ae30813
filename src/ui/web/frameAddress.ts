import { services } from "../../foundation/services";

/**
 * Where a frame finds a web page of the service. The host gives each session a host name of its own there and signs
 * the page in, so that nothing of one account is left for the next. The address opens once, within a minute.
 */
export async function frameAddress(url: string): Promise<string> {
  const { sessionMark } = services.accountSession;
  const { pathname, search } = new URL(url);
  const [response, page] = await Promise.all([
    fetch("/pages", {
      method: "POST",
      headers: { "content-type": "application/json", ...(sessionMark && { "x-session": sessionMark }) },
      body: JSON.stringify({ url }),
    }),
    // A frame keeps it to itself when the service can't be reached.
    fetch(`/service/web${pathname}${search}`, { method: "HEAD", redirect: "manual" }),
  ]);
  if (!response.ok) throw new Error(`The host does not show this page: ${response.status}`);
  if (page.headers.has("x-host-error")) throw new Error("The service can't be reached.");
  const { address } = (await response.json()) as { address: string };
  return address;
}
