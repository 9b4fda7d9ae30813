import type { RouteTable } from "../ui/pages/routes";

declare module "../ui/pages/routes" {
  interface Routes {
    /** What the assistant remembers, and how it is to answer. */
    "/home/tessor_memory": unknown;
  }
}

export const memoryRoutes: RouteTable = {
  "/home/tessor_memory": {
    page: () => import("./page/MemoryPage"),
    areas: ["bots", "memory"],
    parent: "/home",
  },
};
