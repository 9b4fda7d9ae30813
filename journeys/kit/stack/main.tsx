/*
 * Starts the sample pages as an app of their own: it loads the texts, renders the overlay layer
 * around the page stack, then starts the router with the table of routes. The steps at the end run
 * in order, as each `await` at the top level holds back what follows.
 */
import type { ComponentType } from "react";
import { createRoot } from "react-dom/client";
import "../../../src/ui/theme/base.css";
import "../../../src/ui/register";
import { loadTexts } from "../../../src/l10n/texts";
import { OverlayLayer } from "../../../src/ui/overlay/OverlayLayer";
import { PageStackView } from "../../../src/ui/pages/PageStackView";
import { pages } from "../../../src/ui/pages/pages";
import { queryText } from "../../../src/ui/pages/query";
import type { Route, RouteTable } from "../../../src/ui/pages/routes";
import { colorStatusBar } from "../../../src/ui/pages/statusBar";
import { fade, rise } from "../../../src/ui/pages/transitions";
import { watchViewport } from "../../../src/ui/viewport";
import { DrawerPage } from "./DrawerPage";
import { FlyingPage, SearchPage } from "./FlyingPages";
import { OverlaysPage } from "./OverlaysPage";
import { SheetsPage } from "./SheetsPage";
import { FrameEntry, HomePage, ListPage, NotePage, PickerPage } from "./samplePages";
import { TouchPage } from "./TouchPage";

/**
 * Merges the sample paths into the app's own `Routes`, so that the types know their parameters and
 * results, such as the string that the picker gives back.
 */
declare module "../../../src/ui/pages/routes" {
  interface Routes {
    "/kit/list": object;
    "/kit/note": { memory: { id: number } };
    "/kit/picker": { query: { title: string }; result: string };
    "/kit/frame": object;
    "/kit/guarded": object;
    "/kit/overlays": object;
    "/kit/touch": object;
    "/kit/drawer": object;
    "/kit/sheets": object;
    "/kit/flying": object;
    "/kit/flying/search": object;
  }
}

/**
 * Wraps a component in the shape that a dynamic `import()` resolves to. The comma in `<Props,>`
 * keeps TSX from reading it as a tag.
 */
const page =
  <Props,>(component: ComponentType<Props>) =>
  async () => ({ default: component });

/**
 * The note's `restore` takes back the number that `NotePage` keeps: 7 becomes `{ id: 7 }`,
 * anything else `undefined`. The guarded path names the list as its page, but its guard gives the
 * location of the picker.
 */
const routes: RouteTable = {
  "/home": { page: page(HomePage) } as Route<"/home">,
  "/kit/list": { page: page(ListPage) },
  "/kit/note": { page: page(NotePage), restore: (kept) => (typeof kept === "number" ? { id: kept } : undefined) },
  "/kit/picker": { page: page(PickerPage), query: { title: queryText }, transition: rise(300, 200) },
  "/kit/frame": { page: page(FrameEntry), transition: fade(300, 300) },
  "/kit/overlays": { page: page(OverlaysPage) },
  "/kit/touch": { page: page(TouchPage) },
  "/kit/drawer": { page: page(DrawerPage) },
  "/kit/sheets": { page: page(SheetsPage) },
  "/kit/flying": { page: page(FlyingPage) },
  "/kit/flying/search": { page: page(SearchPage) },
  "/kit/guarded": { page: page(ListPage), guard: () => pages.locationOf("/kit/picker", { title: "Guarded" }) },
};

// Comes before the first render, so that components find their texts loaded.
await loadTexts("en");
createRoot(document.getElementById("root")!).render(
  <OverlayLayer>
    <PageStackView />
  </OverlayLayer>,
);
await pages.start(routes);
colorStatusBar(pages);
watchViewport();
