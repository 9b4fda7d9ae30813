import { searchHost, searchHostUrl, webBaseUrl } from "../../foundation/requests/hosts";

/*
 * The addresses by which the browser knows the service's searches: the answers page on its search site, a search agent's
 * run, which the app draws itself ("internal://local/agent/search/v2"), and the link by which somebody shares a run.
 */
const agentPage = "internal://local/agent/search/v2";

function parse(address: string): URL | undefined {
  return URL.canParse(address) ? new URL(address) : undefined;
}

export interface SearchAnswersOptions {
  /** The search may take longer and find more. */
  readonly pro?: boolean;
  /** Of a search that was answered before. */
  readonly id?: string;
}

/** The page that answers a question. */
export function searchAnswersUrl(query: string, { pro = false, id }: SearchAnswersOptions = {}): string {
  const parameters: [string, string][] = id
    ? [
        ["platform", "tessor"],
        ["q", query],
      ]
    : [
        ["q", query],
        ["platform", "tessor"],
      ];
  if (pro) parameters.push(["pro", "1"]);
  const path = id ? `/answers/${encodeURIComponent(id)}` : "/answers";
  return `${searchHostUrl()}${path}?${new URLSearchParams(parameters)}`;
}

export function isSearchAnswersAddress(address: string): boolean {
  const url = parse(address);
  if (url?.host !== searchHost() || !url.pathname.startsWith("/answers")) return false;
  return segmentsOf(url).length >= 2 || url.searchParams.has("q");
}

/** The search that an answers page shows. Undefined as long as the page hasn't named it. */
export function searchIdOf(address: string): string | undefined {
  const id = isSearchAnswersAddress(address) ? segmentsOf(new URL(address))[1] : undefined;
  return id && decoded(id);
}

/** What was asked on an answers page. */
export function searchAnswersDisplayText(address: string, title = ""): string | undefined {
  if (!isSearchAnswersAddress(address)) return undefined;
  const url = new URL(address);
  const segments = segmentsOf(url);
  const asked = url.searchParams.get("q") ?? (segments.length === 3 ? decoded(segments[2]!) : "");
  return asked || (title.includes("-") ? title.slice(0, title.indexOf("-")).trim() : undefined);
}

export function isSearchAgentAddress(address: string): boolean {
  const url = parse(address);
  return url !== undefined && `${url.protocol}//${url.host}${url.pathname}` === agentPage;
}

/** The run that a search agent's address names. */
export function taskIdOf(address: string): string | undefined {
  return isSearchAgentAddress(address) ? (new URL(address).searchParams.get("taskId") ?? undefined) : undefined;
}

/** Whether the address names a run that somebody else has shared. */
export function isSharedSearchLink(address: string): boolean {
  return isSearchAgentAddress(address) && new URL(address).searchParams.get("shared") === "true";
}

interface AgentLink {
  /** The link by which the run was shared. */
  readonly sourceLink?: string;
  readonly shared?: boolean;
}

export function searchAgentTaskUrl(query: string, taskId: string, { sourceLink, shared }: AgentLink = {}): string {
  const parameters = new URLSearchParams({ q: query, taskId });
  if (sourceLink !== undefined) parameters.set("sourceLink", sourceLink);
  if (shared) parameters.set("shared", "true");
  return `${agentPage}?${parameters}`;
}

export function isSearchShareLink(address: string): boolean {
  const url = parse(address);
  return url?.origin === webBaseUrl() && url.pathname === "/share/s";
}

/** The search agent's address for a share link. Undefined for all others, and for a link that names no run. */
export function mapSearchShareLink(address: string): string | undefined {
  if (isSearchAgentAddress(address)) return address;
  const id = isSearchShareLink(address) && new URL(address).searchParams.get("id");
  return id ? searchAgentTaskUrl(address, id, { sourceLink: address, shared: true }) : undefined;
}

/** The link by which others can open a run. */
export function publicSearchLink(address: string): string | undefined {
  if (isSearchShareLink(address)) return address;
  const id = taskIdOf(address);
  return id ? `${webBaseUrl()}/share/s?${new URLSearchParams({ id })}` : undefined;
}

/** Any page of the service's searches. The browser offers no page tools for them. */
export function isAppSearchPage(address: string): boolean {
  return isSearchAgentAddress(address) || parse(address)?.host === searchHost();
}

const segmentsOf = ({ pathname }: URL) => pathname.split("/").filter(Boolean);

function decoded(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
