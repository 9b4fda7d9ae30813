import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { EditBotFrom, EditBotType } from "./BotEditorRequest";
import { openBotEditor } from "./openBotEditor";

/** Stands in the bar of the pages with bots. */
export function CreateBotButton() {
  const text = useTexts();
  return (
    <SizedAssetIcon
      name="v3/line/add_circle"
      ariaLabel={text("createBot")}
      iconSize={24}
      boxSize={44}
      onTap={() => openBotEditor({ type: EditBotType.newBot, from: EditBotFrom.exploreBots })}
    />
  );
}
