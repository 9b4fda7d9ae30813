import ipaddr from "ipaddr.js";

/** Who asks from an address, as far as it tells: whoever has an IPv6 address has at least 2^64 of them, and many have 2^80. */
export function networkOf(address: string): string {
  if (!ipaddr.isValid(address)) return address;
  const found = ipaddr.process(address);
  return found instanceof ipaddr.IPv6 ? found.parts.slice(0, 3).join(":") : found.toString();
}
