/*
 * Shows the steps of one process in a folding list, with its form behind them, and below the fold
 * a notice when the process was stopped or has failed. Taps and entries go to the agent, which
 * replaces the process, while answering the form goes through the view model. Each row gets its
 * state from its position, the status, and whether a form or an answer is there. The card is
 * memoized with a comparison of its own, since a process also changes with each piece of its
 * answer.
 */
import { memo } from "react";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { AskFormCard } from "./AskFormCard";
import type { FeedbackOf } from "./agentMessages";
import { Folding } from "./Folding";
import styles from "./ProcessStepsCard.module.css";
import type { SearchAgent } from "./SearchAgent";
import type { SearchAgentProcess } from "./SearchAgentProcess";
import type { SearchAgentViewModel } from "./SearchAgentViewModel";

interface ProcessStepsCardProps {
  search: SearchAgentViewModel;
  agent: SearchAgent;
  /**
   * Compared field by field, not as an object. A field that is newly drawn in this card has to be
   * added to the comparison at its end, or the card keeps showing the old value.
   */
  process: SearchAgentProcess;
}

/**
 * What the agent has done for a question, under a line that opens and closes it. Why there is no answer is always to be
 * seen.
 */
export const ProcessStepsCard = memo(
  function ProcessStepsCard({ search, agent, process }: ProcessStepsCardProps) {
    const text = useTexts();
    const { stages, status, expanded, answer, error, form } = process;
    const count = stages.length;
    // Before the first step there is no row that could show a spinner, so the header shows it.
    const isWaiting = status === "running" && count === 0;
    // Whoever looks at a shared run can't answer for its owner, so the form is left out there.
    const shownForm = agent.isShared ? undefined : form;
    // Just the last step can be anything but done. With three steps of a running process the
    // states are done, done, atWork; as soon as an answer exists, or a form is shown, the third is
    // done too. When the process is stopped without a shown form, the third is stopped. A failure
    // leaves it done, as the message below tells of it.
    const stateOf = (index: number) => {
      if (index < count - 1 || shownForm) return "done";
      if (status === "stopped") return "stopped";
      return status === "running" && !answer ? "atWork" : "done";
    };
    return (
      <section className={styles.card}>
        <TapOpacity className={styles.header} aria-expanded={expanded} onTap={() => agent.toggleExpanded(process)}>
          <span className={styles.sign}>
            {isWaiting ? <Spinner size={20} stroke={2} /> : <Icon name="v3/line/search" size={20} />}
          </span>
          <span className={styles.title}>{text("searchProcess")}</span>
          {!expanded && (
            <span className={styles.count}>
              {text(count > 1 ? "searchStepsCompleted" : "searchStepCompleted", { count })}
            </span>
          )}
          <Icon name={expanded ? "v3/line/arrow_up" : "v3/line/arrow_down"} size={20} />
        </TapOpacity>
        <Folding isOpen={expanded}>
          {() => (
            <div className={styles.steps}>
              {stages.map((stage, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: several can have one id
                <ProcessStepRow key={`${stage.id} ${index}`} stage={stage} state={stateOf(index)} />
              ))}
              {shownForm && (
                <AskFormCard
                  form={shownForm}
                  readOnly={status === "stopped"}
                  onChange={(index, change) => agent.changeAnswer(process, index, change)}
                  onAnswer={() => search.answerForm()}
                />
              )}
            </div>
          )}
        </Folding>
        {status === "stopped" && <p className={`${styles.notice} ${styles.outcome}`}>{text("stoppedAnswering")}</p>}
        {status === "failure" && (
          <div className={`${styles.step} ${styles.outcome}`} role="alert">
            <Icon name="v3/line/info" size={20} className={styles.stopped} />
            <p className={styles.message}>{error?.data.message || text("serviceError")}</p>
          </div>
        )}
      </section>
    );
  },
  // The words of an answer change nothing here.
  ({ process: before, search, agent }, { process, ...now }) =>
    search === now.search &&
    agent === now.agent &&
    before.status === process.status &&
    before.expanded === process.expanded &&
    !before.answer === !process.answer &&
    before.form === process.form &&
    before.error === process.error &&
    before.stages.length === process.stages.length &&
    before.stages.every((stage, index) => stage === process.stages[index]),
);

interface ProcessStepRowProps {
  stage: FeedbackOf<"stage">;
  /**
   * `done` and `stopped` are also the names of the classes for the icon, so renaming one means
   * renaming it in the style sheet. `atWork` needs no class there, since it draws a spinner.
   */
  state: "done" | "atWork" | "stopped";
}

/**
 * Memoized for itself, so that a new step or a change in the form leaves alone the rows whose
 * stage object and state are the same.
 */
const ProcessStepRow = memo(function ProcessStepRow({ stage: { data }, state }: ProcessStepRowProps) {
  return (
    <div className={styles.step}>
      {state === "atWork" ? (
        <Spinner size={20} stroke={2} />
      ) : (
        <Icon name={state === "done" ? "v3/line/check" : "v3/line/info"} size={20} className={styles[state]!} />
      )}
      <div className={styles.message}>
        <p dir="auto">{data.message}</p>
        {data.tags.length > 0 && (
          <ul className={styles.tags}>
            {data.tags.map((tag, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: tags only follow at the end, and may be the same
              <li key={index} className={styles.tag} dir="auto">
                {tag.trim()}
              </li>
            ))}
          </ul>
        )}
      </div>
    </div>
  );
});
