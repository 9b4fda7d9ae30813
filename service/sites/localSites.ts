import { shortLinks, videoSite } from "../watching/videoSite";
import { club } from "./club";
import { daily } from "./daily";
import { radio } from "./radio";
import { prices, shop } from "./shop";
import type { Site } from "./startSites";

/** The websites that one can visit without a network. */
export const localSites: Readonly<Record<string, Site>> = {
  "club.test": club,
  "daily.test": daily,
  "prices.test": prices,
  "radio.test": radio,
  "shop.test": shop,
  "vid.test": shortLinks,
  "video.test": videoSite,
};
