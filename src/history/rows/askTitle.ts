import { text } from "../../l10n/texts";
import { askText } from "../../ui/overlay/askText";

/** Asks for another title of a conversation. */
export function askTitle(title: string): Promise<string | undefined> {
  return askText({ title: text("editTitle"), hint: text("enterNewTitle"), former: title, maxLength: 200 });
}
