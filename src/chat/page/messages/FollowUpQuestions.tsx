/*
 * Lists the proposed questions below a finished answer and sends the tapped one to the live chat.
 * They come with the row's data, and the kind of summary only serves the event report.
 */
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { useTexts } from "../../../l10n/useTexts";
import type { MessageItemViewModel } from "../../MessageItemViewModel";
import styles from "./FollowUpQuestions.module.css";
import { useMessageRowContext } from "./MessageRowContext";
import { QuestionChip } from "./QuestionChip";
import { useSummaryKind } from "./useSummaryKind";

/**
 * The names under which the event report knows the kinds of summary. An answer of no such kind is
 * reported with an empty type.
 */
const reportedKinds = { page: "web_summary", document: "pdf", video: "youtube_summary" } as const;

/** What the service proposes to ask next. */
export function FollowUpQuestions({ row }: { row: MessageItemViewModel }) {
  const text = useTexts();
  const { live, isShared } = useMessageRowContext();
  const given = useNotifier(row, ({ data }) => (data && "suggestions" in data && data.suggestions) || []);
  // Blank proposals drop out before the count, so a list of nothing but spaces shows no heading
  // either.
  const suggestions = given.filter((question) => question.trim());
  const kind = useSummaryKind(row);
  const isWritten = useNotifier(row, ({ isGenerating }) => !isGenerating);
  if (isShared || !isWritten || suggestions.length === 0) return null;
  const ask = (question: string) => {
    services.eventTracker.reportEvent("chat_hint_question_click", { message_type: kind ? reportedKinds[kind] : "" });
    live?.chat.sendOfferedText(question);
  };
  return (
    <section className={styles.questions}>
      <h3 className={styles.title}>{text("questionsYouMayLike")}</h3>
      {suggestions.map((question) => (
        <QuestionChip key={question} text={question} onTap={() => ask(question)} />
      ))}
    </section>
  );
}
