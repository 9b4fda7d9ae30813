/*
 * Joins the areas' route lists into one table and maps each area's name to the import that
 * registers its services. `addOtherRoutes` copies the table over `startRoutes`, and `declareAreas`
 * looks up loaders by name. The "/home" entry must stay: the one in `startRoutes` loads this table
 * and then calls whatever has replaced it, so without it that call would repeat itself endlessly.
 */
import { accountRoutes } from "../account/routes";
import { botRoutes } from "../bots/routes";
import { browserRoutes } from "../browser/routes";
import { chatRoutes } from "../chat/routes";
import { fileRoutes } from "../files/routes";
import type { AreaLoaders } from "../foundation/services";
import { historyRoutes } from "../history/routes";
import { imageRoutes } from "../image/routes";
import { memoryRoutes } from "../memory/routes";
import { noteRoutes } from "../notes/routes";
import type { RouteTable } from "../ui/pages/routes";
import { videoRoutes } from "../video/routes";
import { voiceRoutes } from "../voice/routes";
import { developerRoutes } from "./developer/routes";
import { homeAreas, withCommonAreas } from "./startRoutes";

/** How the user came to the home page, where that matters. Undefined after a reload. */
export type HomePageSource = "signin" | "switch-workspace";

/**
 * Merges "/home" into the shared interface, so the type checker knows which state may go with it.
 */
declare module "../ui/pages/routes" {
  interface Routes {
    "/home": { memory: { homePageSource?: HomePageSource } };
  }
}

/** Every address of the app. Any other one leads home. */
export const routes: RouteTable = withCommonAreas({
  ...accountRoutes,
  ...botRoutes,
  ...browserRoutes,
  ...chatRoutes,
  ...developerRoutes,
  ...fileRoutes,
  ...historyRoutes,
  ...memoryRoutes,
  ...noteRoutes,
  ...imageRoutes,
  ...videoRoutes,
  ...voiceRoutes,
  "/home": { page: () => import("./home/HomePage"), areas: homeAreas },
});

/** The chunks that register the areas' services. */
export const areas: AreaLoaders = {
  // The import sits in a function, so a chunk loads only when its area is asked for.
  bots: () => import("../bots/register"),
  browser: () => import("../browser/register"),
  chat: () => import("../chat/register"),
  config: () => import("../config/register"),
  files: () => import("../files/register"),
  image: () => import("../image/register"),
  launch: () => import("./launch/register"),
  memory: () => import("../memory/register"),
  notes: () => import("../notes/register"),
  // Importing the module is enough: its top level calls `registerService`.
  pageMethods: () => import("./pageMethods"),
  stores: () => import("../data/stores/register"),
  voice: () => import("../voice/register"),
};
