import { loadingText } from "../../l10n/texts";
import { dismissOverlay } from "../../ui/overlay/showOverlay";
import { showTopNotice } from "../../ui/overlay/showTopNotice";
import { pages } from "../../ui/pages/pages";

const tag = "coming";

/**
 * Tells that something is coming, and answers it. "Back" gives it up, and so does a new page or anything typed: the
 * answer is then undefined.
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
