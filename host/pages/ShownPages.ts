import { randomBytes } from "node:crypto";
import type { IncomingMessage, OutgoingHttpHeaders } from "node:http";
import { Readable } from "node:stream";
import { constants, createGzip } from "node:zlib";
import { passOn, unpacked } from "./bodies";
import type { PageFacts } from "./frame/facts";
import { framesPolicy, type PolicyPlace, translateMeta, translatePolicy } from "./framePolicy";
import { heldBytes } from "./HeldBytes";
import { hostScript } from "./hostScripts";
import { type NameRequest, visitAddress } from "./NameRequest";
import type { PageServices } from "./PageServices";
import { pagesAround, personOf } from "./PageSites";
import { tellsDigests } from "./scripts/digests";
import { MovedDigests } from "./scripts/movedDigests";
import { cookieHeaders, decode, referrerFor } from "./siteCookies";
import { browserHeaders, headersForPage } from "./siteHeaders";
import { escapeHtml, scriptTag } from "./Tag";
import type { Found, Visit } from "./Visits";

/** What a frame does with an answer: it saves what it can't show. */
export function kindOf({ headers }: IncomingMessage): "page" | "file" | "download" {
  const { "content-type": type = "text/html", "content-disposition": disposition = "" } = headers;
  if (/^attachment/i.test(disposition)) return "download";
  if (/^text\/html\b/i.test(type)) return "page";
  const isShown = /^(text|image|audio|video)\/|^application\/((x-)?javascript|([\w.-]+\+)?(json|xml))\b/i.test(type);
  return isShown ? "file" : "download";
}

/** The HTML parser is large, and only needed once a site has answered: the process begins without it. */
const reading = import("./PageText");

const namesDigest = (policy = "") => /'sha\d+-/i.test(policy);

/** Sends frames what sites have answered. */
export class ShownPages {
  readonly #services: PageServices;

  constructor(services: PageServices) {
    this.#services = services;
  }

  /** A page with the bridge put in. Returns false when the site has refused without a word. */
  async sendPage(asked: NameRequest, visit: Visit, found: Found): Promise<boolean> {
    const { answer } = found;
    const { "content-type": type = "text/html", "content-security-policy": policies } = answer.headers;
    const place = this.#placeOf(found);
    const { PageText } = await reading;
    const page = await PageText.read(unpacked(answer), type);
    if (page.isEmpty && answer.statusCode! >= 400) return false;
    const bridge = await this.#bridge(asked, visit, found, place);
    // On the first visit to a site the frame had to wait for its worker.
    const isFirst = visit.workersFor.has(asked.name);
    const { settings, scripts, styles } = this.#services;
    const shown = browserHeaders(asked.request, settings);
    // A policy may name scripts by their digests, and then none may change.
    let isExact = namesDigest(`${policies}`);
    const digests = new MovedDigests(found.url, place.nonce, tellsDigests(asked.header("user-agent")));
    const changed = page.changed(bridge, {
      wait: heldBytes.of(personOf(found.site), asked.response),
      tag: (tag) => {
        if (isFirst && tag.name === "link") styles.ask(found.site, found.url, tag, shown);
        if (tag.name !== "meta") return digests.inTag(tag);
        const policy = translateMeta(tag, place);
        isExact ||= namesDigest(policy);
        return policy;
      },
      script: async (source, tag) => {
        if (isExact) return source;
        if (/^importmap$/i.test(tag.attributes.get("type") ?? "")) {
          return Buffer.from(digests.inMap(source.toString("latin1")), "latin1");
        }
        return scripts.inPage(source, found.site);
      },
    });
    const headers = this.#headers(asked, found, place, String(policies ?? ""));
    delete headers["content-length"];
    delete headers["content-encoding"];
    headers["content-type"] = page.type;
    const isPacked = /\bgzip\b/.test(asked.header("accept-encoding"));
    if (isPacked) headers["content-encoding"] = "gzip";
    asked.response.writeHead(answer.statusCode!, headers);
    // Each piece goes out as it comes, else a slow page would stay white.
    const packers = isPacked ? [createGzip({ level: 4, flush: constants.Z_SYNC_FLUSH })] : [];
    passOn(Readable.from(changed, { objectMode: false }), asked.response, ...packers);
    return true;
  }

