import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import "../../../src/ui/viewport";
import type { AccountSession } from "../../../src/foundation/neighbours";
import { registerService } from "../../../src/foundation/services";
import { ConfigManager } from "../../../src/foundation/storage/ConfigManager";
import { FileCache } from "../../../src/foundation/storage/FileCache";
import { KeyValueStore } from "../../../src/foundation/storage/KeyValueStore";
import { ValueStream } from "../../../src/platform/ValueStream";
import { OverlayLayer } from "../../../src/ui/overlay/OverlayLayer";
import { toaster } from "../../../src/ui/overlay/showToast";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";
import type { RouteTable } from "../../../src/ui/pages/routes";
import { OverlaysPage as Overlays } from "../stack/OverlaysPage";
import { Buttons } from "./Buttons";
import { Fields } from "./Fields";
import { Indicators } from "./Indicators";
import { Lists } from "./Lists";
import { LongList } from "./LongList";
import { Pictures } from "./Pictures";
import { Popovers } from "./Popovers";
import { Shapes } from "./Shapes";
import { Sheets } from "./Sheets";
import { Theme } from "./Theme";

/** `/gallery/?show=Lists&dir=rtl` shows one group of pieces, written from right to left. */
const parameters = new URLSearchParams(location.search);
const groups = { Buttons, Fields, Indicators, Lists, LongList, Overlays, Pictures, Popovers, Shapes, Sheets, Theme };
const shown = groups[(parameters.get("show") ?? "Buttons") as keyof typeof groups];
const routes: RouteTable & Record<"/home", unknown> = { "/home": { page: async () => shown } };

const signedOut: AccountSession = {
  activeUserUid: "",
  sessionMark: undefined,
  sessionMarks: new ValueStream<string | undefined>(undefined),
  saveSessionMark: () => {},
  forceLogout: async () => {},
};
registerService("accountSession", () => signedOut);
registerService("toasts", () => toaster);
registerService("configManager", () => new ConfigManager(new KeyValueStore()));
registerService("imageCache", () => new FileCache("gallery", { maxDays: 1 }));
document.documentElement.dir = parameters.get("dir") ?? "ltr";
createRoot(document.getElementById("root")!).render(
  <OverlayLayer>
    <PageStackView />
  </OverlayLayer>,
);
await pages.start(routes);
