/**
 * Whether any number of requests share one connection to the host, as over HTTP/2. Over HTTP/1.1 browsers open six
 * connections, and whatever else is asked for waits until one is free. Files that the service worker had tell nothing.
 */
export function isMultiplexed(): boolean {
  const loaded = performance.getEntriesByType("resource") as PerformanceResourceTiming[];
  return loaded.some(({ name, nextHopProtocol }) => /^h[23]/.test(nextHopProtocol) && name.startsWith(location.origin));
}
