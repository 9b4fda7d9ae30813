import { services } from "../foundation/services";
import type { AnyRoute } from "../ui/pages/matchRoute";
import { pages } from "../ui/pages/pages";
import type { RouteTable } from "../ui/pages/routes";

/** What one may see without an account: the sign-in page, the web pages that it opens, and the legal ones. */
const openRoutes: Readonly<Record<string, (query: { path?: string }) => boolean>> = {
  "/signin": () => true,
  "/webview": ({ path = "" }) => ["/login", "/email-auth", "/privacy", "/terms"].includes(path),
};

/** Leads a signed-out user from every other page to the sign-in page. */
export function guardRoutes(routes: RouteTable): RouteTable {
  const guarded = Object.entries<AnyRoute>(routes as Record<string, AnyRoute>).map(([path, route]) => {
    const guard = (query: object) =>
      services.accountManager.isSignedIn || openRoutes[path]?.(query)
        ? route.guard?.(query)
        : pages.locationOf("/signin", { source: "normal" });
    return [path, { ...route, guard }];
  });
  return Object.fromEntries(guarded);
}
