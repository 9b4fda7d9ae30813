import ipaddr from "ipaddr.js";

/** The network that an address belongs to. One subscriber has at least 2^64 IPv6 addresses, so they count as one. */
export function networkOf(address: string): string {
  if (!ipaddr.isValid(address)) return address;
  const found = ipaddr.process(address);
  return found instanceof ipaddr.IPv6 ? found.parts.slice(0, 3).join(":") : found.toString();
}
