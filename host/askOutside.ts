import type { LookupAddress } from "node:dns";
import { resolve4, resolve6 } from "node:dns/promises";
import { Agent, type ClientRequest, type RequestOptions } from "node:http";
import { Agent as TlsAgent } from "node:https";
import { isIP, type LookupFunction } from "node:net";
import { networkInterfaces } from "node:os";
import ipaddr from "ipaddr.js";
import { ask } from "./ask";
import { type ServiceTarget, serviceTarget } from "./serviceTarget";
import type { Settings } from "./settings";

export class ForbiddenAddress extends Error {}

const globalV6 = ipaddr.IPv6.parseCIDR("2000::/3");
/** Looks public, but there a cloud tells its own machines what is meant for nobody else. */
const cloudInternal = "168.63.129.16";

const plain = (address: string) => ipaddr.process(address).toNormalizedString();

/** Neither this machine nor its network, also when the address hides an IPv4 one. */
export function isPublicAddress(text: string): boolean {
  const address = ipaddr.process(text);
  const isGlobal = address.range() === "unicast" && (address instanceof ipaddr.IPv4 || address.match(globalV6));
  const own = Object.values(networkInterfaces()).flatMap((found) => found ?? []);
  return isGlobal && ![cloudInternal, ...own.map((each) => each.address)].some((each) => plain(each) === plain(text));
}

/**
 * Asks the name servers itself. Node's usual way takes one of a few threads for each name: a page with a hundred names
 * that nobody answers for would hold up all others.
 */
async function addressesOf(name: string): Promise<LookupAddress[]> {
  const [v4, v6] = await Promise.allSettled([resolve4(name), resolve6(name)]);
  if (v4.status === "rejected" && v6.status === "rejected") throw v4.reason;
  const found = [v4, v6].flatMap((each) => (each.status === "fulfilled" ? each.value : []));
  return found.map((address) => ({ address, family: isIP(address) }));
}

/** The connection goes to exactly the addresses that were checked, whatever the name stands for a moment later. */
export const lookUpPublic: LookupFunction = async (name, options, callback) => {
  let addresses: LookupAddress[];
  try {
    addresses = (await addressesOf(name)).filter(({ address }) => isPublicAddress(address));
    if (!addresses.length) throw new ForbiddenAddress();
  } catch (error) {
    callback(error as Error, []);
    return;
  }
  if (options.all) callback(null, addresses);
  else callback(null, addresses[0]!.address, addresses[0]!.family);
};

const silenceTime = 120_000;

const agent = new Agent({ lookup: lookUpPublic });
const tlsAgent = new TlsAgent({ lookup: lookUpPublic });

/** The service, when an address means it. Those below the app's own origin mean the service behind it. */
export function serviceBehind(settings: Settings, url: URL): Omit<ServiceTarget, "role"> | undefined {
  const path = url.pathname + url.search;
  if (url.origin === settings.appOrigin) return serviceTarget(settings, path);
  const to = Object.values(settings.services).find(({ origin }) => origin === url.origin);
  return to && { to, path };
}

/** Without the brackets of an IPv6 address, and the dot with which a name means the same. */
export const plainName = ({ hostname }: URL) => hostname.replace(/^\[|[\].]$/g, "");

interface OutsideOptions extends RequestOptions {
  readonly wholeTime: number;
}

/**
 * Opens a request to an address that the app was given. It may lead to the public internet and to the service itself,
 * to no other private address and to no other port of the app's own machine.
 */
export function askOutside(settings: Settings, url: URL, options: OutsideOptions): ClientRequest {
  const service = serviceBehind(settings, url);
  if (service) return ask(service.to, { ...options, timeout: silenceTime, path: service.path });
  const local = settings.localSites[url.hostname];
  const path = url.pathname + url.search;
  if (local) return ask(new URL(local), { ...options, path, headers: { ...options.headers, host: url.host } });

  const name = plainName(url);
  const isOwn = name === new URL(settings.appOrigin).hostname;
  const allowed = /^https?:$/.test(url.protocol) && !isOwn && (isIP(name) === 0 || isPublicAddress(name));
  if (!allowed) throw new ForbiddenAddress();
  return ask(url, { ...options, timeout: silenceTime, agent: url.protocol === "https:" ? tlsAgent : agent });
}
