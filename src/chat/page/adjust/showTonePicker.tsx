/*
 * Lets the user pick a tone in a sheet. The tapped row closes the sheet with the tone's name and
 * position, and that value is what the promise of showTonePicker yields.
 */
import { type PlainMessageKey, text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { SettingsRow } from "../../../ui/controls/settings/SettingsRow";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import styles from "./Choices.module.css";

/**
 * The order matters beyond the display, since the position is what adjustmentMenu reports. The
 * satisfies clause makes the compiler reject a key that isn't a plain message.
 */
const tones = [
  "toneAmicable",
  "toneCasual",
  "toneFriendly",
  "toneProfessional",
  "toneWitty",
  "toneFunny",
  "toneFormal",
] as const satisfies readonly PlainMessageKey[];

export interface ChosenTone {
  /**
   * In the language of the app, as it is put into the request.
   */
  readonly name: string;
  /** Its place in the list, from 0. */
  readonly position: number;
}

export function showTonePicker(): Promise<ChosenTone | undefined> {
  return showAppSheet<ChosenTone>(<TonePicker />, { title: text("selectTone") });
}

function TonePicker() {
  const texts = useTexts();
  const sheet = usePage();
  return (
    <div className={styles.choices}>
      {tones.map((tone, position) => (
        <SettingsRow
          key={tone}
          icon="v3/line/audio"
          title={texts(tone)}
          trailing={null}
          onTap={() => sheet.close({ name: texts(tone), position } satisfies ChosenTone)}
        />
      ))}
    </div>
  );
}
