/*
 * Draws the page stack's current `drawing` as layers, one per entry, from the bottom to the top.
 * Each change makes a new drawing, which renders the stack again; the layers get their state as
 * attributes, the movement's duration and easing sit on the element around them.
 */
import { memo } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../controls/Spinner";
import { useLayerFocus } from "../useLayerFocus";
import { canOrderHistory } from "./BackOrder";
import type { DrawnEntry } from "./drawStack";
import { PageBoundary } from "./PageBoundary";
import styles from "./PageStackView.module.css";
import { pages } from "./pages";
import { CurrentPage } from "./usePage";

export function PageStackView() {
  const text = useTexts();
  const { entries, duration, easing } = useNotifier(pages, ({ drawing }) => drawing);
  // Stays below the hooks, which React needs in the same order at each render.
  if (!canOrderHistory) return <p className={styles.tooOld}>{text("browserTooOld")}</p>;
  return (
    // No custom properties: what lies in the pages would inherit them, and all of it would be styled anew.
    <div className={styles.stack} style={{ transitionDuration: `${duration}ms`, transitionTimingFunction: easing }}>
      {entries.map((drawn) => (
        <StackLayer key={drawn.entry.id} {...drawn} />
      ))}
      <ComingPage />
    </div>
  );
}

/** Tells that a page is on its way whose code isn't there yet. */
function ComingPage() {
  // Only `push` and `replace` count here: `go` empties the set of opening pages and adds nothing.
  const isOpening = useNotifier(pages, ({ isOpening }) => isOpening);
  return (
    isOpening && (
      <div className={styles.coming}>
        <Spinner size={28} />
      </div>
    )
  );
}

/**
 * `memo` compares the spread props one by one, so a layer whose flags stay the same isn't rendered
 * again.
 */
const StackLayer = memo(function StackLayer({ entry, closed, shifted, covered, inert, hidden }: DrawnEntry) {
  // `|| undefined` drops an attribute: React would write false as `data-covered="false"`, which
  // `[data-covered]` still matches.
  return (
    <div
      {...useLayerFocus(!covered && !closed)}
      className={styles.layer}
      aria-hidden={covered || closed}
      inert={inert}
      data-motion={entry.transition.motion}
      data-see-through={entry.transition.seeThrough || undefined}
      data-closed={closed || undefined}
      data-shifted={shifted || undefined}
      data-covered={covered || undefined}
      data-hidden={hidden || undefined}
    >
      <CurrentPage value={entry}>
        <PageBoundary>{entry.content}</PageBoundary>
      </CurrentPage>
    </div>
  );
});
