/*
 * Shows a mind map from an answer's step as a card, and a tap opens it in a sheet. The step's text
 * is read as a map whose `md` entry holds the markdown; without it no card appears.
 */
import { stringifyValue } from "../../foundation/values/stringifyValue";
import { toStringKeyedMap } from "../../foundation/values/toStringKeyedMap";
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import type { AnswerStepProps } from "../page/messages/steps/AnswerStep";
import cardStyles from "./ArtifactCard.module.css";
import styles from "./MindMapCard.module.css";
import { mindMapTitle } from "./mindMapTitle";
import { showMindMap } from "./showMindMap";

/** A mind map that the service has made for an answer. */
export function MindMapCard({ step }: AnswerStepProps) {
  // Stands before the early return, because React needs the same hooks in each render.
  const text = useTexts();
  const markdown = stringifyValue(toStringKeyedMap(step.text).md);
  if (!markdown) return null;
  // "# Plan" as the first line gives the title "Plan"; a first line of "#" alone leaves nothing,
  // and the general name steps in.
  return (
    <TapOpacity className={cardStyles.card} throttle={300} onTap={() => showMindMap(markdown)}>
      <span className={styles.icon}>
        <Icon name="v5/fill/mind_map" size={24} />
      </span>
      <span className={cardStyles.words}>
        <span className={cardStyles.name} dir="auto">
          {mindMapTitle(markdown) || text("mindMap")}
        </span>
        <span className={cardStyles.hint}>{text("tapToOpen")}</span>
      </span>
    </TapOpacity>
  );
}
