import { accountRoutes } from "../account/routes";
import { chatRoutes } from "../chat/routes";
import { services } from "../foundation/services";
import { queryMember, queryWithDefault } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { guardRoutes } from "./guardRoutes";

/** What led to the home page. */
export const HomePageSource = { signin: "signin", other: "other", switchWorkspace: "switch-workspace" } as const;
export type HomePageSource = (typeof HomePageSource)[keyof typeof HomePageSource];

declare module "../ui/pages/routes" {
  interface Routes {
    "/home": { query: { homePageSource?: HomePageSource } };
  }
}

/** Every address of the app. Any other one leads home. */
export const routes: RouteTable = guardRoutes({
  ...accountRoutes,
  ...chatRoutes,
  "/home": {
    page: async () => (await import("./home/HomePage")).HomePage,
    query: { homePageSource: queryWithDefault(queryMember(HomePageSource), HomePageSource.other) },
    identity: () => services.accountManager.activeUserUid,
  },
});
