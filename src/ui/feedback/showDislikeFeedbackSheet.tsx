/*
 * Collects a reason, free text or both, and sends them as one comment on an existing rating. The
 * chosen reason is local state, while the text goes through `useUnsentText`. Submitting reports an
 * event, starts the request and closes the sheet, in that order. The outer promise carries no
 * result, so a caller can't tell from it whether anything was sent.
 */
import { useState } from "react";
import { commentFeedback } from "../../data/requests/resultFeedback";
import type { LongId } from "../../foundation/record";
import { services } from "../../foundation/services";
import { type PlainMessageKey, text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../controls/AppPillButton";
import { Chip } from "../controls/Chip";
import { GrowingTextField } from "../controls/GrowingTextField";
import { showAppSheet } from "../pages/showAppSheet";
import { usePage } from "../pages/usePage";
import { useUnsentText } from "../useUnsentText";
import styles from "./showDislikeFeedbackSheet.module.css";

/** Their names on the wire, in the order in which they stand. */
const reasons = {
  Inaccurate: "feedbackInaccurate",
  Unhelpful: "feedbackUnhelpful",
  Offensive: "feedbackOffensive",
  Other: "other",
} satisfies Record<string, PlainMessageKey>;
/**
 * Taken from the keys of `reasons`, so a new entry there adds both a chip and a permitted value.
 */
type Reason = keyof typeof reasons;

interface DislikeFeedbackProps {
  conversationId: string;
  /** What the user disliked. */
  targetId: string;
  /** That of the rating. */
  feedbackId: LongId;
}

/** Asks what was bad about something that the user disliked. Resolves when it closes. */
export async function showDislikeFeedbackSheet(disliked: DislikeFeedbackProps): Promise<void> {
  await showAppSheet(<DislikeFeedback {...disliked} />, { title: text("sendFeedback") });
}

function DislikeFeedback({ conversationId, targetId, feedbackId }: DislikeFeedbackProps) {
  const texts = useTexts();
  const sheet = usePage();
  // Undefined until a chip is tapped. Another tap can change the choice but not take it back.
  const [reason, setReason] = useState<Reason>();
  // The key holds both ids, so texts about different targets in one conversation stay apart.
  const [details, setDetails] = useUnsentText(`chat/${conversationId}/feedback/${targetId}`);

  function submit() {
    // The reason goes in as shown to the user and as its fixed key: "Other" with the details "too
    // long" ends in ", Other): too long". Without a reason the details go out bare.
    const comment = reason ? `(${texts(reasons[reason])}, ${reason}): ${details}` : details;
    services.eventTracker.reportEvent("chat_message_dislike_feedback", { option: reason ?? "", text: comment });
    // Not awaited: the sheet closes at once, whatever becomes of the request.
    void commentFeedback({ id: feedbackId, comment, commentType: "chat" });
    sheet.close();
  }
  return (
    <div className={styles.form}>
      <div className={styles.reasons} role="radiogroup" aria-label={texts("sendFeedback")}>
        {(Object.keys(reasons) as Reason[]).map((each) => (
          <Chip key={each} role="radio" aria-checked={each === reason} onTap={() => setReason(each)}>
            {texts(reasons[each])}
          </Chip>
        ))}
      </div>
      <GrowingTextField
        value={details}
        onChange={setDetails}
        minLines={3}
        maxLines={6}
        placeholder={texts("additionalDetails")}
        aria-label={texts("additionalDetails")}
      />
      <AppPillButton
        label={texts("submit")}
        size="large"
        width="100%"
        disabled={!reason && details.trim() === ""}
        onTap={submit}
      />
    </div>
  );
}
