import { useEffect, useEffectEvent, useRef } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import { LoadingDots } from "../LoadingDots";
import { TapOpacity } from "../TapOpacity";
import styles from "./LoadMoreFooter.module.css";
import type { RefreshController } from "./RefreshController";

interface LoadMoreFooterProps {
  controller: RefreshController;
  /** Loads the next page and tells the controller how that ended. */
  onLoad: () => unknown;
  /** More room below, in px, for what covers the end of the list. */
  bottomInset?: number;
  /** What stands there once all rows are. */
  endText?: string;
}

/**
 * Below the last row of a paged list: it loads the next page when it comes into view. A list that still waits for its
 * first page has none.
 */
export function LoadMoreFooter({ controller, onLoad, bottomInset = 0, endText }: LoadMoreFooterProps) {
  const text = useTexts();
  const status = useNotifier(controller, ({ footer }) => footer);
  const footer = useRef<HTMLDivElement>(null);

  function load() {
    controller.setFooter("loading");
    onLoad();
  }
  const loadNext = useEffectEvent(load);

  useEffect(() => {
    if (status === "loading" || status === "noMore") return;
    // After a failure the user must come back to the end or tap, or it would try again and again.
    let waits = status === "failed";
    const observer = new IntersectionObserver(([entry]) => {
      if (entry?.isIntersecting && !waits) loadNext();
      waits = false;
    });
    observer.observe(footer.current!);
    return () => observer.disconnect();
  }, [status]);

  if (status === "noMore") return endText && <p className={`${styles.footer} ${styles.end}`}>{endText}</p>;
  return (
    <div ref={footer} className={styles.footer} style={{ marginBlockEnd: bottomInset }}>
      {status === "failed" ? (
        <TapOpacity className={styles.failure} onTap={load}>
          {text("commonNetworkError")}
        </TapOpacity>
      ) : (
        <LoadingDots mode={status === "loading" ? "animating" : "reset"} />
      )}
    </div>
  );
}
