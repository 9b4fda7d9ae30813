import { openUrlExternally } from "../../foundation/requests/webAddresses";

/** Links to other apps, and where the web has what they name. */
const kinds: readonly (readonly [link: RegExp, address: (rest: string) => string])[] = [
  [/^market:\/*(.+)/i, (rest) => `https://play.google.com/store/apps/${rest}`],
  [/^vnd\.youtube:\/*(?:watch\?v=)?([\w-]+)/i, (video) => `https://www.youtube.com/watch?v=${video}`],
  // "intent://example.com/page#Intent;scheme=https;package=…;end"
  [/^intent:\/\/([^#]+)/i, (rest) => `https://${rest}`],
];

export function outsideAddressOf(link: string): string | undefined {
  for (const [pattern, address] of kinds) {
    const rest = pattern.exec(link)?.[1];
    if (rest) return address(rest);
  }
  return undefined;
}

/** Opens the few links to other apps that web pages may follow. All others lead nowhere. */
export function openOutside(link: string): void {
  const address = outsideAddressOf(link);
  if (address) openUrlExternally(address);
}
