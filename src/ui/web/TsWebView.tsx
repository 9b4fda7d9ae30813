import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { Spinner } from "../controls/Spinner";
import { usePage } from "../pages/usePage";
import { TapThrottle } from "../touch/TapThrottle";
import { answerPageCall } from "./answerPageCall";
import type { PageMethods } from "./neighbours";
import { openWebPage } from "./openWebPage";
import { PageFailureView } from "./PageFailureView";
import type { FrameHandlers } from "./PageReports";
import styles from "./TsWebView.module.css";
import { WebFrame } from "./WebFrame";

interface TsWebViewProps {
  /** Is loaded, unless `frame` has a page already. */
  url?: string;
  /** Names the page for a screen reader. */
  title: string;
  /** What the service's pages can ask for here, beside what they can everywhere. */
  methods?: PageMethods;
  /** One that outlives this view. */
  frame?: WebFrame;
  /** For a page that leads the frame itself, and tells how far it is. */
  guide?: Pick<FrameHandlers, "openWindow" | "takeOver">;
}

const noMethods: PageMethods = {};
/** A page opens one window for a tap. */
const betweenWindows = 1000;

/** Shows a web page, and answers what it asks of the app. */
export function TsWebView({ url, title, methods = noMethods, frame: given, guide }: TsWebViewProps) {
  const page = usePage();
  const [own] = useState(() => given ?? new WebFrame());
  const frame = given ?? own;
  const place = useRef<HTMLDivElement>(null);
  const [windows] = useState(() => new TapThrottle());
  const { progress, failure, address, hasContent } = useNotifier(frame, ({ progress, failure, page, hasContent }) => ({
    progress,
    failure,
    address: page?.address,
    hasContent,
  }));

  useLayoutEffect(() => {
    const own = place.current!;
    return () => (given ? frame.hide(own) : frame.dispose());
  }, [frame, given]);
  useLayoutEffect(() => {
    const host: FrameHandlers = {
      openWindow(wanted) {
        const open = guide?.openWindow ?? ((address: string) => openWebPage(address, frame.page?.address));
        if (page.onTop.value) void windows.run(() => open(wanted), betweenWindows);
      },
      takeOver: (address, isWanted) => page.onTop.value && (guide?.takeOver?.(address, isWanted) ?? false),
      answer: (call, site) => answerPageCall(call, site, methods, { frame, page }),
    };
    function take() {
      frame.show(place.current!, title);
      frame.handlers = host;
    }
    // A page above can show the same frame, and gives it back when it goes.
    if (page.onTop.value || !frame.isElsewhere(place.current!)) take();
    return page.onTop.subscribe((isOnTop) => isOnTop && take());
  }, [frame, title, page, methods, windows, guide]);

  useEffect(() => {
    if (url !== undefined && !(given && frame.page)) frame.load(url);
  }, [frame, given, url]);

  const isLoading = progress === "asked" || progress === "begun";

  return (
    <div className={styles.view}>
      <div ref={place} className={styles.place} inert={failure !== undefined} />
      {failure && address && !isLoading && (
        <div className={styles.failure}>
          <PageFailureView reason={failure} address={address} onRetry={() => frame.reload()} />
        </div>
      )}
      {isLoading && !(guide && hasContent) && (
        <div className={`${styles.progress} ${guide ? styles.late : ""}`}>
          <Spinner />
        </div>
      )}
    </div>
  );
}
