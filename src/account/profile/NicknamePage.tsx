/*
 * Shows a field for the user's name, with a save button in the top bar. What is typed goes to the
 * view model, which cleans it and notifies, and the page then draws the cleaned name. The button
 * and the keyboard's enter key share one save, which closes the page only when it succeeds.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { ClearableTextField } from "../../ui/controls/ClearableTextField";
import { AppPageFrame } from "../../ui/controls/page/AppPageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import type { PageProps } from "../../ui/pages/routes";
import { usePage } from "../../ui/pages/usePage";
import { closeKeyboard } from "../../ui/viewport";
import styles from "./NicknamePage.module.css";
import { NicknameViewModel } from "./NicknameViewModel";

export const model = () => new NicknameViewModel();

export default function NicknamePage({ model: nickname }: PageProps<"/home/change_username", NicknameViewModel>) {
  const text = useTexts();
  const page = usePage();
  // Watching the name is enough to keep the button current too: canSave depends only on it and on
  // the fixed former name.
  const name = useNotifier(nickname, (each) => each.name);

  async function save() {
    closeKeyboard();
    // The enter key gets here even while the button is disabled. The model then returns false and
    // the page stays open.
    if (await nickname.save()) page.close();
  }
  const saveButton = (
    <TapOpacity className={styles.save} disabled={!nickname.canSave} onTap={save}>
      {text("save")}
    </TapOpacity>
  );
  return (
    <AppPageFrame top={<TopBar title={text("changeName")} actions={saveButton} />}>
      <div className={styles.field}>
        <ClearableTextField
          value={name}
          onChange={(typed) => nickname.type(typed)}
          onSubmit={save}
          placeholder={text("profileName")}
          enterKeyHint="done"
          autoComplete="nickname"
          className={styles.input}
        />
      </div>
    </AppPageFrame>
  );
}
