import { loadingText } from "../../l10n/texts";
import { dismissOverlay } from "../../ui/overlay/showOverlay";
import { showTopNotice } from "../../ui/overlay/showTopNotice";
import { pages } from "../../ui/pages/pages";

const tag = "coming";

/**
 * Shows a notice while something loads, and returns what has come. Returns undefined when the user gives it up: by
 * "back", by going to another page or by typing.
 */
export async function showComing<Thing>(coming: Promise<Thing>): Promise<Thing | undefined> {
  const givenUp = showTopNotice({ message: loadingText() }, { tag, takesBack: true, closeAfter: undefined });
  const giveUp = () => dismissOverlay(tag);
  const { top } = pages;
  const stopFollowing = pages.subscribe(() => pages.top !== top && giveUp());
  document.addEventListener("input", giveUp);
  try {
    return await Promise.race([coming, givenUp]);
  } finally {
    stopFollowing();
    document.removeEventListener("input", giveUp);
    giveUp();
  }
}
