import { useState } from "react";
import { services } from "../../foundation/services";
import { useNotifier } from "../../foundation/useNotifier";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { AppPillButton } from "../../ui/controls/AppPillButton";
import { FailureView } from "../../ui/controls/FailureView";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { SettingsCard } from "../../ui/controls/settings/SettingsCard";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import { pages } from "../../ui/pages/pages";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { useBackHandler, usePage } from "../../ui/pages/usePage";
import { Icon } from "../../ui/theme/Icon";
import { autoCreate } from "./autoCreate";
import styles from "./BotEditorPage.module.css";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import { BotPicture } from "./BotPicture";
import { CreateBotViewModel } from "./CreateBotViewModel";
import { saveForm } from "./saveForm";
import { BotCapabilitiesRow, BotModelRow, BotStartersRow, BotVisibilityRow } from "./settingRows";
import { showBotCapabilities } from "./showBotCapabilities";
import { TextCard } from "./TextCard";

/** A link brings only the two parameters of its query. */
export function model({
  editBotType = EditBotType.newBot,
  editBotFrom = EditBotFrom.homeTools,
  type = editBotType,
  from = editBotFrom,
  ...request
}: ParametersOf<"/create_bot">): CreateBotViewModel {
  const editor = new CreateBotViewModel({ type, from, ...request });
  if (request.showsCapabilities) afterFrame(() => showBotCapabilities(editor));
  return editor;
}

const titles = {
  [EditBotType.newBot]: "createBot",
  [EditBotType.editBot]: "editBot",
  [EditBotType.botDetail]: "botDetails",
} as const;

/** The form of a bot. The persona and the bots of others show less of it. */
export default function BotEditorPage({ model: editor }: PageProps<"/create_bot", CreateBotViewModel>) {
  const text = useTexts();
  useLeavingQuestion(editor);
  const isUnknown = useNotifier(editor, ({ loading, bot }) => loading === "failed" && !bot.name);
  const { type, canEdit, isPersona } = editor;
  return (
    <PageFrame
      top={
        <TopBar title={text(titles[type])} actions={canEdit && !isPersona && <AiGenerateButton editor={editor} />} />
      }
    >
      {isUnknown ? (
        <FailureView text={text("networkErrorCheckConnection")} onRetry={() => editor.load()} />
      ) : (
        <>
          <CardColumn>
            <BotPicture editor={editor} />
            {editor.type === EditBotType.newBot && <CreateFromWebEntry />}
            {isPersona ? (
              <PersonaForm editor={editor} />
            ) : canEdit ? (
              <OwnForm editor={editor} />
            ) : (
              <Details editor={editor} />
            )}
          </CardColumn>
          {canEdit && <MainButton editor={editor} />}
        </>
      )}
    </PageFrame>
  );
}

/** Asks before a bot that exists loses what was changed about it. */
function useLeavingQuestion(editor: CreateBotViewModel): void {
  const page = usePage();
  useBackHandler(() => {
    if (editor.type !== EditBotType.editBot || !editor.isChanged) return false;
    void showConfirmDialog({
      title: appText("unsavedChanges"),
      content: appText("contentLostWarning"),
      confirmText: appText("exit"),
      onConfirm: () => page.close(),
    });
    return true;
  });
}

interface PartProps {
  editor: CreateBotViewModel;
}

function OwnForm({ editor }: PartProps) {
  const text = useTexts();
  const [isExpanded, setExpanded] = useState(false);
  return (
    <>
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
        <BotModelRow editor={editor} />
        <BotVisibilityRow editor={editor} />
      </SettingsCard>
      {isExpanded ? (
        <>
          <TextCard editor={editor} field="description" title={text("botDescription")} minLines={2} maxLines={999} />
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

function PersonaForm({ editor }: PartProps) {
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
        <BotCapabilitiesRow editor={editor} />
      </SettingsCard>
    </>
  );
}

function Details({ editor }: PartProps) {
  const text = useTexts();
  return (
    <>
      <TextCard editor={editor} field="name" title={text("nameLabel")} fixed />
      <TextCard editor={editor} field="description" title={text("botDescription")} fixed />
      <SettingsCard>
        <BotModelRow editor={editor} />
        <BotCapabilitiesRow editor={editor} />
      </SettingsCard>
    </>
  );
}

function CreateFromWebEntry() {
  const text = useTexts();
  return (
    <TapOpacity className={styles.link} onTap={() => pages.push("/new_bot")}>
      <Icon name="v3/fill/bot_from_social_entrance" size={16} />
      {text("cloneFromSocialMedia")}
    </TapOpacity>
  );
}

/** Has the service fill in the rest. A name is enough for that. */
function AiGenerateButton({ editor }: PartProps) {
  const text = useTexts();
  const [isBusy, setBusy] = useState(false);
  const canCreate = useNotifier(editor, ({ form, isSaving }) => form.name !== "" && !isSaving);

  async function create() {
    (document.activeElement as HTMLElement | null)?.blur();
    setBusy(true);
    await autoCreate(editor);
    setBusy(false);
  }
  return (
    <TapOpacity className={styles.create} disabled={!canCreate || isBusy} aria-busy={isBusy} onTap={create}>
      <Icon name="v3/line/edit" size={14} />
      {text(isBusy ? "generating" : "botAutoCreate")}
    </TapOpacity>
  );
}

function MainButton({ editor }: PartProps) {
  const text = useTexts();
  const page = usePage();
  const isSaving = useNotifier(editor, (each) => each.isSaving);
  const hasFailed = useNotifier(editor, ({ loading }) => loading === "failed");
  const hasName = useNotifier(editor, ({ form }) => form.name !== "");

  async function save() {
    const bot = await saveForm(editor);
    if (!bot || editor.disposed) return;
    if (editor.isPersona || editor.from === EditBotFrom.chatPage) page.close();
    else void services.openChat({ botUid: bot.uid, bot, isNewBot: true, replace: true });
  }
  return (
    <div className={styles.foot}>
      {hasFailed && (
        <p className={styles.failure} role="alert">
          {text("networkErrorCheckConnection")}
        </p>
      )}
      {hasFailed ? (
        <AppPillButton label={text("retry")} type="secondary" size="large" width="100%" onTap={() => editor.load()} />
      ) : (
        <AppPillButton
          label={text(editor.type === EditBotType.newBot ? "createBot" : "save")}
          size="large"
          width="100%"
          busy={isSaving}
          disabled={!hasName}
          onTap={save}
        />
      )}
    </div>
  );
}
