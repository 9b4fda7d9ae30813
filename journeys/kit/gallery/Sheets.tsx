/*
 * Offers two buttons that each open a sheet with the same long text, and a frame around that text
 * whose menu holds a single entry without effect.
 */
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { showSelectableTextSheet } from "../../../src/ui/controls/showSelectableTextSheet";
import { LongPressMenuFrame } from "../../../src/ui/overlay/LongPressMenuFrame";
import { showAppSheet } from "../../../src/ui/pages/showAppSheet";
import { Group, Piece } from "./Piece";

/**
 * Twelve times 39 characters, so 468 in all: enough to break into several lines on a phone.
 */
const answer = "The lamp turns once every ten seconds. ".repeat(12);

function openSheet() {
  showAppSheet(<p style={{ padding: 16 }}>{answer}</p>, { title: "A sheet", showHandle: true });
}

export function Sheets() {
  return (
    <Group title="Sheets">
      <Piece title="From the bottom" inRow>
        <AppPillButton label="Sheet" onTap={openSheet} />
        <AppPillButton label="Select text" onTap={() => showSelectableTextSheet(answer)} />
      </Piece>
      <Piece title="To hold">
        <LongPressMenuFrame items={[{ label: "Copy", icon: "v5/line/copy", onTap: () => {} }]}>
          {answer}
        </LongPressMenuFrame>
      </Piece>
    </Group>
  );
}
