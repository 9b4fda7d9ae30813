/*
 * A button that opens the form for a new bot and names `exploreBots` as the place the user came
 * from. It passes no bot, so the form starts from the defaults for a new one.
 */
import { useTexts } from "../../l10n/useTexts";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import styles from "./CreateBotButton.module.css";
import { openBotEditor } from "./openBotEditor";

/** Stands in the top bar of the pages that list bots. */
export function CreateBotButton() {
  const text = useTexts();
  return (
    <TapOpacity
      className={styles.create}
      onTap={() => openBotEditor({ type: EditBotType.newBot, from: EditBotFrom.exploreBots })}
    >
      <Icon name="v3/line/add_circle" size={16} />
      {text("createBot")}
    </TapOpacity>
  );
}