  /** A picture or a text can't speak to the app, so it stands in a page that does. Its own frame comes for it next. */
  async sendAround(asked: NameRequest, visit: Visit, found: Found): Promise<void> {
    const { url } = found;
    const place = this.#placeOf(found);
    const bridge = await this.#bridge(asked, visit, found, place);
    const title = decode(url.pathname.split("/").at(-1)!) || url.hostname;
    const style = "body{margin:0}iframe{display:block;width:100vw;height:100vh;border:0}";
    const address = escapeHtml(visitAddress(place.own, url, visit.id));
    const { "set-cookie": cookies } = this.#headers(asked, found, place, "");
    asked.response.writeHead(200, { "content-type": "text/html; charset=utf-8", "set-cookie": cookies });
    asked.response.end(
      `<!doctype html>${bridge}<meta name="viewport" content="width=device-width"><title>${escapeHtml(title)}</title><style>${style}</style><iframe src="${address}"></iframe>`,
    );
  }

  /** A file as it is. */
  sendFile(asked: NameRequest, { download }: Visit, found: Found): void {
    const { answer } = found;
    const policies = String(answer.headers["content-security-policy"] ?? "");
    const headers = this.#headers(asked, found, this.#placeOf(found), policies);
    if (download) headers["content-disposition"] = `attachment; filename*=UTF-8''${encodeURIComponent(download)}`;
    else if (kindOf(answer) === "download" && !found.site.within) {
      // What browsers could show by themselves, such as PDFs, they neither show nor save in such a frame.
      const { "content-disposition": disposition = "" } = answer.headers;
      headers["content-disposition"] = disposition.replace(/^[^;]*/, "attachment");
    }
    asked.response.writeHead(answer.statusCode!, headers);
    passOn(answer, asked.response);
  }

  #placeOf({ site }: Found): PolicyPlace {
    const { settings, sites } = this.#services;
    const nonce = randomBytes(12).toString("hex");
    return { origin: site.origin, own: sites.originOf(site), names: settings.pagesOrigin, nonce };
  }

  #headers({ cookies }: NameRequest, found: Found, place: PolicyPlace, policies: string): OutgoingHttpHeaders {
    const { site, url, answer, player } = found;
    const { settings, sites, proofs } = this.#services;
    const { appOrigin, pagesOrigin } = settings;
    const around = ["frame-ancestors 'self'", appOrigin, ...(site.within ? [pagesOrigin] : [])].join(" ");
    const theirs = policies.split(",").map((policy) => translatePolicy(policy, place));
    const { "set-cookie": lines } = cookieHeaders(sites.jarOf(site), cookies, url.href);
    const all = [...theirs, around, ...(site.rights ? [] : [framesPolicy(place, player)])];
    return {
      ...headersForPage(answer.headers),
      "content-security-policy": all.filter(Boolean).join(", "),
      // The page's name is nobody else's business.
      "referrer-policy": "same-origin",
      "set-cookie": [...lines, proofs.cookieFor(site.owners)],
    };
  }

  async #bridge(
    asked: NameRequest,
    visit: Visit,
    { site, url, answer }: Found,
    { nonce }: PolicyPlace,
  ): Promise<string> {
    const { settings, sites } = this.#services;
    const facts: PageFacts = {
      around: pagesAround(site).map((page) => [sites.originOf(page), page.origin]),
      app: settings.appOrigin,
      origin: site.origin,
      isBound: /\b(connect|default)-src\b/i.test(String(answer.headers["content-security-policy"])),
      visit: visit.id === asked.visit ? visit.id : undefined,
      referrer: referrerFor(url, visit.from),
      restore: visit.restore && !visit.wasMoved ? JSON.parse(visit.restore) : undefined,
      domains: sites.domainsOf(site),
      appEnv: sites.appEnvFor(site),
    };
    const { text } = await hostScript("frame/bridge.ts");
    // Sandboxed frames have no origin, and nothing in them for the bridge to do.
    return scriptTag(`if(self.origin!=="null")${text}`, { facts: JSON.stringify(facts) }, nonce);
  }
}
