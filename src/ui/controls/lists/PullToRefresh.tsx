import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { contentTakes, followDrag } from "../../touch/followDrag";
import styles from "./PullToRefresh.module.css";
import type { RefreshController } from "./RefreshController";
import { RefreshHeader } from "./RefreshHeader";

interface PullToRefreshProps {
  controller: RefreshController;
  /** Refreshes the list and tells the controller how that ended. */
  onRefresh: () => unknown;
  /** What scrolls. */
  children: ReactNode;
}

const headerHeight = 60;

/** The list follows the finger more and more slowly. */
const follow = (distance: number) => (distance <= 0 ? 0 : 160 * (1 - Math.exp(-distance / 260)));

/** Around a list that scrolls: at its top a finger pulls it down to refresh it. */
export function PullToRefresh({ controller, onRefresh, children }: PullToRefreshProps) {
  const status = useNotifier(controller, ({ header }) => header);
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const startRefresh = useEffectEvent(onRefresh);

  useEffect(() => {
    const area = box.current!;
    const { style } = content.current!;
    const stopFollowing = followDrag(area, {
      axis: "y",
      takes: (way, { target }) => way > 0 && controller.header === "idle" && !contentTakes(target, area, "y", way),
      onMove(distance) {
        const shown = follow(distance);
        style.transition = "none";
        style.transform = `translateY(${shown}px)`;
        controller.setHeader(shown >= headerHeight ? "ready" : "idle");
      },
      onEnd() {
        // The style sheet moves it on from here.
        style.removeProperty("transition");
        style.removeProperty("transform");
        if (controller.header !== "ready") return;
        controller.setHeader("refreshing");
        startRefresh();
      },
    });
    return () => {
      stopFollowing();
      if (controller.header === "ready") controller.setHeader("idle"); // the list goes under the finger
    };
  }, [controller]);

  return (
    <div ref={box} className={styles.box}>
      <div ref={content} className={styles.content} data-header={status}>
        <div className={styles.header}>
          <RefreshHeader controller={controller} />
        </div>
        {children}
      </div>
    </div>
  );
}
