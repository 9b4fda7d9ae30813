/*
 * Puts one question and all that belongs to it on the page: the steps, then the sources if there
 * are any, then the answer if it has begun. The answer runs through the typewriter, which hands
 * the part to be shown to the reply text, and links in it open through the view model. The agent
 * keeps the object of a process that hasn't changed, so the memo can skip earlier questions while
 * the last one grows, provided `numbers` stays the same set too.
 */
import { memo } from "react";
import { useSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { TypewriterText } from "../../ui/controls/TypewriterText";
import { ReplyText } from "../../ui/reply/ReplyText";
import { ProcessStepsCard } from "./ProcessStepsCard";
import styles from "./ProcessView.module.css";
import type { SearchAgent } from "./SearchAgent";
import type { SearchAgentProcess } from "./SearchAgentProcess";
import type { SearchAgentViewModel } from "./SearchAgentViewModel";
import { SourcesSection } from "./SourcesSection";

export interface ProcessViewProps {
  search: SearchAgentViewModel;
  agent: SearchAgent;
  process: SearchAgentProcess;
  /** Those of the run's sources. */
  numbers: ReadonlySet<string>;
  isLast: boolean;
}

/** A question, how the agent went about it, what it has found, and its answer. */
export const ProcessView = memo(function ProcessView({ search, agent, process, numbers, isLast }: ProcessViewProps) {
  const text = useTexts();
  const isLarge = useSetting("chatFontSize") === "large";
  const vibrates = useSetting("enableHapticFeedback");
  const { question, sources, answer, status } = process;
  // A waiting run may go on, so its text is still typed out. An earlier question isn't, whatever
  // its status, and once the last one has succeeded, failed or stopped, its answer is shown whole.
  const isGrowing = isLast && (status === "running" || status === "waiting");
  return (
    <article className={styles.process}>
      <h2 className={styles.question} dir="auto">
        {question}
      </h2>
      <ProcessStepsCard search={search} agent={agent} process={process} />
      {sources.length > 0 && <SourcesSection search={search} agent={agent} sources={sources} />}
      {answer && (
        <section className={styles.answer}>
          <h3 className={styles.heading}>{text("answer")}</h3>
          <div className={styles.text} data-size={isLarge ? "large" : undefined}>
            <TypewriterText text={answer.data} typing={isGrowing} haptics={vibrates}>
              {(shown, moreToCome) => (
                <ReplyText
                  text={shown}
                  streaming={moreToCome}
                  showCodeHeader={false}
                  sourceNumbers={numbers}
                  onLinkTap={(address) => search.openUrl(address)}
                />
              )}
            </TypewriterText>
          </div>
        </section>
      )}
    </article>
  );
});
