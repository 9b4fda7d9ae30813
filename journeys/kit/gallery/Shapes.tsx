/*
 * Draws the gallery's group of shapes in three pieces: speech bubbles with five kinds of border,
 * borders around boxes and labels, and effects laid over dark or coloured tiles. It keeps no state
 * and takes no props, so what it shows follows from the constants below. They are shared between
 * the pieces, so a change to one of them can show in several samples at once.
 */
import { ScanBeam } from "../../../src/ui/controls/ScanBeam";
import { SweepHighlight } from "../../../src/ui/controls/SweepHighlight";
import { GradientOutlineBorder } from "../../../src/ui/controls/shapes/GradientOutlineBorder";
import { holeClipPath } from "../../../src/ui/controls/shapes/holeClipPath";
import { LabeledOutlineBorder } from "../../../src/ui/controls/shapes/LabeledOutlineBorder";
import { ProgressBorder } from "../../../src/ui/controls/shapes/ProgressBorder";
import { ScanCornersPainter } from "../../../src/ui/controls/shapes/ScanCornersPainter";
import { SpeechBubble } from "../../../src/ui/controls/shapes/SpeechBubble";
import { Group, Piece } from "./Piece";

/**
 * `ProgressBorder` gets these as an array, while the gradient border puts them into a template
 * string. There the array joins itself with commas, which gives `linear-gradient(90deg,
 * #6841ea,#3bbfff,#ffab00)`.
 */
const colors = ["#6841ea", "#3bbfff", "#ffab00"];
/**
 * `as const` keeps `position` as the literal "relative"; as a plain string it would not fit the
 * type of a `style` prop.
 */
const tile = { position: "relative", width: 104, height: 104, background: "#20262e" } as const;
/**
 * Serves both as the size of the dark layer and as the outer size for `holeClipPath`, so the two
 * can't drift apart. The hole spans 20 to 84 across and 30 to 74 down, inside of the 104 by 104.
 */
const veil = { width: 104, height: 104 };

export function Shapes() {
  return (
    <Group title="Shapes">
      <Piece title="Speech bubbles">
        <SpeechBubble border="BottomArrowBubbleBorder">Ask your own bot</SpeechBubble>
        <SpeechBubble border="FixedArrowBubbleBorder">Notes are here</SpeechBubble>
        <SpeechBubble border="TopLeftArrowBubbleBorder">New tools</SpeechBubble>
        <SpeechBubble border="TopRightArrowBubbleBorder">Start a new chat</SpeechBubble>
        <SpeechBubble border="CenteredTooltipBorder">A tooltip</SpeechBubble>
      </Piece>
      <Piece title="Borders" inRow>
        {[0, 0.25, 0.5, 1].map((progress) => (
          <ProgressBorder key={progress} progress={progress} width={6} radius={16} colors={colors}>
            <div style={{ width: 60, height: 60 }} />
          </ProgressBorder>
        ))}
        <GradientOutlineBorder gradient={`linear-gradient(90deg, ${colors})`} radius={18}>
          <div style={{ padding: "8px 16px" }}>Make it more</div>
        </GradientOutlineBorder>
        <LabeledOutlineBorder label="7" size={20} radius={4} />
        <LabeledOutlineBorder label="12" size={24} radius={6} gap={1} />
      </Piece>
      <Piece title="Over pictures" inRow>
        <div style={{ ...tile, padding: 8 }}>
          <div style={{ position: "relative", height: "100%" }}>
            <ScanCornersPainter />
          </div>
          <ScanBeam duration={2000} />
        </div>
        <div style={{ ...tile, borderRadius: 12 }}>
          <SweepHighlight duration={1500} />
        </div>
        <div style={{ ...tile, background: "linear-gradient(#ffab00, #6841ea)" }}>
          <div
            style={{
              ...veil,
              background: "#000a",
              clipPath: holeClipPath(veil, { x: 20, y: 30, width: 64, height: 44 }),
            }}
          />
        </div>
      </Piece>
    </Group>
  );
}
