/*
 * Starts the gallery: it picks one group by the address, puts simple services in place of the
 * app's, and shows the group as the "/home" page of the real page stack. The order counts:
 * services and texts are ready before the first render, direction and letter size are set before
 * it too, and the pages start once their view has been rendered.
 */
import type { ComponentType } from "react";
import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import { ConnectionManager } from "../../../src/foundation/device/ConnectionManager";
import type { AccountSession } from "../../../src/foundation/neighbours";
import { replaceService } from "../../../src/foundation/services";
import { FileCache } from "../../../src/foundation/storage/FileCache";
import { KeyValueStore } from "../../../src/foundation/storage/KeyValueStore";
import { loadTexts } from "../../../src/l10n/texts";
import { ValueStream } from "../../../src/platform/ValueStream";
import { OverlayLayer } from "../../../src/ui/overlay/OverlayLayer";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";
import type { Route, RouteTable } from "../../../src/ui/pages/routes";
import { watchViewport } from "../../../src/ui/viewport";
import { OverlaysPage as Overlays } from "../stack/OverlaysPage";
import { Buttons } from "./Buttons";
import { enlargeText } from "./enlargeText";
import { Fields } from "./Fields";
import { Grids } from "./Grids";
import { Indicators } from "./Indicators";
import { Lists } from "./Lists";
import { LongList } from "./LongList";
import { Pictures } from "./Pictures";
import { Popovers } from "./Popovers";
import { Settings } from "./Settings";
import { Shapes } from "./Shapes";
import { Sheets } from "./Sheets";
import { Theme } from "./Theme";
import { Turning } from "./Turning";

/** `/gallery/?show=Lists&dir=rtl&text=2` shows one group of pieces, written from right to left in large letters. */
const parameters = new URLSearchParams(location.search);
/**
 * The keys are the values that `show` takes in the address, in the same spelling and case.
 */
const groups = {
  Buttons,
  Fields,
  Grids,
  Indicators,
  Lists,
  LongList,
  Overlays,
  Pictures,
  Popovers,
  Settings,
  Shapes,
  Sheets,
  Theme,
  Turning,
};
const shown: ComponentType = groups[(parameters.get("show") ?? "Buttons") as keyof typeof groups];
/**
 * The page function answers like a dynamic import, with the component under `default`, though the
 * group is already loaded.
 */
const routes: RouteTable = { "/home": { page: async () => ({ default: shown }) } as Route<"/home"> };

/**
 * An account without a session: the mark and its stream hold undefined, and saving or logging out
 * does nothing.
 */
const signedOut: AccountSession = {
  sessionMark: undefined,
  sessionMarks: new ValueStream<string | undefined>(undefined),
  saveSessionMark: () => {},
  forceLogout: async () => {},
};
replaceService("accountSession", () => signedOut);
replaceService("connectionManager", () => new ConnectionManager());
replaceService("keyValueStore", () => new KeyValueStore());
replaceService("imageCache", () => new FileCache("gallery", { maxDays: 1 }));
await loadTexts("en");
document.documentElement.dir = parameters.get("dir") ?? "ltr";
// Runs once, after the imports have brought in the style sheets: it multiplies what it finds
// there, so with `text=2` 16px becomes 32px, and a second call would make it 64px.
if (parameters.has("text")) enlargeText(Number(parameters.get("text")));
createRoot(document.getElementById("root")!).render(
  <OverlayLayer>
    <PageStackView />
  </OverlayLayer>,
);
await pages.start(routes);
watchViewport();
