/*
 * Lists the response languages, each by its own name with its name in the app's language below.
 * The order is worked out once from the user's earlier choices; the mark follows the stored
 * setting. A tap on another language hands over to `chooseResponseLanguage`, and a tap on the
 * current one does nothing.
 */
import { useState } from "react";
import { services } from "../../foundation/services";
import { useSetting } from "../../foundation/storage/readSetting";
import { responseLanguages } from "../../l10n/responseLanguages";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { chooseResponseLanguage } from "./chooseResponseLanguage";
import { orderResponseLanguages, responseLanguageName } from "./orderResponseLanguages";

/** The language in which the assistant answers. */
export default function ResponseLanguagePage() {
  const text = useTexts();
  const current = useSetting("currentRespondLanguage");
  // A choice moves its language to the front of `languagePreferences`, so sorting at each drawing
  // would shift the list under the finger. The names are all keys of `responseLanguages`, which
  // the `!` below relies on.
  const [names] = useState(() => orderResponseLanguages(services.accountManager.userInfo)); // no row moves after a tap
  return (
    <AppPageFrame top={<TopBar title={text("respondLanguage")} />}>
      <CardColumn>
        <SettingsCard choiceOf={text("respondLanguage")}>
          {names.map((name) => (
            <ChoiceRow
              key={name}
              title={responseLanguages[name]![0]}
              detail={responseLanguageName(name)}
              chosen={name === current}
              onTap={() => name !== current && chooseResponseLanguage(name)}
            />
          ))}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
