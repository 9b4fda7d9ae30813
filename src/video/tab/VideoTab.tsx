/*
 * Builds the video tab around one view model, which lives as long as the component. Banners, tool
 * cards and quick actions form the header of the list of samples, so they scroll away with it.
 * While there are no samples, the footer shows the state of loading instead. Scrolling decides
 * whether the bar is still drawn over the banner.
 */
import { useEffect, useRef, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { openGenerationHistory } from "../../generation/history/openGenerationHistory";
import { ToolCards } from "../../generation/tools/ToolCards";
import { useTexts } from "../../l10n/useTexts";
import { FailureView } from "../../ui/controls/FailureView";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { ShimmerBox } from "../../ui/controls/ShimmerBox";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import type { ShowcaseGroup } from "./groupShowcase";
import { HomeVideoTabViewModel } from "./HomeVideoTabViewModel";
import { openQuickAction } from "./openSample";
import { ShowcaseRow } from "./ShowcaseRow";
import { VideoBanners } from "./VideoBanners";
import { VideoQuickActionList } from "./VideoQuickActionList";
import styles from "./VideoTab.module.css";
import { videoToolCards } from "./videoToolCards";

interface VideoTabProps {
  /** The web page through which the user has just come to the service, if there was one. */
  entry: string | undefined;
}

/** How much of the banner can still be seen, in px, when the bar gets a background of its own. */
const plainBelow = 56;
/**
 * `groupShowcase` gives each name to one group only, so the keys are unique, also "group " for the
 * samples without a name.
 */
const nameOf = ({ name }: ShowcaseGroup) => `group ${name}`;

/** The ways to make videos, and samples of which the user can make the same. */
export default function VideoTab({ entry }: VideoTabProps) {
  const text = useTexts();
  // The model is made in the initialiser because its constructor already sends a request and
  // starts a timer. Made in the render itself, it would do so on each one.
  const [tab] = useState(() => new HomeVideoTabViewModel());
  const showcase = useNotifier(tab, ({ showcase }) => showcase);
  const banners = useNotifier(tab, ({ banners }) => banners);
  const hasBanner = banners.length > 0;
  // Starts as true since the page opens at its top.
  const [isOverBanner, setOverBanner] = useState(true);
  // The box is there even without banners, so the scroll handler has something to measure.
  const bannerBox = useRef<HTMLDivElement>(null);
  useEffect(() => {
    void services.imageToolsProvider.videoModels.refresh();
    // Disposing stops the model's timer and its watch on the connection.
    return () => tab.dispose();
  }, [tab]);
  // React would write `false` into a data attribute as text, so `undefined` is used to leave the
  // attribute out. The capture handler is needed because scroll events of an inner list don't
  // bubble.
  return (
    <div
      className={styles.page}
      data-over-banner={(hasBanner && isOverBanner) || undefined}
      onScrollCapture={({ target }) => {
        const box = bannerBox.current!;
        // With a banner box 300 px high the limit is 300 - 56 = 244: at 243 px the bar is still
        // over the banner, at 244 px no longer.
        const list = target as HTMLElement;
        // The rows of samples scroll, too, and don't count.
        if (list.contains(box)) setOverBanner(box.offsetHeight - plainBelow > list.scrollTop);
      }}
    >
      <header className={styles.bar}>
        <h1 className={styles.title}>{text("videoTab")}</h1>
        <SizedAssetIcon
          name="v5/line/time"
          ariaLabel={text("history")}
          iconSize={24}
          boxSize={44}
          className={styles.history}
          onTap={() => openGenerationHistory("video")}
        />
      </header>
      <KeyedList
        items={showcase}
        keyOf={nameOf}
        ariaLabel={text("discover")}
        className={styles.content}
        header={
          <>
            <div ref={bannerBox} className={styles.top}>
              {hasBanner && <VideoBanners banners={banners} />}
            </div>
            <ToolCards cards={videoToolCards(entry)} />
            <QuickActions tab={tab} />
          </>
        }
        footer={showcase.length === 0 && <NoShowcase tab={tab} />}
      >
        {(group) => <ShowcaseRow group={group} />}
      </KeyedList>
    </div>
  );
}

function QuickActions({ tab }: { tab: HomeVideoTabViewModel }) {
  const actions = useNotifier(tab, ({ quickActions }) => quickActions);
  return <VideoQuickActionList actions={actions} onTap={openQuickAction} />;
}

/** Stands in place of samples that are loading or couldn't be loaded. */
function NoShowcase({ tab }: { tab: HomeVideoTabViewModel }) {
  // Samples aren't stored on the device, so this also appears at the start when banners and quick
  // actions come from the cache.
  const state = useNotifier(tab, ({ state }) => state);
  // Loaded without any samples: the place stays empty, which isn't a failure.
  if (state === "loaded") return null;
  if (state === "failed") return <FailureView onRetry={tab.refreshVideoPage} />;
  // The boxes have the size of the pictures in `ShowcaseRow`, 168 by 126.
  return (
    <div className={styles.waiting}>
      <ShimmerBox width={120} height={24} />
      <div className={styles.waitingRow}>
        {[1, 2, 3, 4].map((card) => (
          <ShimmerBox key={card} width={168} height={126} radius={12} />
        ))}
      </div>
    </div>
  );
}
