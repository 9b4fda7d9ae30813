import { isDebugBuild } from "../foundation/isDebugBuild";
import { readSetting, useSetting, writeSetting } from "../foundation/storage/readSetting";

/** How much the home page shows. The setting keeps the place in this list. */
export const homePageModes = ["complete", "simple"] as const;
export type HomePageMode = (typeof homePageModes)[number];

const modeOf = (stored: number): HomePageMode => (stored === 1 ? "simple" : "complete");

/** A new installation begins with the simple layout and keeps it until the user chooses. */
export function readHomePageMode(): HomePageMode {
  const stored = readSetting("homePageMode");
  if (stored !== undefined) return modeOf(stored);
  if (!readSetting("detectSimpleModeFlag")) return "complete";
  void writeSetting("detectSimpleModeFlag", undefined);
  const mode = defaultHomePageMode();
  void saveHomePageMode(mode);
  return mode;
}

export function saveHomePageMode(mode: HomePageMode): Promise<void> {
  return writeSetting("homePageMode", homePageModes.indexOf(mode));
}

/** The mode in a component, which follows its changes. */
export function useHomePageMode(): HomePageMode {
  const stored = useSetting("homePageMode");
  return stored === undefined ? readHomePageMode() : modeOf(stored);
}

/** Developers can try another one. */
function defaultHomePageMode(): HomePageMode {
  const tried = isDebugBuild() ? readSetting("testHomePageMode") : undefined;
  return tried === undefined ? "simple" : modeOf(tried);
}
