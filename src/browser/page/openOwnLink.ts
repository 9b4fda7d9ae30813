import { services } from "../../foundation/services";

/** Opens what one of the app's own links names. Returns false for every other address. */
export async function openOwnLink(address: string): Promise<boolean> {
  const { deepLinkRouter } = services;
  const link = deepLinkRouter.universalLink(address);
  return link !== undefined && deepLinkRouter.handleJumpLink(link);
}
