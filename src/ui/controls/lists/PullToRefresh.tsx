import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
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

function isAtTop(from: Element, upTo: Element): boolean {
  for (let element: Element | null = from; element && element !== upTo; element = element.parentElement) {
    if (element.scrollTop > 0) return false;
  }
  return true;
}

/** Around a list that scrolls: at its top a finger pulls it down to refresh it. */
export function PullToRefresh({ controller, onRefresh, children }: PullToRefreshProps) {
  const status = useNotifier(controller, ({ header }) => header);
  const box = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const startRefresh = useEffectEvent(onRefresh);

  useEffect(() => {
    const area = box.current!;
    const { style } = content.current!;
    let start: Touch | undefined;
    let pulls = false;

    const onStart = ({ touches, target }: TouchEvent) => {
      const free = touches.length === 1 && controller.header === "idle" && isAtTop(target as Element, area);
      start = free ? touches[0] : undefined;
    };
    const onMove = (event: TouchEvent) => {
      if (!start) return;
      const { clientX, clientY } = event.touches[0]!;
      const [across, down] = [Math.abs(clientX - start.clientX), clientY - start.clientY];
      if (across === 0 && down === 0) return;
      if (!pulls && down <= across) {
        start = undefined; // this finger scrolls or swipes
        return;
      }
      pulls = true;
      if (event.cancelable) event.preventDefault();
      const distance = follow(down);
      style.transition = "none";
      style.transform = `translateY(${distance}px)`;
      controller.setHeader(distance >= headerHeight ? "ready" : "idle");
    };
    const onEnd = () => {
      if (!pulls) return;
      pulls = false;
      start = undefined;
      // The style sheet moves it on from here.
      style.removeProperty("transition");
      style.removeProperty("transform");
      if (controller.header !== "ready") return;
      controller.setHeader("refreshing");
      startRefresh();
    };
    area.addEventListener("touchstart", onStart, { passive: true });
    area.addEventListener("touchmove", onMove, { passive: false });
    area.addEventListener("touchend", onEnd);
    area.addEventListener("touchcancel", onEnd);
    return () => {
      area.removeEventListener("touchstart", onStart);
      area.removeEventListener("touchmove", onMove);
      area.removeEventListener("touchend", onEnd);
      area.removeEventListener("touchcancel", onEnd);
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
