interface AddressParts {
  readonly host: string;
  readonly firstSegment: string;
  readonly query: URLSearchParams;
}

/** Splits an address with the app's own scheme. Browsers differ in how their `URL` splits such ones. */
export function partsOfAddress(address: string): AddressParts {
  const [, host = "", firstSegment = "", query] =
    /^[\w+.-]+:\/\/([^/?#]*)\/?([^/?#]*)[^?#]*(?:\?([^#]*))?/.exec(address) ?? [];
  return { host, firstSegment, query: new URLSearchParams(query) };
}
