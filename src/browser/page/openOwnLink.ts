import { loadArea, services } from "../../foundation/services";

/** Opens what one of the app's own links names. Returns false for all others. `ledBy` is the page that leads there. */
export async function openOwnLink(address: string, ledBy?: string): Promise<boolean> {
  await loadArea("launch");
  const { deepLinkRouter } = services;
  const link = deepLinkRouter.universalLink(address);
  return link !== undefined && deepLinkRouter.handleJumpLink(link, ledBy);
}
