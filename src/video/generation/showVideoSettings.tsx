import { showPlainSheet } from "../../ui/pages/showPlainSheet";
import { usePage } from "../../ui/pages/usePage";
import styles from "./showVideoSettings.module.css";
import type { VideoGenerationViewModel } from "./VideoGenerationViewModel";
import { VideoMainInput } from "./VideoMainInput";
import { VideoOptionPanel } from "./VideoOptionPanel";
import { VideoPanelHeader } from "./VideoPanelHeader";

/** The page's lower part again, and below it all that the model lets one choose. */
export function showVideoSettings(page: VideoGenerationViewModel): void {
  void showPlainSheet(<VideoSettings page={page} />);
}

function VideoSettings({ page }: { page: VideoGenerationViewModel }) {
  const sheet = usePage();
  const close = () => sheet.close();
  return (
    <div className={styles.settings}>
      <VideoPanelHeader page={page} closeSettings={close} />
      <div className={styles.words}>
        <VideoMainInput page={page} onSend={close} />
      </div>
      <VideoOptionPanel page={page} />
    </div>
  );
}
