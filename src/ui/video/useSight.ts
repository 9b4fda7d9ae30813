import { type RefObject, use, useEffect, useState } from "react";
import { lifeCycle } from "../../platform/lifeCycle";
import { CurrentPage } from "../pages/usePage";

/** Away: out of view, or behind another tab. Covered: in view, but below a page or a drawer, or the app is hidden. */
type Sight = "away" | "covered" | "seen";

/** Less of an element than this doesn't count. */
const smallestShare = 0.01;

/** Whether someone can see the element. */
export function useSight(element: RefObject<HTMLElement | null>): Sight {
  const page = use(CurrentPage);
  const [sight, setSight] = useState<Sight>("away");
  useEffect(() => {
    const watched = element.current!;
    let isInView = false;
    const look = () => {
      const isCovered =
        page?.onTop.value === false || lifeCycle.state.value !== "resumed" || watched.closest("[inert]");
      if (!isInView || !watched.checkVisibility({ visibilityProperty: true })) setSight("away");
      else setSight(isCovered ? "covered" : "seen");
    };
    const onScreen = new IntersectionObserver(
      (entries) => {
        isInView = entries.at(-1)!.intersectionRatio >= smallestShare;
        look();
      },
      { threshold: smallestShare },
    );
    onScreen.observe(watched);
    const layers = new MutationObserver(look); // tabs, drawers and turning cards lay each other aside by "inert"
    layers.observe(document.body, { subtree: true, attributeFilter: ["inert"] });
    const stops = [lifeCycle.state.subscribe(look), page?.onTop.subscribe(look)];
    return () => {
      onScreen.disconnect();
      layers.disconnect();
      for (const stop of stops) stop?.();
    };
  }, [element, page]);
  return sight;
}
