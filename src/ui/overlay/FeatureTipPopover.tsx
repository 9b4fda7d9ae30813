import { type ComponentProps, type ReactNode, useEffect, useRef, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SpeechBubble } from "../controls/shapes/SpeechBubble";
import { Icon } from "../theme/Icon";
import { Tappable } from "../touch/Tappable";
import styles from "./FeatureTipPopover.module.css";
import { useOverlay } from "./useOverlay";
import { useShowOncePopover } from "./useShowOncePopover";

interface FeatureTip {
  tip: string;
  /** As wide as its text without one. */
  width?: number;
  onTap: () => void;
  onClose?: () => void;
}

interface FeatureTipPopoverProps extends FeatureTip {
  show: boolean;
  /** What the tip points at. */
  children: ReactNode;
}

/** Announces something new by a bubble that points at it. */
export function FeatureTipPopover({ show, children, ...tip }: FeatureTipPopoverProps) {
  const anchor = useShowOncePopover<HTMLDivElement>(show, <FeatureTipBubble {...tip} />);
  return <div ref={anchor}>{children}</div>;
}

type Arrow = Pick<ComponentProps<typeof SpeechBubble>, "border" | "arrowAt">;

/** Where the arrow must be to point at the middle of the anchor. */
function arrowTowards(anchor: Element, bubble: HTMLElement): Arrow {
  const [from, to] = [bubble.getBoundingClientRect(), anchor.getBoundingClientRect()];
  const aside = (to.left + to.right - from.left - from.right) / 2;
  const alongTheLine = getComputedStyle(bubble).direction === "rtl" ? -aside : aside;
  return {
    border: from.top < to.top ? "BottomArrowBubbleBorder" : "TopLeftArrowBubbleBorder",
    arrowAt: bubble.offsetWidth / 2 + alongTheLine,
  };
}

function FeatureTipBubble({ tip, width, onTap, onClose }: FeatureTip) {
  const text = useTexts();
  const bubble = useRef<HTMLDivElement>(null);
  const { anchor } = useOverlay().options;
  const [arrow, setArrow] = useState<Arrow>({ border: "TopLeftArrowBubbleBorder" });
  useEffect(() => setArrow(arrowTowards(anchor!, bubble.current!)), [anchor]);
  return (
    <div ref={bubble} className={styles.box} style={{ width }}>
      <SpeechBubble {...arrow} className={styles.bubble} background="linear-gradient(45deg, #298dff, #d080ff)">
        <Tappable className={styles.tip} onTap={onTap}>
          <span className={styles.text}>{tip}</span>
        </Tappable>
        <Tappable ariaLabel={text("commonClose")} onTap={() => onClose?.()}>
          <Icon name="v3/line/close" size={16} />
        </Tappable>
      </SpeechBubble>
    </div>
  );
}
