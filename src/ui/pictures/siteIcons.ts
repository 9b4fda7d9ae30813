import { currentAccount } from "../../foundation/account";
import { connectionTurns } from "../../foundation/requests/connectionTurns";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { siteNameOf } from "./siteNameOf";
import { type Addressed, withAddress } from "./withAddress";

/** In ms. */
const patience = 8000;

/** What was shown last, by page and by site. Undefined for a site whose icon can't be had. */
const known = new Map<string, Addressed | undefined>();
/** By their addresses, each asked for once in a run of the app, unless the network fails. */
const pictures = new Map<string, Promise<Addressed | undefined>>();

/** The icons tell which sites somebody has seen, so the next account finds none. */
export function forgetSiteIcons(): void {
  known.clear();
  pictures.clear();
}
currentAccount.subscribe(forgetSiteIcons);

/** What can be shown at once. */
export function knownSiteIcon(address: string): Addressed | undefined {
  return known.get(address) ?? known.get(siteNameOf(address));
}

/** Undefined when there is none. */
export async function loadSiteIcon(address: string): Promise<Addressed | undefined> {
  const account = currentAccount.value;
  const site = siteNameOf(address);
  const own = await services.faviconManager.iconOf(address);
  const icon = (own && (await loadPicture(own))) || (await loadPicture(serviceIcon(site)));
  if (account.hasEnded) return undefined;
  known.set(address, icon).set(site, icon);
  return icon;
}

function loadPicture(address: string | undefined): Promise<Addressed | undefined> {
  if (!address) return Promise.resolve(undefined);
  const asked =
    pictures.get(address) ??
    fetchPicture(address).catch(() => {
      pictures.delete(address);
      return undefined;
    });
  pictures.set(address, asked);
  return asked;
}

async function fetchPicture(address: string): Promise<Addressed | undefined> {
  const { pictures } = services.faviconManager;
  const kept = await pictures.getFile(address);
  if (kept) return withAddress(kept);
  const ask = () => fetch(mediaAddress(address), { signal: AbortSignal.timeout(patience) });
  const response = await connectionTurns.siteIcons.run(ask, currentAccount.value.lifetime);
  if (!response.ok) return undefined;
  const icon = await response.blob();
  if (!services.temporaryChat.isOn) void pictures.putFile(address, icon); // it would tell what was read there
  return withAddress(icon);
}

/** The icon that the operator's service has for a site. */
function serviceIcon(site: string): string | undefined {
  const { siteIconAddress, localService } = startRecord();
  const service = siteIconAddress ?? (localService ? `${location.origin}/service/web` : undefined);
  return service && `${service}/s2/favicons?domain=${encodeURIComponent(site)}&sz=64`;
}
