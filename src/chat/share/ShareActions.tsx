/*
 * Draws the chooser's bar from two sources: the selection owned by the view model, and the view
 * model itself, whose `making` tells whether a link or a picture is under way. Taps go straight to
 * one of these two, and the change comes back through useNotifier, so the component keeps no state
 * of its own.
 */
import { useNotifier } from "../../foundation/useNotifier";
import { useTexts } from "../../l10n/useTexts";
import { CheckMark } from "../../ui/controls/CheckMark";
import { Tappable } from "../../ui/touch/Tappable";
import type { ConversationShareViewModel } from "./ConversationShareViewModel";
import styles from "./ShareActions.module.css";
import { SharePanel } from "./SharePanel";

/** How many messages are chosen, and the two ways to pass them on. */
export function ShareActions({ share }: { share: ConversationShareViewModel }) {
  const text = useTexts();
  const { selection, canShareLink } = share;
  const count = useNotifier(selection, ({ chosenIds }) => chosenIds.length);
  // With nothing chosen the box stays unticked, even if the selection reports that all are chosen;
  // a tap then selects all instead of deselecting.
  const isAllChosen = useNotifier(selection, ({ isAllChosen }) => isAllChosen) && count > 0;
  // While one is being made, the other button gets no onTap and is disabled. The one at work keeps
  // its onTap but is busy, so SharePanel swallows its taps.
  const making = useNotifier(share, ({ making }) => making);
  return (
    <SharePanel
      first={{
        icon: "v3/line/share",
        label: text("shareLink"),
        onTap: canShareLink && count > 0 && making !== "picture" ? () => share.shareLink() : undefined,
        busy: making === "link",
      }}
      second={{
        icon: "v3/line/image",
        label: text("shareImage"),
        onTap: count > 0 && making !== "link" ? () => share.drawPicture() : undefined,
        busy: making === "picture",
      }}
    >
      <div className={styles.selection}>
        <Tappable
          className={styles.all}
          role="checkbox"
          aria-checked={isAllChosen}
          disabled={making !== undefined}
          onTap={() => (isAllChosen ? selection.deselectAll() : selection.selectAll())}
        >
          <CheckMark checked={isAllChosen} />
          {text("selectAll")}
        </Tappable>
        <span className={styles.count}>{text("itemsSelected", { count })}</span>
      </div>
    </SharePanel>
  );
}
