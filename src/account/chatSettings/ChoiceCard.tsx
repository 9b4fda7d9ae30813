import type { PlainMessageKey } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";

interface ChoiceCardProps<Value extends string> {
  title: string;
  choices: Readonly<Record<Value, PlainMessageKey>>;
  chosen: Value;
  onChoose: (value: Value) => unknown;
}

/** Lets the user choose a setting's value. `choices` are the values with the names that the user reads. */
export function ChoiceCard<Value extends string>({ title, choices, chosen, onChoose }: ChoiceCardProps<Value>) {
  const text = useTexts();
  const rows = Object.entries<PlainMessageKey>(choices) as [Value, PlainMessageKey][];
  return (
    <SettingsCard choiceOf={title}>
      {rows.map(([value, label]) => (
        <ChoiceRow key={value} title={text(label)} chosen={value === chosen} onTap={() => onChoose(value)} />
      ))}
    </SettingsCard>
  );
}
