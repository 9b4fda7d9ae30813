/*
 * Opens a sheet with an entry for general knowledge and one option for each source the config
 * offers. A tap goes through `choose`, which hands the new source to `appConfigManager` and then
 * closes the sheet; the choice isn't returned to the caller. While the list is missing or empty,
 * `MissingList` takes its place, and sources that arrive in the notifier replace it.
 */
import type { KnowledgeSource } from "../../../data/records/KnowledgeSource";
import { services } from "../../../foundation/services";
import { useNotifier } from "../../../foundation/useNotifier";
import { text } from "../../../l10n/texts";
import { useTexts } from "../../../l10n/useTexts";
import { showAppSheet } from "../../../ui/pages/showAppSheet";
import { usePage } from "../../../ui/pages/usePage";
import { KnowledgeSourceIcon } from "./KnowledgeSourceIcon";
import { MissingList } from "./MissingList";
import styles from "./Picker.module.css";
import { PickerOption } from "./PickerOption";

/** Lets the user choose where the persona's chats look for knowledge. */
export async function showKnowledgeSourcePicker(lifetime: AbortSignal): Promise<void> {
  await showAppSheet(<KnowledgeSourcePicker lifetime={lifetime} />, { title: text("chooseKnowledgeSource") });
}

function KnowledgeSourcePicker({ lifetime }: { lifetime: AbortSignal }) {
  const texts = useTexts();
  const sheet = usePage();
  const { appConfigManager } = services;
  const sources = useNotifier(appConfigManager.knowledgeSourceList) ?? [];
  // Undefined stands for general knowledge, which has no record of its own.
  const chosenKey = useNotifier(appConfigManager.selectedKnowledgeSource)?.key;

  async function choose(source: KnowledgeSource | undefined) {
    // Tapping the chosen option only closes the sheet: with general knowledge chosen, both keys
    // are undefined and so equal. The change is awaited first, so if it rejects, `close` isn't
    // reached.
    if (source?.key !== chosenKey) await appConfigManager.changeKnowledgeSource(source, lifetime);
    sheet.close();
  }
  if (!sources.length) return <MissingList text={texts("noKnowledgeSources")} />;
  return (
    <div className={styles.options} role="radiogroup" aria-label={texts("chooseKnowledgeSource")}>
      <PickerOption
        icon={<KnowledgeSourceIcon source={undefined} size={24} />}
        name={texts("generalLabel")}
        detail={texts("generalKnowledgeSourceDescription")}
        chosen={!chosenKey}
        onTap={() => choose(undefined)}
      />
      {sources.map((source) => (
        <PickerOption
          key={source.key}
          icon={<KnowledgeSourceIcon source={source} size={24} chosen={source.key === chosenKey} />}
          name={source.name}
          detail={source.description}
          chosen={source.key === chosenKey}
          onTap={() => choose(source)}
        />
      ))}
    </div>
  );
}
