/*
 * Lists the questions of a form, each with options to check and a field for free words. What is
 * checked or typed isn't kept here: a question hands the changed field up through `onChange`, the
 * card adds the question's index, and the new form comes back down as a prop. The state held here
 * is whether a question's field has the focus, which is needed to bring it into view beside the
 * keyboard. When read-only, the card disables the inputs and leaves out the buttons.
 */
import { useEffect, useRef, useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { ButtonPair } from "../../ui/controls/ButtonPair";
import { CheckMark } from "../../ui/controls/CheckMark";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { TextField } from "../../ui/controls/TextField";
import { Icon } from "../../ui/theme/Icon";
import { useKeyboard } from "../../ui/viewport";
import styles from "./AskFormCard.module.css";
import type { AgentFormAnswer, AgentFormState } from "./SearchAgentProcess";

interface AskFormCardProps {
  form: AgentFormState;
  readOnly: boolean;
  /**
   * `change` has just the fields that differ and is laid over the answer at `index`, so checking
   * an option leaves the typed words as they are.
   */
  onChange: (index: number, change: Partial<AgentFormAnswer>) => void;
  onAnswer: () => void;
}

/** What the agent wants to know before it goes on. */
export function AskFormCard({ form, readOnly, onChange, onAnswer }: AskFormCardProps) {
  const text = useTexts();
  return (
    <div className={styles.form}>
      <div className={styles.title}>
        <Icon
          name={readOnly ? "v3/line/info" : "v3/line/message_ask"}
          size={20}
          className={readOnly ? styles.stopped! : ""}
        />
        {text("searchAgentSays")}
      </div>
      {form.answers.map((answer, index) => (
        <AskFormQuestion
          // biome-ignore lint/suspicious/noArrayIndexKey: the questions of a form never change
          key={index}
          number={index + 1}
          answer={answer}
          readOnly={readOnly}
          onChange={(change) => onChange(index, change)}
        />
      ))}
      {!readOnly && (
        <ButtonPair>
          <AppPillButton label={text("skip")} type="secondary" onTap={onAnswer} />
          <AppPillButton label={text("submit")} onTap={onAnswer} />
        </ButtonPair>
      )}
    </div>
  );
}

interface AskFormQuestionProps {
  number: number;
  answer: AgentFormAnswer;
  readOnly: boolean;
  onChange: (change: Partial<AgentFormAnswer>) => void;
}

function AskFormQuestion({ number, answer, readOnly, onChange }: AskFormQuestionProps) {
  const text = useTexts();
  const { question, selected, freeAnswer } = answer;
  const { isOpen } = useKeyboard();
  const [hasFocus, setHasFocus] = useState(false);
  const box = useRef<HTMLDivElement>(null);
  // The keyboard may open after the field got the focus, or be open already when the focus moves
  // here from another question. Depending on both values covers either order, and the question
  // scrolls to the middle once both are true.
  useEffect(() => {
    if (isOpen && hasFocus) box.current!.scrollIntoView({ block: "center", behavior: "smooth" });
  }, [isOpen, hasFocus]);
  // Gives a new array and leaves `selected` untouched, as it belongs to the form. With ["here"]
  // selected, toggling "there" gives ["here", "there"], and toggling "here" after that gives
  // ["there"].
  const toggle = (option: string) =>
    selected.includes(option) ? selected.filter((other) => other !== option) : [...selected, option];
  return (
    <div ref={box} className={styles.question}>
      <p dir="auto">{`${number}. ${question.q}`}</p>
      {question.options.length > 0 && (
        <div className={styles.options}>
          {[...new Set(question.options)].map((option) => {
            // An option is known by its text alone, here and as the key. That is why repeated ones
            // are dropped before: ["a", "a", "b"] gives two boxes, where two boxes for "a" would
            // share a key and be checked together.
            const isSelected = selected.includes(option);
            return (
              <TapOpacity
                key={option}
                role="checkbox"
                aria-checked={isSelected}
                disabled={readOnly}
                className={styles.option}
                onTap={() => onChange({ selected: toggle(option) })}
              >
                <CheckMark checked={isSelected} size={18} />
                <span className={isSelected ? styles.selected : ""} dir="auto">
                  {option}
                </span>
              </TapOpacity>
            );
          })}
        </div>
      )}
      <TextField
        className={styles.field}
        value={freeAnswer}
        disabled={readOnly}
        aria-label={question.q}
        placeholder={question.placeholder || text("inputYourThinking")}
        onChange={(typed) => onChange({ freeAnswer: typed })}
        onFocus={() => setHasFocus(true)}
        onBlur={() => setHasFocus(false)}
      />
    </div>
  );
}
