/*
 * Shows an open artifact in a sheet with its own header, using the same actions and frame as the
 * full page. The sheet is given a ready view model and ends it when it goes.
 */
import { useEffect } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { SizedAssetIcon } from "../../ui/controls/SizedAssetIcon";
import { usePage } from "../../ui/pages/usePage";
import { ArtifactActions } from "./ArtifactActions";
import type { ArtifactDetailViewModel } from "./ArtifactDetailViewModel";
import styles from "./ArtifactSheet.module.css";
import { ArtifactView } from "./ArtifactView";

export function ArtifactSheet({ model }: { model: ArtifactDetailViewModel }) {
  const text = useTexts();
  const sheet = usePage();
  const title = useNotifier(model, ({ title }) => title);
  // Tied to unmounting rather than to the close button, so it holds for every way out. Disposing
  // stops the timer that waits for the framed page and releases the frame; the model can't be used
  // again afterwards.
  useEffect(() => () => model.dispose(), [model]);
  return (
    <div className={styles.sheet}>
      <header className={styles.header}>
        <h2 className={styles.title} dir="auto">
          {title}
        </h2>
        <ArtifactActions model={model} />
        <SizedAssetIcon
          name="v3/line/close"
          ariaLabel={text("commonClose")}
          iconSize={20}
          boxSize={44}
          onTap={() => sheet.back()}
        />
      </header>
      <ArtifactView model={model} />
    </div>
  );
}
