/*
 * Shows the home page with one field that looks like an input but is only a button: a tap starts
 * openSearchPage, which asks for the address on a page of its own and shows the result in the
 * current tab. The count at the top leads to the tab manager.
 */
import { useTexts } from "../../l10n/useTexts";
import { PageFrame } from "../../ui/controls/page/PageFrame";
import { TopBar } from "../../ui/controls/page/TopBar";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { pages } from "../../ui/pages/pages";
import { Icon } from "../../ui/theme/Icon";
import { BrowserTabsButton } from "./BrowserTabsButton";
import styles from "./EmptyTabPage.module.css";
import { openSearchPage } from "./openSearchPage";

/** A tab without a page: a place to type the first address. */
export default function EmptyTabPage() {
  const text = useTexts();
  return (
    <PageFrame
      background="var(--colorPair_FFFFFF_1B1C1D)"
      top={<TopBar title={text("home")} actions={<BrowserTabsButton onTap={() => pages.push("/browser/tabs")} />} />}
    >
      <TapOpacity className={styles.field} onTap={openSearchPage}>
        <Icon name="v3/line/search" size={18} />
        {text("searchOrEnterWebsite")}
      </TapOpacity>
    </PageFrame>
  );
}
