interface AddressParts {
  readonly host: string;
  readonly firstSegment: string;
  readonly query: URLSearchParams;
}

/** The parts of an address with a scheme of its own, in which browsers find no host, or each another one. */
export function partsOfAddress(address: string): AddressParts {
  const [, host = "", firstSegment = "", query] =
    /^[\w+.-]+:\/\/([^/?#]*)\/?([^/?#]*)[^?#]*(?:\?([^#]*))?/.exec(address) ?? [];
  return { host, firstSegment, query: new URLSearchParams(query) };
}
