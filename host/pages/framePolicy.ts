import type { IncomingHttpHeaders } from "node:http";
import { longestHeader } from "../headers";
import { type Tag, writeTag } from "./Tag";

const dropped = /^(frame-ancestors|upgrade-insecure-requests|block-all-mixed-content|report-uri|report-to)$/;
/** For what the page's worker answers. Firefox checks that again, by the address of the worker itself. */
const answered = /^(default|script|style|font|img|media|connect|manifest|worker)-src(-elem)?$/;

/** Where a page stands, as its policies name it. */
export interface PolicyPlace {
  /** The site's real origin. */
  readonly origin: string;
  /** The origin of its name here. */
  readonly own: string;
  /** All names, as "https://*.example.net". */
  readonly names: string;
  readonly nonce: string;
}

function covers(source: string, { origin, host, protocol }: URL): boolean {
  const wanted = source.toLowerCase().replace(/(?<!\/)\/+$/, "");
  const [, scheme, domain] = /^(?:([a-z]+:)\/\/)?\*(\..+)$/.exec(wanted) ?? [];
  if (domain) return host.endsWith(domain) && (!scheme || scheme === protocol);
  return ["*", origin, host, protocol].includes(wanted);
}

const isExact = (source: string) => /^'(nonce-|sha\d+-|strict-dynamic)/i.test(source);

/**
 * A site's policy as it must read under another name. `'self'` and the real origin stand for each other: the browser
 * blocks what the policy forbids before the page's worker sees it. The bridge, and what it asks of the host, are let in.
 */
export function translatePolicy(policy: string, { origin, own, names, nonce }: PolicyPlace): string {
  const site = new URL(origin);
  const rules = new Map<string, string[]>();
  for (const rule of policy.split(";")) {
    const [name = "", ...sources] = rule.trim().split(/\s+/);
    if (name && !dropped.test(name.toLowerCase())) rules.set(name.toLowerCase(), sources);
  }
  // What falls back to a common rule gets one of its own, since more is let in there.
  const common = rules.get("default-src");
  for (const name of ["script-src", "connect-src", "img-src", "frame-src"]) {
    const usual = name === "frame-src" ? (rules.get("child-src") ?? common) : common;
    if (usual && !rules.has(name)) rules.set(name, usual);
  }
  for (const [name, sources] of rules) {
    if (!/-src(-elem|-attr)?$|^(form-action|base-uri)$/.test(name)) continue;
    const open = new Set(sources.filter((source) => source.toLowerCase() !== "'none'"));
    if (open.has("'self'")) open.add(origin);
    else if (sources.some((source) => covers(source, site))) open.add("'self'");
    if (/^script-src(-elem)?$/.test(name)) {
      // A nonce would switch 'unsafe-inline' off, and with 'strict-dynamic' no address counts.
      if (!open.has("'unsafe-inline'") || [...open].some(isExact)) open.add(`'nonce-${nonce}'`);
    }
    if (answered.test(name)) open.add(`${own}/_host/`);
    if (name === "connect-src") open.add(`${own.replace("http", "ws")}/_host/`);
    if (name === "img-src") open.add("data:"); // the app's pictures of the page
    if (name === "frame-src" && open.size) open.add(names);
    rules.set(name, open.size ? [...open] : ["'none'"]);
  }
  return [...rules].map(([name, sources]) => [name, ...sources].join(" ")).join("; ");
}

/**
 * For other people's pages: their frames and plug-ins pass no worker, and under their real address they would meet the
 * person's own browser. `player` is the one origin that may.
 */
export const framesPolicy = ({ names }: Pick<PolicyPlace, "names">, player = "") =>
  `frame-src 'self' blob: data: ${names}${player && ` ${player}`}; object-src 'self'`;

/** Whether a site lets itself be shown within other pages. Under the names here the browser couldn't tell. */
export function letsEmbed(headers: IncomingHttpHeaders, site: string, around: readonly string[]): boolean {
  const { "content-security-policy": policies = "", "x-frame-options": option = "" } = headers;
  const lists = String(policies)
    .split(/[;,]/)
    .map((rule) => rule.trim().split(/\s+/))
    .filter(([name]) => /^frame-ancestors$/i.test(name!));
  const pages = around.map((page) => new URL(page));
  const isSite = ({ origin }: URL) => origin === site;
  if (!lists.length) return !/deny/i.test(`${option}`) && (!/sameorigin/i.test(`${option}`) || pages.every(isSite));
  const isLetIn = (page: URL, source: string) =>
    source.toLowerCase() === "'self'" ? isSite(page) : covers(source, page);
  return lists.every(([, ...sources]) => pages.every((page) => sources.some((source) => isLetIn(page, source))));
}

/** A page can also say its policy in a tag, where it counts from there on. Endless policies stay, and other tags. */
export function translateMeta({ name, attributes }: Tag, place: PolicyPlace): string | undefined {
  const given = attributes.get("content") ?? "";
  const isPolicy = /^content-security-policy$/i.test(attributes.get("http-equiv") ?? "");
  if (!isPolicy || given.length > longestHeader) return undefined;
  const policy = translatePolicy(given, place);
  return writeTag({ name, attributes: new Map([...attributes, ["content", policy]]) });
}
