import { useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { FeatureTipPopover } from "../../ui/overlay/FeatureTipPopover";
import styles from "./ToolCards.module.css";

export interface ToolCard {
  readonly key: string;
  readonly title: string;
  /** The address of a drawing, five to three. */
  readonly picture: string;
  /** A tip that points at the card until the user has tapped or closed one of the row's. */
  readonly tip?: string | undefined;
  /** Is called right in the tap, and told whether the row had a tip by then. */
  readonly open: (hadTip: boolean) => unknown;
}

/** The tools of a tab side by side, all as high as the one with the longest title. */
export function ToolCards({ cards }: { cards: readonly ToolCard[] }) {
  const text = useTexts();
  const [isTipRead, setTipRead] = useState(false);
  const hasTip = !isTipRead && cards.some(({ tip }) => tip);
  const open = (card: ToolCard) => {
    setTipRead(true);
    card.open(hasTip);
  };
  return (
    <ul className={styles.cards} aria-label={text("tools")}>
      {cards.map((card) => {
        const button = (
          <TapOpacity className={styles.card} onTap={() => open(card)}>
            <span className={styles.title}>{card.title}</span>
            <img className={styles.picture} src={card.picture} alt="" />
          </TapOpacity>
        );
        return (
          <li key={card.key}>
            {card.tip && !isTipRead ? (
              <FeatureTipPopover show tip={card.tip} onTap={() => open(card)} onClose={() => setTipRead(true)}>
                {button}
              </FeatureTipPopover>
            ) : (
              button
            )}
          </li>
        );
      })}
    </ul>
  );
}
