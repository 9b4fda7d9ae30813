import { Agent, type ClientRequest, type IncomingMessage, type OutgoingHttpHeaders } from "node:http";
import { Agent as TlsAgent } from "node:https";
import { isIP } from "node:net";
import { type AskOptions, answerOf, ask } from "../ask";
import { ForbiddenAddress, isPublicAddress, lookUpPublic, plainName } from "../askOutside";
import { areShort } from "../headers";
import type { Settings } from "../settings";
import { type SiteQuestion, sendBody } from "./followRedirects";
import { rolesAt } from "./serviceAddress";
import { callerHeader } from "./siteHeaders";

/** A page asks for dozens of files at once, most of them from the same few hosts. */
const agentOptions = { keepAlive: true, timeout: 10_000 };
const agent = new Agent(agentOptions);
const tlsAgent = new TlsAgent(agentOptions);

/** Sites send many cookies at once. */
const maxHeaderSize = 128 * 1024;

interface SiteOptions extends Omit<AskOptions, "headers"> {
  readonly headers: OutgoingHttpHeaders;
  /** For a page of the service: its addresses lead to where the settings say, which may be a private network. */
  readonly isOwn: boolean;
}

/** Opens a request to a site for a web page. Redirects are the caller's: each address has cookies and rights of its own. */
export function askSite(settings: Settings, url: URL, { isOwn, ...options }: SiteOptions): ClientRequest {
  const path = url.pathname + url.search;
  const [role] = isOwn ? rolesAt(settings, url) : [];
  if (role) {
    const headers = { ...options.headers, ...developmentLogin(settings, url) };
    return ask(settings.services[role], { ...options, path, headers, maxHeaderSize });
  }

  const local = settings.localSites[url.hostname];
  const headers: OutgoingHttpHeaders = { ...options.headers, host: url.host };
  delete headers[callerHeader];
  if (local) return ask(new URL(local), { ...options, path, headers, maxHeaderSize });

  const name = plainName(url);
  const [app, pages] = [new URL(settings.appOrigin), new URL(settings.pagesOrigin)].map(({ hostname }) => hostname);
  const isPublic = isIP(name) ? isPublicAddress(name) : name !== app && !name.endsWith(pages!.slice(1));
  if (!/^https?:$/.test(url.protocol) || !isPublic) throw new ForbiddenAddress();
  const usual = url.protocol === "https:" ? tlsAgent : agent;
  return ask(url, { agent: usual, ...options, path, headers, maxHeaderSize, lookup: lookUpPublic });
}

/**
 * What a site answers. As browsers do, it's asked once more if it was just closing a connection that had been idle.
 */
export async function answerFrom(
  settings: Settings,
  url: URL,
  { body, ...options }: SiteOptions & Pick<SiteQuestion, "body">,
): Promise<IncomingMessage> {
  const asked = askSite(settings, url, options);
  sendBody(asked, body);
  try {
    const answer = await answerOf(asked);
    if (areShort(answer.headers)) return answer;
    asked.destroy();
    throw new Error("A header of the answer is too long");
  } catch (error) {
    const wasClosing = asked.reusedSocket && (error as NodeJS.ErrnoException).code === "ECONNRESET";
    if (!wasClosing || (body && !Buffer.isBuffer(body))) throw error;
    return answerFrom(settings, url, { ...options, body, agent: false });
  }
}

/** The development host asks for a password, which no other host gets to see. */
function developmentLogin({ developmentLogin, publicHosts }: Settings, url: URL): OutgoingHttpHeaders {
  if (!developmentLogin || url.protocol !== "https:" || url.host !== publicHosts.development.web) return {};
  return { authorization: `Basic ${Buffer.from(developmentLogin).toString("base64")}` };
}
