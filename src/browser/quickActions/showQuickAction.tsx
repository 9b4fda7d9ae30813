/*
 * Shows the selected words in a sheet with the service's answer below them. The view owns one
 * QuickActionResult for as long as action and words stay the same, and the answer part redraws as
 * that object notifies. For a translation, a second sheet lets the user choose the target
 * language, which makes the same object ask again.
 */
import { useEffect, useState } from "react";
import { clientLocale, clientLocales } from "../../foundation/device/clientLocale";
import { useSetting } from "../../foundation/storage/readSetting";
import { useNotifier } from "../../foundation/useNotifier";
import { text as textOf } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { LoadingDots } from "../../ui/controls/LoadingDots";
import { KeyedList } from "../../ui/controls/lists/KeyedList";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { targetLanguage } from "../translation/translationLanguages";
import { languageNameOf, QuickActionResult } from "./QuickActionResult";
import type { QuickAction } from "./QuickActions";
import styles from "./showQuickAction.module.css";

/** Has words explained or translated, in a sheet. */
export function showQuickAction(action: Exclude<QuickAction, "search">, selected: string): void {
  void showAppSheet(<QuickActionView action={action} selected={selected} />, { title: textOf(action) });
}

function QuickActionView({ action, selected }: { action: Exclude<QuickAction, "search">; selected: string }) {
  const text = useTexts();
  // Read by a hook, so the label follows when another language is stored. Until one is, the app's
  // locale stands in.
  const language = useSetting("targetLanguage") ?? clientLocale();
  // Undefined for the first drawing, because the effect that creates it runs afterwards.
  const [answer, setAnswer] = useState<QuickActionResult>();
  // Creating the object sends a request, so it happens in an effect and not while drawing: a
  // redraw with the same action and words doesn't ask again.
  useEffect(() => {
    const asked = new QuickActionResult(action, selected);
    setAnswer(asked);
    // Cancels the request when the sheet goes or other words come, so an answer that nobody sees
    // isn't read on.
    return () => asked.dispose();
  }, [action, selected]);

  async function chooseLanguage() {
    const chosen = await showAppSheet<string>(<TargetLanguages />, {
      title: text("targetLanguage"),
      heightFactor: 0.6,
    });
    // Without a choice, nothing is asked again and the present answer stays. Choosing the language
    // that is already set does ask again.
    if (chosen) answer?.changeLanguage(chosen);
  }
  return (
    <div className={styles.view}>
      <p className={styles.box} dir="auto">
        {selected}
      </p>
      <div className={styles.box}>
        {action === "translate" ? (
          <TapOpacity className={styles.language} onTap={chooseLanguage}>
            {languageNameOf(language)}
            <Icon name="v3/line/arrow_down" size={12} />
          </TapOpacity>
        ) : (
          <h3 className={styles.language}>{text("answer")}</h3>
        )}
        {answer && <Answer answer={answer} />}
      </div>
    </div>
  );
}

function Answer({ answer }: { answer: QuickActionResult }) {
  const text = useTexts();
  const { result, state } = useNotifier(answer, ({ result, state }) => ({ result, state }));
  // Covers the time until the first piece of text or an error. A retry goes back to this state, so
  // the dots take the place of the error text and its button.
  if (state === "loading") return <LoadingDots mode="animating" />;
  return (
    <div aria-live="polite">
      <p className={styles.result} data-failed={state === "failed" || undefined} dir="auto">
        {result}
      </p>
      {state === "failed" && (
        <TapOpacity className={styles.retry} onTap={() => answer.ask()}>
          {text("retry")}
        </TapOpacity>
      )}
    </div>
  );
}

/**
 * Closing the sheet with a code is what hands the choice to chooseLanguage, which waits for it.
 */
function TargetLanguages() {
  const text = useTexts();
  const sheet = usePage();
  // Serves twice: the list starts at this language, and its row is marked as chosen.
  const chosen = targetLanguage();
  return (
    <KeyedList
      items={Object.entries(clientLocales)}
      keyOf={([code]) => code}
      startsAtKey={chosen}
      ariaLabel={text("targetLanguage")}
    >
      {([code, name]) => <ChoiceRow title={name} chosen={code === chosen} onTap={() => sheet.close(code)} />}
    </KeyedList>
  );
}
