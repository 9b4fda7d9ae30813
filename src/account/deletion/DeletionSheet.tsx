/*
 * Draws the form for deleting an account and sends it off. A `DeletionForm` holds the ticked
 * reasons, the code and the countdown, and tells this component when to draw anew; the user's own
 * words are kept apart from it. The button for deletion opens up once a reason is ticked and a
 * code is entered. After a successful deletion the app goes to the sign-in page.
 */
import { useEffect, useId, useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { asciiDigits } from "../../foundation/values/asciiDigits";
import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { CheckMark } from "../../ui/controls/CheckMark";
import { GrowingTextField } from "../../ui/controls/GrowingTextField";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { TextField } from "../../ui/controls/TextField";
import { pages } from "../../ui/pages/pages";
import { usePage } from "../../ui/pages/usePage";
import { useUnsentText } from "../../ui/useUnsentText";
import { DeletionForm, type ReasonKey } from "./DeletionForm";
import styles from "./DeletionSheet.module.css";

/**
 * In the order shown. The first of each pair is the key under which the service gets the reason,
 * the second that of its label.
 */
const reasons: readonly (readonly [ReasonKey, PlainMessageKey])[] = [
  ["reason1", "deleteAccountReasonMultiple"],
  ["reason2", "deleteAccountReasonPrivacy"],
  ["reason3", "deleteAccountReasonOther"],
];

/** Asks for a reason and for the code from an e-mail, then deletes the account. */
export function DeletionSheet() {
  const text = useTexts();
  const sheet = usePage();
  // Ties the group of checkboxes to the paragraph that asks for the reason, so that screen readers
  // announce it as the group's name.
  const promptId = useId();
  // Made by the initializer, so one form lasts as long as the sheet is mounted, through all its
  // drawings.
  const [form] = useState(() => new DeletionForm());
  // Closing the sheet during a countdown would otherwise leave the form's interval running.
  useEffect(() => () => form.dispose(), [form]);
  // Not part of the form, so it has to be passed to `reasonText` on submitting, and typing here
  // doesn't enable the button.
  const [ownReason, setOwnReason] = useUnsentText("account deletion");
  // The form changes in place, so what is drawn gets picked out here. `ticked` is a fresh array
  // because `reasons` stays the same map however often it changes.
  const { code, countdown, ticked, canSubmit } = useNotifier(form, (each) => ({
    code: each.code,
    countdown: each.countdown,
    ticked: [...each.reasons.keys()],
    canSubmit: each.canSubmit,
  }));

  async function submit() {
    // With only the second reason ticked, `reasonText` gives a list of four objects: `reason1`
    // empty, `reason2` with its label, `reason3` empty and `customReason` with the user's words.
    // When the deletion doesn't succeed, the sheet stays open with all entries, so the user can
    // correct the code.
    if (await services.accountManager.deleteAccount(form.reasonText(ownReason), asciiDigits(code)))
      await pages.go("/signin", { source: "normal" });
  }
  // The button for sending a code is disabled while `countdown` is a number, 0 included; only
  // undefined brings it back. If the request for a code fails, the form sets undefined at once and
  // the user needn't wait out the minute.
  return (
    <div className={styles.form}>
      <h3 className={styles.question}>{text("deleteAccountConfirm")}</h3>
      <p className={styles.warning}>{text("deleteAccountWarning")}</p>
      <div role="group" aria-labelledby={promptId}>
        <p id={promptId} className={styles.prompt}>
          {text("deleteAccountReasonPrompt")}
        </p>
        {reasons.map(([key, label]) => (
          <TapOpacity
            key={key}
            role="checkbox"
            aria-checked={ticked.includes(key)}
            className={styles.reason}
            onTap={() => form.toggleReason(key, text(label))}
          >
            <CheckMark checked={ticked.includes(key)} />
            {text(label)}
          </TapOpacity>
        ))}
      </div>
      <GrowingTextField
        value={ownReason}
        onChange={setOwnReason}
        placeholder={text("additionalDetails")}
        minLines={8}
      />
      <p className={styles.prompt}>{text("verifyEmail", { email: services.accountManager.userInfo.email ?? "" })}</p>
      <div className={styles.code}>
        <div className={styles.field}>
          <span className={styles.hint} aria-hidden="true">
            {text("enterVerificationCode")}
          </span>
          <TextField
            size={1} // its hint alone makes it wide
            value={code}
            onChange={(typed) => form.enterCode(typed)}
            placeholder={text("enterVerificationCode")}
            inputMode="numeric"
            autoComplete="one-time-code"
          />
        </div>
        <TapOpacity className={styles.send} disabled={countdown !== undefined} onTap={() => form.sendCode()}>
          {countdown === undefined ? text("sendCode") : text("secondsCountdown", { seconds: countdown })}
        </TapOpacity>
      </div>
      <div className={styles.buttons}>
        <AppPillButton label={text("cancel")} type="secondary" size="large" width="100%" onTap={() => sheet.close()} />
        <AppPillButton
          label={text("deleteAccount")}
          type="error"
          size="large"
          width="100%"
          disabled={!canSubmit}
          onTap={submit}
        />
      </div>
    </div>
  );
}
