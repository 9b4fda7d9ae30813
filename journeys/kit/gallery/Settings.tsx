/*
 * Lays out the settings rows in their variants: leading to a page, switching, plain, choosing one
 * of several, and dangerous. Rows that would open a page only write their name into the top bar,
 * which shows that the tap arrived. The switches and the language choice are controlled by local
 * state, and the failure view at the end counts its retries.
 */
import { useState } from "react";
import { FailureView } from "../../../src/ui/controls/FailureView";
import { AppPageFrame } from "../../../src/ui/controls/page/AppPageFrame";
import { TopBar } from "../../../src/ui/controls/page/TopBar";
import { CardColumn } from "../../../src/ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../../src/ui/controls/settings/ChoiceRow";
import { SectionHeading } from "../../../src/ui/controls/settings/SectionHeading";
import { SettingsCard } from "../../../src/ui/controls/settings/SettingsCard";
import { SettingsRow } from "../../../src/ui/controls/settings/SettingsRow";

/**
 * Each pair holds the name and its detail. The name is also the React key and the value compared
 * with the chosen language, so it must be unique. The const assertion keeps the pairs as tuples.
 */
const languages = [
  ["English", "English"],
  ["Deutsch", "German"],
  ["العربية", "Arabic"],
] as const;

export function Settings() {
  const [opened, setOpened] = useState("Settings");
  // Both switches hang on this one value, the second one negated, so exactly one of them is on.
  const [ticks, setTicks] = useState(true);
  // Has to equal a name in languages, or no choice is marked. The language row further up shows a
  // fixed long value and does not follow it.
  const [language, setLanguage] = useState("English");
  const [tries, setTries] = useState(0);
  // Returns a handler instead of acting: open("Voice") runs while rendering, and the title changes
  // only when the returned function is called by a tap.
  const open = (title: string) => () => setOpened(title);
  return (
    <AppPageFrame top={<TopBar title={opened} />}>
      <CardColumn>
        <SettingsCard>
          <SettingsRow icon="v5/line/speaker" title="Voice" value="Nova" onTap={open("Voice")} />
          <SettingsRow icon="v5/line/magic_pen" title="Memory" dot onTap={open("Memory")} />
          <SettingsRow
            icon="v3/line/text_translation"
            title="Language of the answers"
            value="Spanish (Latin America and Caribbean)"
            onTap={open("Language")}
          />
        </SettingsCard>
        <SectionHeading text="Typing" />
        <SettingsCard>
          <SettingsRow title="Haptic feedback" on={ticks} onChange={setTicks} />
          <SettingsRow
            title="Send with Enter"
            detail="The Enter key of the keyboard sends what you wrote."
            on={!ticks}
            onChange={() => setTicks(!ticks)}
          />
          <SettingsRow title="Email" value="ada@example.com" />
        </SettingsCard>
        <SectionHeading large text="Your bot" action={<span>2 of 3</span>} />
        <SettingsCard>
          <SettingsRow icon="v3/line/view" iconInBox title="Visibility" value="Everyone" onTap={open("Visibility")} />
        </SettingsCard>
        <SettingsCard choiceOf="Language">
          {languages.map(([name, detail]) => (
            <ChoiceRow
              key={name}
              title={name}
              detail={detail}
              chosen={name === language}
              onTap={() => setLanguage(name)}
            />
          ))}
        </SettingsCard>
        <SettingsCard>
          <SettingsRow title="Sign out" danger centered onTap={open("Sign out")} />
        </SettingsCard>
        <FailureView
          text={`Tried ${tries} times`}
          onRetry={async () => {
            // Keeps the promise of onRetry pending for a second, which gives FailureView a wait to
            // show.
            await new Promise((resolve) => setTimeout(resolve, 1000));
            // Runs after the wait, so the text goes from "Tried 0 times" to "Tried 1 times" only
            // when the attempt is over.
            setTries(tries + 1);
          }}
        />
      </CardColumn>
    </AppPageFrame>
  );
}
