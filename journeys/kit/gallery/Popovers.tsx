/*
 * Shows a menu, a hint and a feature tip, each anchored to the content it wraps. The menu rows and
 * the tip write their choice into one state, which the heading of the first piece displays, so a
 * tap inside a popover leaves a visible trace on the page.
 */
import { useState } from "react";
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { FeatureTipPopover } from "../../../src/ui/overlay/FeatureTipPopover";
import { HintPopover } from "../../../src/ui/overlay/HintPopover";
import { ListMenuPopover } from "../../../src/ui/overlay/ListMenuPopover";
import { Icon } from "../../../src/ui/theme/Icon";
import { Group, Piece } from "./Piece";
import styles from "./Popovers.module.css";

export function Popovers() {
  const [chosen, setChosen] = useState("nothing");
  // Starts false, so the tip waits until Tell is tapped.
  const [tells, setTells] = useState(false);
  // The const assertion keeps icon names as literal types; without it they would widen to string
  // and no longer fit a prop that accepts only known names. Delete has a colour in place of an
  // icon.
  const rows = [
    { label: "Rename", icon: "v5/line/edit", onTap: () => setChosen("Rename") },
    { label: "Share", icon: "v5/line/share", onTap: () => setChosen("Share") },
    { label: "Delete", color: "var(--colorPair_FF4747_BC4341)", onTap: () => setChosen("Delete") },
  ] as const;
  return (
    <Group title="Popovers">
      <Piece title={`Chosen: ${chosen}`} inRow>
        <ListMenuPopover label="Actions" rows={rows}>
          <Icon name="v3/line/action_more" size={24} />
        </ListMenuPopover>
      </Piece>
      <Piece title="A hint" inRow>
        Learn from my chats
        <HintPopover label="What is this?">
          <p className={styles.hint}>Tessor remembers what you tell it about yourself.</p>
        </HintPopover>
      </Piece>
      <Piece title="News" inRow>
        <FeatureTipPopover show={tells} tip="Turn your words into a picture" onTap={() => setChosen("Picture")}>
          <div className={styles.tool}>Pictures</div>
        </FeatureTipPopover>
        <AppPillButton label="Tell" type="secondary" onTap={() => setTells(true)} />
      </Piece>
    </Group>
  );
}
