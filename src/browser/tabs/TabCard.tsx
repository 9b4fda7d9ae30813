/*
 * Draws one tab as a card: a header with icon, name and close button, and a body with the tab's
 * picture that opens it. The card keeps no state. Name and icons come from the tab's current page,
 * and both taps go back to the caller. Without a picture, a larger icon of the same page fills the
 * body.
 */
import type { TabEntity } from "../../data/tables/coreTables";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { SiteIcon } from "../../ui/pictures/SiteIcon";
import { Icon } from "../../ui/theme/Icon";
import { isSearchAgentAddress } from "../../ui/web/searchAddresses";
import { pageQueryOf } from "../page/pageQueryOf";
import styles from "./TabCard.module.css";
import { TabPicture } from "./TabPicture";
import { currentTabPage, homeAddress } from "./tabPages";

interface TabCardProps {
  tab: TabEntity;
  isCurrent: boolean;
  onTap: () => void;
  onClose: () => void;
}

/** A tab in small. */
export function TabCard({ tab, isCurrent, onTap, onClose }: TabCardProps) {
  const text = useTexts();
  const { url, title } = currentTabPage(tab);
  // A search page is named by its query, or by a general text if none is found. Other pages go by
  // their title; `||` lets an empty title fall back to the address too.
  const name = isSearchAgentAddress(url) ? (pageQueryOf(url, title) ?? text("tessorSearch")) : title || url;
  return (
    <div className={styles.card} data-current={isCurrent || undefined}>
      <div className={styles.header}>
        <PageIcon address={url} size={20} />
        <span dir="auto" className={styles.title}>
          {name}
        </span>
        <SizedAssetIcon
          name="v3/line/close"
          ariaLabel={text("closeBrowserTab", { name })}
          iconSize={16}
          boxSize={40}
          onTap={onClose}
        />
      </div>
      <TapOpacity className={styles.body} ariaLabel={name} aria-current={isCurrent || undefined} onTap={onTap}>
        <TabPicture tabId={tab.id} className={styles.picture}>
          <span className={styles.unseen}>
            <PageIcon address={url} size={32} />
          </span>
        </TabPicture>
      </TapOpacity>
    </div>
  );
}

function PageIcon({ address, size }: { address: string; size: number }) {
  // The app's own address, which currentTabPage also gives a tab without pages. No site stands
  // behind it, so it is sorted out before SiteIcon.
  if (address === homeAddress) return <Icon name="v3/line/back_to_home" size={size} />;
  if (isSearchAgentAddress(address)) return <Icon name="v3/line/chat_in_tessor" size={size} />;
  return <SiteIcon address={address} size={size} />;
}
