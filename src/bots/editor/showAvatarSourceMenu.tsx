/*
 * Opens a sheet with two ways to a new bot picture: uploading one, or having it drawn from the
 * form's name and prompt. Either tap closes the sheet first and then starts the work, so the work
 * goes on after the menu is gone and uses only the view model.
 */
import { text } from "../../l10n/texts";
import { useTexts } from "../../l10n/useTexts";
import { SettingsRow } from "../../ui/controls/settings/SettingsRow";
import { showToast } from "../../ui/overlay/showToast";
import { showAppSheet } from "../../ui/pages/showAppSheet";
import { usePage } from "../../ui/pages/usePage";
import { drawPicture } from "./autoCreate";
import type { CreateBotViewModel } from "./CreateBotViewModel";
import { changePicture } from "./changePicture";
import { SheetRows } from "./SheetRows";

/** Asks where the bot's new picture comes from. */
export function showAvatarSourceMenu(editor: CreateBotViewModel): void {
  void showAppSheet(<AvatarSourceMenu editor={editor} />, { title: text("botPicture") });
}

function AvatarSourceMenu({ editor }: { editor: CreateBotViewModel }) {
  const texts = useTexts();
  const sheet = usePage();
  // Closing and acting happen in one synchronous call, so no await may come between them. The
  // action's result is handed back to onTap.
  const choose = (act: () => unknown) => () => {
    sheet.close();
    return act(); // still within the tap, or the browser opens no picker
  };

  // Name and prompt are read at the tap. A missing prompt is passed on as an empty string.
  async function draw() {
    const { name, prompt = "" } = editor.form;
    const isDrawn = await drawPicture(editor, name, prompt);
    // The drawing may end after the editor has been disposed, and then a failure is no longer
    // announced.
    if (!isDrawn && !editor.disposed) showToast(text("generateFailed"), { type: "error" });
  }
  return (
    <SheetRows>
      <SettingsRow
        icon="v3/line/image_add"
        title={texts("uploadPhoto")}
        trailing={null}
        onTap={choose(() => changePicture(editor))}
      />
      <SettingsRow icon="v3/line/edit" title={texts("aiGenerate")} trailing={null} onTap={choose(draw)} />
    </SheetRows>
  );
}
