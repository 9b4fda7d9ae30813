/*
 * Shows the steps of cloning a voice in a sheet: choosing a language, reading a text aloud, and
 * waiting. One view model lives as long as the sheet's content and its status picks the step to
 * draw. The model ends the flow by closing the sheet with the new voice, or without one if the
 * service fails to make it.
 */
import { useEffect, useState } from "react";
import { useNotifier } from "../../../foundation/useNotifier";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { voiceInputLocaleName } from "../../../l10n/voiceInputLocaleName";
import { Spinner } from "../../../ui/controls/Spinner";
import { SettingsRow } from "../../../ui/controls/settings/SettingsRow";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import type { VoiceSelection } from "../../routes";
import { VoiceCloneLanguage } from "../voiceRequests";
import { CloneRecordButton } from "./CloneRecordButton";
import styles from "./showVoiceCloneSheet.module.css";
import { VoiceCloneViewModel } from "./VoiceCloneViewModel";

/**
 * Lets the user make a copy of their own voice. Returns it, or undefined when the sheet was closed without one. If the
 * service was making it already, `onLate` is called when it's ready.
 */
export function showVoiceCloneSheet(onLate: () => void): Promise<VoiceSelection | undefined> {
  return showAppSheet<VoiceSelection>(<CloneVoiceSteps onLate={onLate} />, { title: text("cloneMyVoice") });
}

/**
 * Each pair joins the locale code that gives the row its title with the service's own value for
 * that language, which the model takes. The rows appear in this order.
 */
const languages = [
  ["en", VoiceCloneLanguage.english],
  ["es", VoiceCloneLanguage.spanish],
  ["fr", VoiceCloneLanguage.french],
  ["de", VoiceCloneLanguage.german],
  ["zh_CN", VoiceCloneLanguage.chinese],
  ["ja", VoiceCloneLanguage.japanese],
  ["ko", VoiceCloneLanguage.korean],
  ["ar", VoiceCloneLanguage.arabic],
] as const;

function CloneVoiceSteps({ onLate }: { onLate: () => void }) {
  const texts = useTexts();
  const sheet = usePage();
  // The initializer keeps one model across renders; a new one each time would lose the recording
  // and load the texts again.
  const [model] = useState(() => new VoiceCloneViewModel((voice) => sheet.close(voice), onLate));
  const status = useNotifier(model, ({ status }) => status);
  const readText = useNotifier(model, ({ readText }) => readText);
  const isRecording = useNotifier(model, ({ isRecording }) => isRecording);
  const isDropping = useNotifier(model, ({ isDropping }) => isDropping);
  // Unmounting drops a recording in progress. Closing during the upload means that no clone is
  // requested; closing after the request lets it finish, and success is then reported through
  // `onLate`.
  useEffect(() => () => model.dispose(), [model]);

  // The model also returns to this step, with a toast, when it has no text to read in the chosen
  // language.
  if (status === "selectLanguage") {
    return (
      <>
        <h3 className={styles.step}>{texts("cloneSelectLanguage")}</h3>
        {languages.map(([code, language]) => (
          <SettingsRow
            key={code}
            title={voiceInputLocaleName(code) ?? ""}
            icon="v3/line/network"
            onTap={() => model.selectLanguage(language)}
          />
        ))}
      </>
    );
  }
  if (status === "cloning") {
    return (
      <div className={styles.body}>
        <h3 className={styles.title}>{texts("cloning")}</h3>
        <Spinner size={48} color="var(--colorMutedText)" />
      </div>
    );
  }
  // This step appears as soon as a language is tapped, perhaps before its text has loaded. Until
  // then the paragraph is empty and the button disabled. The hint's element stays in place even
  // without words, so that screen readers notice when its content changes.
  return (
    <div className={styles.body}>
      <h3 className={styles.title}>{texts("clonePleaseRead")}</h3>
      <p className={styles.explanation}>{texts("clonePleaseReadExplanation")}</p>
      <p className={styles.text} dir="auto">
        {readText}
      </p>
      <p className={`${styles.hint} ${isDropping ? styles.dropping : ""}`} role="status">
        {isRecording && texts(isDropping ? "releaseToCancel" : "releaseToComplete")}
      </p>
      <CloneRecordButton model={model} />
    </div>
  );
}
