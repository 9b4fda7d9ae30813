import { isDebugBuild } from "../../foundation/isDebugBuild";
import type { PageChunk, RouteTable } from "../../ui/pages/routes";

declare module "../../ui/pages/routes" {
  interface Routes {
    "/dev": unknown;
    "/dev/config_key": unknown;
    "/dev/markdown": unknown;
    "/dev/remote_flag_switch": unknown;
    "/dev/ui_component": unknown;
    "/dev/vibration": unknown;
  }
}

/** Only debug builds have these pages, there for signed-out users too. */
const forDevelopers = (page: () => Promise<PageChunk<unknown>>) => ({
  page,
  open: true as const,
  guard: () => (isDebugBuild() ? undefined : "/home"),
});
const belowDeveloperPage = { parent: "/dev" } as const;

export const developerRoutes: RouteTable = {
  "/dev": forDevelopers(() => import("./DeveloperPage")),
  "/dev/config_key": { ...forDevelopers(() => import("./ConfigKeysPage")), ...belowDeveloperPage },
  "/dev/markdown": {
    ...forDevelopers(async () => {
      const { MarkdownPreviewPage } = await import("../../ui/reply/MarkdownPreviewPage");
      return { default: MarkdownPreviewPage };
    }),
    ...belowDeveloperPage,
  },
  "/dev/remote_flag_switch": { ...forDevelopers(() => import("./RemoteFlagSwitchPage")), ...belowDeveloperPage },
  "/dev/ui_component": { ...forDevelopers(() => import("./UiKitDemoPage")), ...belowDeveloperPage },
  "/dev/vibration": { ...forDevelopers(() => import("./VibrationTestPage")), ...belowDeveloperPage },
};
