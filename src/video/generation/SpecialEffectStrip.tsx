/*
 * Draws a model's effects as a strip of cards and reports the tapped one through onChoose. It
 * keeps no choice of its own: the parent passes the new one back as chosen, which moves both the
 * pressed mark and the playing video.
 */
import type { SpecialEffect } from "../../generation/engine/VideoModel";
import { useTexts } from "../../l10n/useTexts";
import { KeyedStrip } from "../../ui/controls/lists/KeyedStrip";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { SilentVideo } from "../../ui/video/SilentVideo";
import styles from "./SpecialEffectStrip.module.css";

interface SpecialEffectStripProps {
  effects: readonly SpecialEffect[];
  chosen: SpecialEffect;
  onChoose: (effect: SpecialEffect) => void;
}

/**
 * Serves the items and startsAtKey alike, since the strip can only find its starting card if both
 * keys are built the same way.
 */
const keyOf = ({ id }: SpecialEffect) => `effect ${id}`;

/** The effects of a model side by side. Only the chosen one plays. */
export function SpecialEffectStrip({ effects, chosen, onChoose }: SpecialEffectStripProps) {
  const text = useTexts();
  return (
    <KeyedStrip
      items={effects}
      keyOf={keyOf}
      startsAtKey={keyOf(chosen)}
      className={styles.strip}
      ariaLabel={text("creativeEffects")}
    >
      {(effect) => (
        <TapOpacity className={styles.card} aria-pressed={effect.id === chosen.id} onTap={() => onChoose(effect)}>
          <SilentVideo url={effect.thumb} plays={effect.id === chosen.id} />
          <span className={styles.name}>{effect.name}</span>
        </TapOpacity>
      )}
    </KeyedStrip>
  );
}
