import { currentAccount } from "../../foundation/account";
import { connectionTurns } from "../../foundation/requests/connectionTurns";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { services } from "../../foundation/services";
import { startRecord } from "../../foundation/startRecord";
import { siteNameOf } from "./siteNameOf";

/** In ms. */
const patience = 8000;

/** What was shown last, by page and by site. Undefined for a site whose icon can't be had. */
const known = new Map<string, string | undefined>();
/** By their addresses, each asked for once in a run of the app. */
const pictures = new Map<string, Promise<string | undefined>>();

/** They tell which sites were seen. */
export function forgetSiteIcons(): void {
  for (const picture of pictures.values()) void picture.then((icon) => icon && URL.revokeObjectURL(icon));
  known.clear();
  pictures.clear();
}
currentAccount.subscribe(forgetSiteIcons);

/** What can be shown at once. */
export function knownSiteIcon(address: string): string | undefined {
  return known.get(address) ?? known.get(siteNameOf(address));
}

/** The address of a picture on this device, or undefined when there is none. */
export async function loadSiteIcon(address: string): Promise<string | undefined> {
  const account = currentAccount.value;
  const site = siteNameOf(address);
  const own = await services.faviconManager.iconOf(address);
  const icon = (own && (await loadPicture(own))) || (await loadPicture(serviceIcon(site)));
  if (account.hasEnded) return undefined;
  known.set(address, icon).set(site, icon);
  return icon;
}

function loadPicture(address: string | undefined): Promise<string | undefined> {
  if (!address) return Promise.resolve(undefined);
  const asked = pictures.get(address) ?? fetchPicture(address).catch(() => undefined);
  pictures.set(address, asked);
  return asked;
}

async function fetchPicture(address: string): Promise<string | undefined> {
  const { pictures } = services.faviconManager;
  const kept = await pictures.getFile(address);
  if (kept) return URL.createObjectURL(kept);
  const ask = () => fetch(mediaAddress(address), { signal: AbortSignal.timeout(patience) });
  const response = await connectionTurns.siteIcons.run(ask, currentAccount.value.lifetime);
  if (!response.ok) return undefined;
  const icon = await response.blob();
  if (!services.temporaryChat.isOn) void pictures.putFile(address, icon); // it would tell what was read there
  return URL.createObjectURL(icon);
}

/** The icon that the operator's service has for a site. */
function serviceIcon(site: string): string | undefined {
  const { siteIconAddress, localService } = startRecord();
  const service = siteIconAddress ?? (localService ? `${location.origin}/service/web` : undefined);
  return service && `${service}/s2/favicons?domain=${encodeURIComponent(site)}&sz=64`;
}
