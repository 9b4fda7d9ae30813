import { useEffect, useState } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { FeatureTipPopover } from "../../ui/overlay/FeatureTipPopover";
import { pages } from "../../ui/pages/pages";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import type { CreateBotViewModel } from "./CreateBotViewModel";

interface RowProps {
  editor: CreateBotViewModel;
}

/** How long after the page's opening the hint comes, in ms. */
const untilHint = 500;

/** Below the row the hint would cover the other settings. */
const aboveTheRow = { side: "top" } as const;

/** How the bot sounds when its answers are read aloud. */
export function BotVoiceRow({ editor }: RowProps) {
  const text = useTexts();
  const { voice, voiceName } = useNotifier(editor, ({ form }) => ({ voice: form.voice, voiceName: form.voiceName }));

  async function choose() {
    const selected = voice ? { uid: voice, name: voiceName ?? "" } : undefined;
    const chosen = await pages.push("/select_voice", { scene: "editBotPage", selected });
    if (chosen) editor.edit({ voice: chosen.uid, voiceName: chosen.name });
  }
  return (
    <SettingsRow
      icon="v3/line/message_read_aloud"
      iconInBox
      title={text("voice")}
      value={(voice && voiceName) || text("defaultLabel")}
      onTap={editor.canEdit ? choose : undefined}
    />
  );
}

/** `BotVoiceRow` with a hint about it for users who come from the home page's tools. */
export function GuidedVoiceRow({ editor }: RowProps) {
  const text = useTexts();
  const [isGuided, setGuided] = useState(false);
  const isBegun = useNotifier(editor, ({ edits }) => Object.keys(edits).length > 0);
  useEffect(() => {
    if (editor.type !== EditBotType.newBot || editor.from !== EditBotFrom.homeTools) return;
    const timer = setTimeout(() => setGuided(true), untilHint);
    return () => clearTimeout(timer);
  }, [editor]);
  const row = <BotVoiceRow editor={editor} />;
  if (isBegun) return row; // the hint would lie on the text that is being written
  return (
    <FeatureTipPopover
      show={isGuided}
      tip={text("cloneOrChooseVoice")}
      width={240}
      placing={aboveTheRow}
      onTap={() => {}}
    >
      {row}
    </FeatureTipPopover>
  );
}
