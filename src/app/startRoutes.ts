import { accountRoutes } from "../account/routes";
import type { AreaName } from "../foundation/services";
import { loadCode } from "../platform/loadCode";
import type { RouteTable } from "../ui/pages/routes";

/** What all pages can rely on but the sign-in page, which is there sooner without it. */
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
 * What there is to open before anybody has signed in. The other pages and areas name hundreds of files: the sign-in page
 * is there sooner without these lists.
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

/** From here on every page of the app can be opened. */
export async function addOtherRoutes(): Promise<void> {
  Object.assign(startRoutes, (await loadCode(() => import("./routes"))).routes);
}
