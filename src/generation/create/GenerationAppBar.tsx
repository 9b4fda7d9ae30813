/*
 * Builds the actions of a top bar from the callbacks it is given. History comes first, then
 * saving, then the menu, and an action without a callback leaves no gap. It keeps no state: the
 * caller says through `downloading` when saving runs and when it is over.
 */
import { useTexts } from "../../l10n/useTexts";
import { TopBar } from "../../ui/controls/page/TopBar";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { Spinner } from "../../ui/controls/Spinner";
import styles from "./GenerationAppBar.module.css";

interface GenerationAppBarProps {
  title: string;
  /** A button shows only where it has something to do. */
  onHistory?: (() => void) | undefined;
  /**
   * Its button gives way to the spinner while `downloading` is true, so a second tap can't start
   * another save. The spinner depends on `downloading` alone and shows even without this callback.
   */
  onDownload?: (() => void) | undefined;
  onMenu?: (() => void) | undefined;
  /** The result is being saved. */
  downloading?: boolean;
}

/** The bar of the pages that make pictures and videos. */
export function GenerationAppBar({ title, onHistory, onDownload, onMenu, downloading = false }: GenerationAppBarProps) {
  const text = useTexts();
  const actions = (
    <>
      {onHistory && (
        <SizedAssetIcon name="v5/line/time" ariaLabel={text("history")} iconSize={24} boxSize={44} onTap={onHistory} />
      )}
      {downloading && (
        <span className={styles.work}>
          <Spinner size={24} stroke={2} color="currentColor" />
        </span>
      )}
      {onDownload && !downloading && (
        <SizedAssetIcon
          name="v3/line/download"
          ariaLabel={text("saveToDevice")}
          iconSize={24}
          boxSize={44}
          onTap={onDownload}
        />
      )}
      {onMenu && (
        <SizedAssetIcon name="v3/line/action_more" ariaLabel={text("menu")} iconSize={24} boxSize={44} onTap={onMenu} />
      )}
    </>
  );
  return <TopBar title={title} actions={actions} />;
}
