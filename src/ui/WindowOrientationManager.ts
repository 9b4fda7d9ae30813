import { deepEquals } from "../foundation/deepEquals";
import { logError, logInfo } from "../foundation/log/logger";
import type { WindowSizeClass } from "./viewport";

const tag = "WindowOrientationManager";

/** How the app may be turned, with what the browser calls it. */
export const WindowOrientationSetting = { portrait: "portrait", landscape: "landscape", auto: "any" } as const;
export type WindowOrientationSetting = keyof typeof WindowOrientationSetting;

/** Keeps a small window upright. Takes the values of `windowSize`. */
export class WindowOrientationManager {
  #size: WindowSizeClass | undefined;

  readonly onWindowSizeChanged = (size: WindowSizeClass): void => {
    if (deepEquals(size, this.#size)) return;
    this.#size = size;
    logInfo(tag, `Window size changed: ${describe(size)}`);
    this.setOrientation(size.width === "compact" || size.height === "compact" ? "portrait" : "auto");
  };

  async setOrientation(setting: WindowOrientationSetting): Promise<void> {
    logInfo(tag, `Set orientation: WindowOrientationSetting.${setting}`);
    try {
      await screen.orientation?.lock?.(WindowOrientationSetting[setting]);
    } catch (error) {
      // Only an installed or full-screen app may hold its orientation, and in some browsers none.
      if (!(error instanceof DOMException)) logError(tag, `Failed to set orientation: ${error}`, error);
    }
  }
}

function describe({ width, height, widthValue, heightValue }: WindowSizeClass): string {
  const classes = `width: WindowWidthSizeClass.${width}, height: WindowHeightSizeClass.${height}`;
  return `WindowSizeClass(${classes}, widthValue: ${widthValue}, heightValue: ${heightValue})`;
}
