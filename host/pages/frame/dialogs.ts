import { dialogPath } from "../../../src/ui/web/dialogFrame";
import { here, ownAddress } from "./addresses";
import { facts } from "./facts";

/*
 * The browser's dialogs belong to an empty page of the same site. The app puts it beside this one for as long as somebody
 * sees this one.
 */
function dialogs(): Window | undefined {
  for (let at = 0; at < top!.length; at++) {
    try {
      if (top![at]!.location.pathname === dialogPath) return top![at];
    } catch {
      // It's another site's.
    }
  }
  return undefined;
}

/** The browser knows only the host's name for the site. */
const named = (text: unknown) => `${new URL(facts.origin).host}\n\n${text}`;

window.alert = (text = "") => dialogs()?.alert(named(text));
window.confirm = (text = "") => dialogs()?.confirm(named(text)) ?? false;
window.prompt = (text = "", former = "") => dialogs()?.prompt(named(text), former) ?? null;
window.print = async () => {
  const { printPage } = await import(`${here}/_host/tools/printPage.js`);
  const window = dialogs();
  if (window) printPage(window, ownAddress(document.baseURI));
};
