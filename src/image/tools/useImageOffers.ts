import { useEffect, useMemo, useState } from "react";
import type {
  ImageToolBanner,
  ImageToolHomePageConfig,
  ImageToolTemplate,
} from "../../data/records/config/ImageToolHomePageConfig";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { imageTemplatesOf } from "./templates/imageTemplatesOf";

/** What the service puts above its examples. */
export interface ImageOffers {
  readonly banners: readonly ImageToolBanner[];
  readonly templates: readonly ImageToolTemplate[];
}

/** A silent service has the requests wait for each other. After this many ms nobody waits here any more. */
const longestWait = 20_000;

/**
 * The last offers at once, then the new ones. A row that comes or goes would push away what the finger is about to tap:
 * that waits until another tab is open. Undefined while nothing is known yet.
 */
export function useImageOffers(isOpen: boolean): ImageOffers | undefined {
  const { imageToolHomePageConfig, refreshHomeContentConfigs } = services.appContentConfigManager;
  const config = useNotifier(imageToolHomePageConfig);
  const [isAnswered, setAnswered] = useState(false);
  const isKnown = config !== undefined || isAnswered;
  const latest = useMemo(() => (isKnown ? offersOf(config) : undefined), [config, isKnown]);
  const [shown, show] = useState(latest);
  if (latest && latest !== shown && (!isOpen || !shown || haveSameRows(latest, shown))) show(latest);
  useEffect(() => {
    if (isKnown) return;
    void refreshHomeContentConfigs().then(() => setAnswered(true));
    const timer = setTimeout(() => setAnswered(true), longestWait);
    return () => clearTimeout(timer);
  }, [isKnown, refreshHomeContentConfigs]);
  return shown;
}

function offersOf(config: ImageToolHomePageConfig | undefined): ImageOffers {
  return { banners: config?.imageToolBanner ?? [], templates: imageTemplatesOf(config) };
}

const haveSameRows = (one: ImageOffers, other: ImageOffers) =>
  !one.banners.length === !other.banners.length && !one.templates.length === !other.templates.length;
