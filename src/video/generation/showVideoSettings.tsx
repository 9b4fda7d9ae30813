/*
 * Opens the settings sheet, which combines the header, the input and the option panel. All three
 * share the page's view model, so changes made here take effect on the page at once and closing
 * the sheet discards nothing.
 */
import { text } from "../../l10n/texts";
import { showPlainSheet } from "../../ui/pages/showPlainSheet";
import { usePage } from "../../ui/pages/usePage";
import { leaveField } from "../../ui/viewport";
import styles from "./showVideoSettings.module.css";
import type { VideoGenerationViewModel } from "./VideoGenerationViewModel";
import { VideoMainInput } from "./VideoMainInput";
import { VideoOptionPanel } from "./VideoOptionPanel";
import { VideoPanelHeader } from "./VideoPanelHeader";

/** Opens a sheet with the page's input and, below it, all options of the model. */
export function showVideoSettings(page: VideoGenerationViewModel): void {
  void showPlainSheet(<VideoSettings page={page} />, { label: text("settings") });
}

function VideoSettings({ page }: { page: VideoGenerationViewModel }) {
  const sheet = usePage();
  // Serves the header's close button as well as `onSend`, so the sheet closes before the run
  // begins.
  const close = () => sheet.close();
  return (
    <div className={styles.settings} onClickCapture={leaveField}>
      <VideoPanelHeader page={page} closeSettings={close} />
      <div className={styles.words}>
        <VideoMainInput page={page} onSend={close} />
      </div>
      <VideoOptionPanel page={page} />
    </div>
  );
}
