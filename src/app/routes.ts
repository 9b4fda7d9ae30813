import { accountRoutes } from "../account/routes";
import { botRoutes } from "../bots/routes";
import { browserRoutes } from "../browser/routes";
import { chatRoutes } from "../chat/routes";
import { fileRoutes } from "../files/routes";
import type { AreaName } from "../foundation/services";
import { historyRoutes } from "../history/routes";
import { imageRoutes } from "../image/routes";
import { memoryRoutes } from "../memory/routes";
import { noteRoutes } from "../notes/routes";
import type { RouteTable } from "../ui/pages/routes";
import { videoRoutes } from "../video/routes";
import { voiceRoutes } from "../voice/routes";
import { developerRoutes } from "./developer/routes";

/** What led to the home page, if it matters. A reload knows nothing of it. */
export type HomePageSource = "signin" | "switch-workspace";

declare module "../ui/pages/routes" {
  interface Routes {
    "/home": { memory: { homePageSource?: HomePageSource } };
  }
}

const allRoutes: RouteTable = {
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
  "/home": {
    page: () => import("./home/HomePage"),
    areas: ["bots", "config", "files", "launch"],
  },
};

/** What all pages can rely on but the sign-in page, which is there sooner without it. */
const commonAreas: readonly AreaName[] = ["chat", "stores"];

/** Every address of the app. Any other one leads home. */
export const routes = Object.fromEntries(
  Object.entries(allRoutes).map(([path, route]) => {
    const areas = path === "/signin" ? [] : [...commonAreas, ...(route.areas ?? [])];
    return [path, { ...route, areas }];
  }),
) as RouteTable;
