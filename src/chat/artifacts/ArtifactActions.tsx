/*
 * Draws the end of an artifact's title bar: a star mark, a spinner and the button that opens the
 * menu. All of its state comes from the view model through `useNotifier`, so the same component
 * serves the full page and the sheet. A tap starts the lookup of the service's copy and shows the
 * menu at once; the menu follows the same model and enables its entries when the copy is there.
 */
import { useRef } from "react";
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { showPopover } from "../../ui/overlay/showPopover";
import { Icon } from "../../ui/theme/Icon";
import styles from "./ArtifactActions.module.css";
import type { ArtifactDetailViewModel } from "./ArtifactDetailViewModel";
import { ArtifactMenu } from "./ArtifactMenu";

/** At the end of an open artifact's title: that it is at work, and what one can do with it. */
export function ArtifactActions({ model }: { model: ArtifactDetailViewModel }) {
  const text = useTexts();
  const button = useRef<HTMLButtonElement>(null);
  const isBusy = useNotifier(model, ({ isBusy }) => isBusy);
  const isStarred = useNotifier(model, ({ artifact }) => artifact?.isFavorite === true);
  const label = text("more");
  // The lookup isn't awaited, so the menu opens without delay. `findSnapshot` returns at once when
  // the copy is known or the answer still runs, which makes repeated taps harmless.
  function open() {
    void model.findSnapshot();
    void showPopover(button.current!, <ArtifactMenu model={model} />, { label });
  }
  return (
    <div className={styles.actions}>
      {isStarred && (
        <span className={styles.star} role="img" aria-label={text("favorite")}>
          <Icon name="v5/fill/added_favorite" size={16} />
        </span>
      )}
      {isBusy && <Spinner size={20} stroke={2} />}
      <TapOpacity ref={button} className={styles.button} ariaLabel={label} onTap={open}>
        <Icon name="v5/line/dots-vertical" size={20} />
      </TapOpacity>
    </div>
  );
}
