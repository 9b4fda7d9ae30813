import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { ContextMenuPreview } from "../../../src/ui/controls/ContextMenuPreview";
import { showSelectableTextSheet } from "../../../src/ui/controls/showSelectableTextSheet";
import { Menu } from "../../../src/ui/overlay/Menu";
import { dismissOverlay, showOverlay } from "../../../src/ui/overlay/showOverlay";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { Group, Piece } from "./Piece";

const answer = "The lamp turns once every ten seconds. ".repeat(12);

function openSheet() {
  showAppSheet(<p style={{ padding: 16 }}>{answer}</p>, { title: "A sheet", showHandle: true });
}

function lift() {
  const piece = <p style={{ padding: 16, borderRadius: 12, background: "var(--colorPair_FFFFFF_222425)" }}>{answer}</p>;
  const menu = <Menu items={[{ label: "Copy", icon: "v5/line/copy", onTap: () => {} }]} />;
  showOverlay(<ContextMenuPreview preview={piece} menu={menu} onClose={() => dismissOverlay()} />, {
    place: "center",
    label: "Answer",
  });
}

export function Sheets() {
  return (
    <Group title="Sheets">
      <Piece title="From the bottom" inRow>
        <AppPillButton label="Sheet" onTap={openSheet} />
        <AppPillButton label="Select text" onTap={() => showSelectableTextSheet(answer)} />
      </Piece>
      <Piece title="Lifted out of the page" inRow>
        <AppPillButton label="Lift" onTap={lift} />
      </Piece>
    </Group>
  );
}
