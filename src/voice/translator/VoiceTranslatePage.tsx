/*
 * Builds the view model for the route and lays out the translator from its state: languages on
 * top, then the figure, a status line, the words and the controls. The components get the same
 * model, so a tap in one of them changes what the others show through the model's notifications.
 */
import { useNotifier } from "../../foundation/useNotifier";
import type { TextLookup } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import type { PageHandle } from "../../ui/pages/StackEntry";
import { FittedTranslationText } from "./FittedTranslationText";
import { LanguageBar } from "./LanguageBar";
import { StatusAnimation } from "./StatusAnimation";
import { TranslatorControls } from "./TranslatorControls";
import styles from "./VoiceTranslatePage.module.css";
import { VoiceTranslateViewModel } from "./VoiceTranslateViewModel";

export function model(_parameters: ParametersOf<"/voice_translate">, page: PageHandle): VoiceTranslateViewModel {
  return new VoiceTranslateViewModel(page);
}

/** For a phone between two people: one speaks, the other reads and hears the translation. */
export default function VoiceTranslatePage({ model }: PageProps<"/voice_translate", VoiceTranslateViewModel>) {
  const text = useTexts();
  const { status, transcription, translation } = useNotifier(model, ({ state }) => state);
  const isSpeaking = useNotifier(model, ({ isSpeaking }) => isSpeaking);
  // The transcription is shown until the first piece of the translation arrives, which then takes
  // its place.
  const words = translation || transcription;
  const line = useNotifier(model, (model) => statusLine(model, text));
  // While this holds, the text may still grow, so the view follows its end. Afterwards it goes
  // back to the beginning.
  const isRunning = status === "listening" || status === "recognizing" || status === "translating";
  const isTranslating = status === "recognizing" || status === "translating";
  // The listening figure is also the resting one: it shows for idle, for errors and for a
  // translation that isn't being read out.
  return (
    <AppPageFrame top={<LanguageBar model={model} />} background="var(--colorPair_FFFFFF_1B1C1D)">
      <div className={styles.scene} data-has-words={words !== "" || undefined}>
        <StatusAnimation doing={isTranslating ? "translating" : isSpeaking ? "speaking" : "listening"} />
        <p className={styles.status} role="status">
          {line}
        </p>
        {isRunning && <i className={styles.progress} />}
        <FittedTranslationText text={words} grows={isRunning} />
        <TranslatorControls model={model} />
      </div>
    </AppPageFrame>
  );
}

/** Says what is going on, unless the words on the page show that. */
function statusLine({ state, languages, showHint }: VoiceTranslateViewModel, text: TextLookup): string {
  const hasWords = state.translation !== "" || state.transcription !== "";
  switch (state.status) {
    case "listening": {
      // The names of both languages appear only before the first translation and only until words
      // arrive.
      if (hasWords || !showHint) return text("pleaseSpeakListening");
      const [language1, language2] = [text(languages.source.localizedName), text(languages.target.localizedName)];
      return text("speakLanguages", { language1, language2 });
    }
    case "recognizing":
    case "translating":
      return text("translating");
    case "translated":
      // A turn that ended without any words is reported as missed speech.
      return hasWords ? "" : text("speechMissed");
    default:
      return "";
  }
}
