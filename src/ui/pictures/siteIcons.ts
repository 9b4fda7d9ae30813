import { currentAccount } from "../../foundation/account";
import { TurnQueue } from "../../foundation/requests/TurnQueue";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";

/** In ms. */
const patience = 8000;
/** The browser has few connections to one host. A service that keeps silent must leave the others free. */
const turns = new TurnQueue(1);

/** By the site's name. Undefined for a site whose icon can't be had. */
const known = new Map<string, string | undefined>();
const loading = new Map<string, Promise<string | undefined>>();

// Which sites one account has seen goes with it.
currentAccount.subscribe(() => {
  for (const icon of known.values()) if (icon) URL.revokeObjectURL(icon);
  known.clear();
  loading.clear();
});

/** What can be shown at once. */
export function knownSiteIcon(site: string): string | undefined {
  return known.get(site);
}

/** The address of a picture on this device, or undefined when there is none. It is asked for once in a run of the app. */
export async function loadSiteIcon(site: string): Promise<string | undefined> {
  if (known.has(site)) return known.get(site);
  const account = currentAccount.value;
  const running = loading.get(site) ?? fetchSiteIcon(site);
  loading.set(site, running);
  const icon = await running.catch(() => undefined);
  if (account.hasEnded) return undefined;
  known.set(site, icon);
  loading.delete(site);
  return icon;
}

async function fetchSiteIcon(site: string): Promise<string | undefined> {
  const service = serviceAddress();
  if (!service) return undefined;
  const address = `${service}/s2/favicons?domain=${encodeURIComponent(site)}&sz=64`;
  const { imageCache } = services;
  const kept = await imageCache.getFile(address);
  if (kept) return URL.createObjectURL(kept);
  const ask = () => fetch(mediaAddress(address), { signal: AbortSignal.timeout(patience) });
  const response = await turns.run(ask, currentAccount.value.lifetime);
  if (!response.ok) return undefined;
  const icon = await response.blob();
  if (!services.temporaryChat.isOn) void imageCache.putFile(address, icon); // it would tell what was read there
  return URL.createObjectURL(icon);
}

function serviceAddress(): string | undefined {
  const { siteIconAddress, localService } = startRecord();
  return siteIconAddress ?? (localService ? `${location.origin}/service/web` : undefined);
}
