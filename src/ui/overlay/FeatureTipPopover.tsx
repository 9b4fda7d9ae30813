/*
 * Wraps an anchor in a popover whose bubble carries an arrow towards it. The arrow can't be known
 * before the panel has a place, so the bubble is first drawn with a default border.
 * `ShowOncePopover` then hands the anchor to `pointAt`, which measures both boxes and stores the
 * arrow, and the next render applies it.
 */
import { type ComponentProps, type ReactNode, useRef, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SpeechBubble } from "../controls/shapes/SpeechBubble";
import { lineDirection } from "../lineDirection";
import { Icon } from "../theme/Icon";
import { Tappable } from "../touch/Tappable";
import type { Placing } from "./AnchoredPanel";
import styles from "./FeatureTipPopover.module.css";
import { ShowOncePopover } from "./ShowOncePopover";

interface FeatureTipPopoverProps {
  show: boolean;
  tip: string;
  /** As wide as its text without one. */
  width?: number;
  placing?: Placing;
  onTap: () => void;
  onClose?: () => void;
  /** What the tip points at. */
  children: ReactNode;
}

type Arrow = Required<Pick<ComponentProps<typeof SpeechBubble>, "border" | "arrowAt">>;

/** Where the arrow must be to point at the middle of the anchor. */
function arrowTowards(anchor: Element, bubble: HTMLElement): Arrow {
  const [from, to] = [bubble.getBoundingClientRect(), anchor.getBoundingClientRect()];
  // The distance between the two middles. A bubble from 100 to 300 and an anchor from 240 to 280
  // give 60.
  const aside = (to.left + to.right - from.left - from.right) / 2;
  // Turns the distance to the reading direction. With a width of 200 and the 60 from above, the
  // arrow stands at 160 where lines run right and at 40 where they run left.
  const alongTheLine = aside * lineDirection(bubble);
  // A bubble whose top lies higher than the anchor's gets its arrow at the bottom.
  return {
    border: from.top < to.top ? "BottomArrowBubbleBorder" : "TopLeftArrowBubbleBorder",
    arrowAt: Math.round(bubble.offsetWidth / 2 + alongTheLine),
  };
}

/** Announces something new by a bubble that points at it. */
export function FeatureTipPopover({ show, tip, width, placing, onTap, onClose, children }: FeatureTipPopoverProps) {
  const text = useTexts();
  const bubble = useRef<HTMLDivElement>(null);
  const [arrow, setArrow] = useState<Arrow>();
  const pointAt = (anchor: Element) => {
    const wanted = arrowTowards(anchor, bubble.current!);
    // A new object would render again even with equal values, so the state changes only when
    // border or position differ. The first call has no arrow yet and always sets one.
    if (wanted.border !== arrow?.border || wanted.arrowAt !== arrow.arrowAt) setArrow(wanted);
  };
  const panel = (
    <div ref={bubble} className={styles.box} style={{ width }}>
      <SpeechBubble
        border="TopLeftArrowBubbleBorder"
        {...arrow}
        className={styles.bubble}
        background="linear-gradient(45deg, #298dff, #d080ff)"
      >
        <Tappable className={styles.tip} onTap={onTap}>
          <span className={styles.text}>{tip}</span>
        </Tappable>
        <Tappable ariaLabel={text("commonClose")} onTap={() => onClose?.()}>
          <Icon name="v3/line/close" size={16} />
        </Tappable>
      </SpeechBubble>
    </div>
  );
  return (
    <ShowOncePopover show={show} panel={panel} placing={placing} onPlaced={pointAt}>
      {children}
    </ShowOncePopover>
  );
}
