import { lookup } from "node:dns";
import { Agent, type ClientRequest, type RequestOptions } from "node:http";
import { Agent as TlsAgent } from "node:https";
import { isIP, type LookupFunction } from "node:net";
import ipaddr from "ipaddr.js";
import { ask, NoAnswerInTime } from "./ask";
import { type ServiceTarget, serviceTarget } from "./serviceTarget";
import type { Settings } from "./settings";

export class ForbiddenAddress extends Error {}

const globalV6 = ipaddr.IPv6.parseCIDR("2000::/3");

/** Neither this machine nor its network, also when the address hides an IPv4 one. */
export function isPublicAddress(text: string): boolean {
  const address = ipaddr.process(text);
  return address.range() === "unicast" && (address instanceof ipaddr.IPv4 || address.match(globalV6));
}

/** The connection goes to exactly the addresses that were checked, whatever the name stands for a moment later. */
const lookUpPublic: LookupFunction = (name, options, callback) => {
  lookup(name, { ...options, all: true }, (error, found) => {
    if (error) return callback(error, []);
    const addresses = found.filter(({ address }) => isPublicAddress(address));
    const [first] = addresses;
    if (!first) callback(new ForbiddenAddress(), []);
    else if (options.all) callback(null, addresses);
    else callback(null, first.address, first.family);
  });
};

const silenceTime = 120_000;

const agent = new Agent({ lookup: lookUpPublic });
const tlsAgent = new TlsAgent({ lookup: lookUpPublic });

/** The service, when an address means it. Those below the app's own origin mean the service behind it. */
export function serviceBehind({ appOrigin, services }: Settings, url: URL): Omit<ServiceTarget, "role"> | undefined {
  const path = url.pathname + url.search;
  if (url.origin === appOrigin) return serviceTarget(services, path);
  const to = Object.values(services).find(({ origin }) => origin === url.origin);
  return to && { to, path };
}

interface OutsideOptions extends RequestOptions {
  /** The longest that the whole exchange may take, in ms. */
  readonly wholeTime: number;
}

/**
 * Opens a request to an address that the app was given. It may lead to the public internet and to the service itself,
 * to no other private address.
 */
export function askOutside(settings: Settings, url: URL, { wholeTime, ...options }: OutsideOptions): ClientRequest {
  const service = serviceBehind(settings, url);
  const name = url.hostname.replace(/^\[|\]$/g, "");
  const allowed = /^https?:$/.test(url.protocol) && (isIP(name) === 0 || isPublicAddress(name));
  if (!service && !allowed) throw new ForbiddenAddress();

  const asked = service
    ? ask(service.to, { ...options, timeout: silenceTime, path: service.path })
    : ask(url, { ...options, timeout: silenceTime, agent: url.protocol === "https:" ? tlsAgent : agent });
  const timer = setTimeout(() => asked.destroy(new NoAnswerInTime()), wholeTime);
  asked.on("close", () => clearTimeout(timer));
  return asked;
}
