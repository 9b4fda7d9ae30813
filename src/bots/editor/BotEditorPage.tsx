/*
 * Builds the bot editor's page and the view model behind it. `model` turns the route's parameters
 * into a `CreateBotViewModel`, which the page then passes to the picture, the form and the main
 * button, so that they all work on the same state. The editor's rights and the kind of bot decide
 * which form appears. Going back passes through a handler that can hold the page open for a
 * question.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { text as appText } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { afterFrame } from "../../platform/frames";
import { FailureView } from "../../ui/controls/FailureView";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { CardColumn } from "../../ui/controls/settings/CardColumn";
import { showConfirmDialog } from "../../ui/overlay/showConfirmDialog";
import type { PageProps, ParametersOf } from "../../ui/pages/routes";
import { useBackHandler, usePage } from "../../ui/pages/usePage";
import { leaveField } from "../../ui/viewport";
import { AiGenerateButton } from "./AiGenerateButton";
import { BotEditorMainButton } from "./BotEditorMainButton";
import styles from "./BotEditorPage.module.css";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import { BotDetails, OwnForm, PersonaForm } from "./BotForms";
import { BotPicture } from "./BotPicture";
import { CreateBotViewModel } from "./CreateBotViewModel";
import { showBotCapabilities } from "./showBotCapabilities";
import { showVisibilityChooser } from "./showVisibilityChooser";

/** From a link come only `editBotType` and `editBotFrom`. The app itself passes a whole `BotEditorRequest`. */
export function model({
  editBotType = EditBotType.newBot,
  editBotFrom = EditBotFrom.homeTools,
  type = editBotType,
  from = editBotFrom,
  ...request
}: ParametersOf<"/create_bot">): CreateBotViewModel {
  // `type` and `from` win over the link's names where both are given. A link with only
  // `editBotFrom` "my-bots" gives type "new-bot" and from "my-bots", and one with neither
  // parameter gives "new-bot" and "home-tools".
  const editor = new CreateBotViewModel({ type, from, ...request });
  // These wait for `afterFrame` because the model is still being made here and the page that the
  // choosers belong over isn't drawn yet.
  if (request.showsCapabilities) afterFrame(() => showBotCapabilities(editor));
  if (request.showsPermissions) afterFrame(() => showVisibilityChooser(editor));
  return editor;
}

/**
 * Keyed by every `EditBotType`, so a new type needs a title here, or the lookup in the page no
 * longer compiles.
 */
const titles = {
  [EditBotType.newBot]: "createBot",
  [EditBotType.editBot]: "editBot",
  [EditBotType.botDetail]: "botDetails",
} as const;

/** The form for a bot. It shows less for the persona and for bots of other people. */
export default function BotEditorPage({ model: editor }: PageProps<"/create_bot", CreateBotViewModel>) {
  const text = useTexts();
  useLeavingQuestion(editor);
  // The whole form gives way to the failure view only if not even a name is known. If loading
  // fails for a bot whose name came with the request, the form stays, and the main button offers
  // the retry to those who can edit.
  const isUnknown = useNotifier(editor, ({ loading, bot }) => loading === "failed" && !bot.name);
  // Read directly, not through `useNotifier`, so a change in these alone doesn't redraw the page.
  const { type, canEdit, isPersona } = editor;
  return (
    <div className={styles.page} onClickCapture={leaveField}>
      <AppPageFrame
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
              {isPersona ? (
                <PersonaForm editor={editor} />
              ) : canEdit ? (
                <OwnForm editor={editor} />
              ) : (
                <BotDetails editor={editor} />
              )}
            </CardColumn>
            {canEdit && <BotEditorMainButton editor={editor} />}
          </>
        )}
      </AppPageFrame>
    </div>
  );
}

/** Asks the user before unsaved changes to an existing bot are lost. */
function useLeavingQuestion(editor: CreateBotViewModel): void {
  const page = usePage();
  useBackHandler(() => {
    // False leaves the back action to its usual course. A new bot is left without a question, even
    // if its form has been filled in.
    if (editor.type !== EditBotType.editBot || !editor.isChanged) return false;
    void showConfirmDialog({
      title: appText("unsavedChanges"),
      content: appText("contentLostWarning"),
      confirmText: appText("exit"),
      // Only confirming closes the page. Otherwise the editor keeps its changes.
      onConfirm: () => page.close(),
    });
    // True tells the caller that the back action has been dealt with, so the page stays while the
    // dialog is open.
    return true;
  });
}
