import { accountRoutes } from "../account/routes";
import type { AreaName } from "../foundation/services";
import { loadCode } from "../platform/loadCode";
import type { RouteTable } from "../ui/pages/routes";

/** Areas whose services all pages can use, except the sign-in page, which opens sooner without them. */
const commonAreas: readonly AreaName[] = ["chat", "stores"];

export const homeAreas: readonly AreaName[] = ["bots", "config", "files", "launch"];

export function withCommonAreas(routes: RouteTable): RouteTable {
  return Object.fromEntries(
    Object.entries(routes).map(([path, route]) => {
      const areas = path === "/signin" ? [] : [...commonAreas, ...(route.areas ?? [])];
      return [path, { ...route, areas }];
    }),
  ) as RouteTable;
}

/**
 * The pages that the app knows from its start. The lists of all other pages and areas name hundreds of files, and the
 * sign-in page opens sooner without them.
 */
export const startRoutes: RouteTable = withCommonAreas({
  ...accountRoutes,
  "/home": {
    async page() {
      await addOtherRoutes();
      return startRoutes["/home"]!.page();
    },
    areas: homeAreas,
  },
});

/** Adds all other pages to `startRoutes`. */
export async function addOtherRoutes(): Promise<void> {
  Object.assign(startRoutes, (await loadCode(() => import("./routes"))).routes);
}
