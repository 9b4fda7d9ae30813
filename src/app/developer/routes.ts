/*
 * Adds the "/dev" pages to the app's route table. Each entry pairs a dynamic import, which runs
 * only when the page is loaded, with a guard that sends anything but a debug build to "/home".
 */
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

type LoadPage = () => Promise<PageChunk<unknown>>;

/** Only debug builds open these pages, also for signed-out users. */
const forDevelopers = (page: LoadPage) => ({
  page,
  open: true as const,
  guard: () => (isDebugBuild() ? undefined : "/home"),
});
/**
 * Spreads the result of `forDevelopers`, so a page below "/dev" keeps the same guard and only
 * gains a parent.
 */
const belowDeveloperPage = (page: LoadPage) => ({ ...forDevelopers(page), parent: "/dev" as const });

export const developerRoutes: RouteTable = {
  "/dev": forDevelopers(() => import("./DeveloperPage")),
  "/dev/config_key": belowDeveloperPage(() => import("./ConfigKeysPage")),
  "/dev/markdown": belowDeveloperPage(async () => {
    // This module exports its page by name, so the loader passes it on as `default`.
    const { MarkdownPreviewPage } = await import("../../ui/reply/MarkdownPreviewPage");
    return { default: MarkdownPreviewPage };
  }),
  "/dev/remote_flag_switch": belowDeveloperPage(() => import("./RemoteFlagSwitchPage")),
  "/dev/ui_component": belowDeveloperPage(() => import("./UiKitDemoPage")),
  "/dev/vibration": belowDeveloperPage(() => import("./VibrationTestPage")),
};
