/*
 * Lays out the steps of a text answer. Details of the thinking are taken out and gathered in one
 * block below the others, and each remaining step gets the view that `stepViewOf` chooses.
 */
import { createElement } from "react";
import { agentStatusList } from "../../../../data/records/messageParts";
import { AgentStatusType, MessageType } from "../../../../foundation/enumerations";
import { useNotifier } from "../../../../foundation/useNotifier";
import type { MessageItemViewModel } from "../../../MessageItemViewModel";
import { ReplySources } from "../sources/ReplySources";
import styles from "./AnswerSteps.module.css";
import { stepViewOf } from "./stepViews";
import { Thoughts } from "./Thoughts";

/** How an answer comes about, and what it rests on. */
export function AnswerSteps({ row }: { row: MessageItemViewModel }) {
  const steps = useNotifier(row, stepsOf);
  const lines = steps.filter(({ type }) => type !== AgentStatusType.thinkingDetailStream);
  const thoughts = steps.filter(({ type }) => type === AgentStatusType.thinkingDetailStream);
  // The sources hang below this step alone: after three searches they stand under the third.
  // Without a search this is undefined, no step equals it, and the sources aren't shown here.
  const lastSearch = lines.findLast(({ type }) => type === AgentStatusType.webSearch);
  return (
    <div className={styles.steps}>
      {lines.map((step, index) =>
        createElement(
          stepViewOf(step),
          { key: step.uid ?? index, row, step },
          step === lastSearch && <ReplySources row={row} />,
        ),
      )}
      {thoughts.length > 0 && <Thoughts row={row} thoughts={thoughts} />}
    </div>
  );
}

/**
 * A row with content of another type has no steps.
 */
function stepsOf({ content }: MessageItemViewModel) {
  return content.type === MessageType.qaText ? agentStatusList(content) : [];
}
