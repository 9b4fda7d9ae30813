import type { RouteTable } from "../ui/pages/routes";
import { rise } from "../ui/pages/transitions";

declare module "../ui/pages/routes" {
  interface Routes {
    /** Takes a photo and answers its path. */
    "/camera": { memory: { asked: true }; result: string };
  }
}

export const fileRoutes: RouteTable = {
  "/camera": {
    page: () => import("./camera/CameraPage"),
    areas: ["files"],
    transition: rise(300, 250),
    restore: () => undefined,
  },
};
