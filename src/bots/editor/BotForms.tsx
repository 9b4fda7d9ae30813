/*
 * Arranges the editor's fields in three forms, for the user's own bot, for the persona and for a
 * bot that can only be looked at. The forms keep no bot data themselves: each card and row gets
 * the same editor and works on it directly. `BotEditorPage` chooses the form, testing for the
 * persona first and for the right to edit after that.
 */
import { useState } from "react";
import { useTexts } from "../../l10n/useTexts";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import { EditBotType } from "./BotEditorRequest";
import styles from "./BotForms.module.css";
import { BotVoiceRow, GuidedVoiceRow } from "./BotVoiceRow";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { BotCapabilitiesRow, BotModelRow, BotStartersRow, BotVisibilityRow } from "./settingRows";
import { TextCard } from "./TextCard";

/**
 * The editor is the only input, so a form can be swapped for another without passing on any
 * values.
 */
interface FormProps {
  editor: CreateBotViewModel;
}

/** The fields for a bot of the user's own. */
export function OwnForm({ editor }: FormProps) {
  const text = useTexts();
  // Starts closed each time the form is mounted and only ever goes to true. The link that opens
  // the rest disappears with that tap, which is why its `aria-expanded` is a constant false.
  const [isExpanded, setExpanded] = useState(false);
  return (
    <>
      {editor.type === EditBotType.newBot && <CreateFromWebEntry />}
      <TextCard editor={editor} field="name" title={text("nameLabel")} hint={text("botName")} />
      <TextCard
        editor={editor}
        field="prompt"
        title={text("botInstructions")}
        hint={text("botInstructionsHint")}
        minLines={4}
        maxLines={8}
      />
      <SettingsCard>
        <GuidedVoiceRow editor={editor} />
        <BotModelRow editor={editor} />
        <BotVisibilityRow editor={editor} />
      </SettingsCard>
      {isExpanded ? (
        <>
          <TextCard
            editor={editor}
            field="description"
            title={text("botDescription")}
            hint={text("typeHere")}
            minLines={2}
            maxLines={999}
          />
          <TextCard
            editor={editor}
            field="welcomeMessage"
            title={text("botPrologue")}
            hint={text("botPrologueExplanation")}
            minLines={1}
            maxLines={4}
          />
          <SettingsCard>
            <BotStartersRow editor={editor} />
            <BotCapabilitiesRow editor={editor} />
          </SettingsCard>
        </>
      ) : (
        <TapOpacity className={styles.link} aria-expanded={false} onTap={() => setExpanded(true)}>
          {text("moreSettings")}
          <Icon name="v3/line/arrow_down" size={16} />
        </TapOpacity>
      )}
    </>
  );
}

/** The fields for the persona, the app's own assistant. */
export function PersonaForm({ editor }: FormProps) {
  // The name is fixed here, while the instructions can be written. There are no rows for the model
  // or the visibility, and the voice row comes without the hint, which is meant only for new bots.
  const text = useTexts();
  return (
    <>
      <TextCard editor={editor} field="name" title={text("nameLabel")} fixed />
      <TextCard
        editor={editor}
        field="prompt"
        title={text("botInstructions")}
        hint={text("memoryBehaviourPrompts")}
        minLines={4}
        maxLines={8}
      />
      <SettingsCard>
        <BotVoiceRow editor={editor} />
        <BotCapabilitiesRow editor={editor} />
      </SettingsCard>
    </>
  );
}

/** What users see of a bot that somebody else has made. */
export function BotDetails({ editor }: FormProps) {
  // Both texts are fixed, and the instructions aren't shown at all. The voice row checks `canEdit`
  // itself and takes no tap without it, so the same row serves here as a plain display.
  const text = useTexts();
  return (
    <>
      <TextCard editor={editor} field="name" title={text("nameLabel")} fixed />
      <TextCard editor={editor} field="description" title={text("botDescription")} fixed />
      <SettingsCard>
        <BotVoiceRow editor={editor} />
        <BotModelRow editor={editor} />
        <BotCapabilitiesRow editor={editor} />
      </SettingsCard>
    </>
  );
}

/**
 * Offers another way to begin, by opening "/new_bot" from the editor. `OwnForm` shows it only for
 * a new bot, since an existing one already has its content.
 */
function CreateFromWebEntry() {
  const text = useTexts();
  return (
    <TapOpacity className={styles.link} onTap={() => pages.push("/new_bot")}>
      <Icon name="v3/fill/bot_from_social_entrance" size={16} />
      {text("cloneFromSocialMedia")}
    </TapOpacity>
  );
}
