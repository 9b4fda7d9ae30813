/*
 * Adds the notes' two paths to the app's typed routes and tells how each page is loaded and
 * reached.
 */
import { queryAddress } from "../ui/pages/query";
import type { RouteTable } from "../ui/pages/routes";
import { isNotePage } from "./noteAddresses";

declare module "../ui/pages/routes" {
  interface Routes {
    /** The user's notes. */
    "/memo_list": unknown;
    /** The service's web page of a note. */
    "/home/memo": { query: { uri: string } };
  }
}

export const noteRoutes: RouteTable = {
  "/memo_list": { page: () => import("./page/MemoListPage"), areas: ["notes"], parent: "/home" },
  "/home/memo": {
    page: () => import("./page/MemoWebPage"),
    parent: "/home",
    query: { uri: queryAddress },
    // The page loads whatever address the query holds, so any but a note's yields the list's path.
    guard: ({ uri }) => (isNotePage(uri) ? undefined : "/memo_list"),
  },
};
