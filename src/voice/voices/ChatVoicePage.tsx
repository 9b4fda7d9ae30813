/*
 * Offers a fixed list of voice ids and marks the one that is stored as the chat voice. A tap
 * stores the choice through `chooseChatVoice`, and the mark follows the setting instead of a state
 * of the page. If the stored voice isn't one of these ids, no row is marked.
 */
import { useSetting } from "../../foundation/storage/readSetting";
import { useTexts } from "../../l10n/useTexts";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { ChoiceRow } from "../../ui/controls/settings/ChoiceRow";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { chooseChatVoice } from "./chatVoice";

const voices = ["nova", "alloy", "echo", "fable", "onyx", "shimmer"];

/** Lists the service's own voices by their ids. No button leads here, only the page's address. */
export default function ChatVoicePage() {
  const text = useTexts();
  const chosen = useSetting("chatVoiceSetting");
  return (
    <AppPageFrame top={<TopBar title={text("voice")} />}>
      <CardColumn>
        <SettingsCard choiceOf={text("voice")}>
          {voices.map((uid) => {
            // The row shows the bare id, but the choice is stored with a capitalized name: "nova"
            // becomes "Nova".
            const name = uid.charAt(0).toUpperCase() + uid.slice(1);
            return (
              <ChoiceRow key={uid} title={uid} chosen={uid === chosen} onTap={() => chooseChatVoice({ uid, name })} />
            );
          })}
        </SettingsCard>
      </CardColumn>
    </AppPageFrame>
  );
}
