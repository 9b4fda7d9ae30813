/*
 * Shows the signs of waiting, progress, recording and emptiness next to each other, mostly with
 * fixed values. Only the typed text changes: its button lengthens the string in state, and
 * TypewriterText passes the part to show to its child function.
 */
import { useState } from "react";
import { AppPillButton } from "../../../src/ui/controls/AppPillButton";
import { Divider } from "../../../src/ui/controls/Divider";
import { EmptyStateView } from "../../../src/ui/controls/EmptyStateView";
import { LoadingDots } from "../../../src/ui/controls/LoadingDots";
import { ProgressPercentLabel } from "../../../src/ui/controls/ProgressPercentLabel";
import { RecordingWaveform } from "../../../src/ui/controls/RecordingWaveform";
import { ShimmerBox } from "../../../src/ui/controls/ShimmerBox";
import { Spinner } from "../../../src/ui/controls/Spinner";
import { TypewriterText } from "../../../src/ui/controls/TypewriterText";
import { Group, Piece } from "./Piece";

/**
 * The space at the end separates the sentences when copies are joined.
 */
const answer = "The lamp turns once every ten seconds. ";

export function Indicators() {
  // Grows only at its end, so the earlier text is always a prefix of the new one and typing can go
  // on from where it was.
  const [text, setText] = useState(answer);
  // The two waveforms cover a loud and a silent level, with times of 65 seconds (one minute and
  // five) and 600 seconds (ten minutes, so two digits of minutes).
  return (
    <Group title="Indicators">
      <Piece title="Work under way" inRow>
        <LoadingDots />
        <LoadingDots mode="reset" />
        <Spinner />
        <ProgressPercentLabel label="Uploading" progress={0.42} />
      </Piece>
      <Piece title="Still loading">
        <ShimmerBox height={120} radius={12} />
        <ShimmerBox height={16} />
        <ShimmerBox height={16} width="60%" />
      </Piece>
      <Piece title="Recording">
        <RecordingWaveform level={0.8} seconds={65} />
        <RecordingWaveform level={0} seconds={600} />
      </Piece>
      <Piece title="Text that comes in">
        <TypewriterText text={text} typing>
          {(shown) => <output>{shown}</output>}
        </TypewriterText>
        <AppPillButton size="small" type="secondary" label="More" onTap={() => setText(text + answer)} />
      </Piece>
      <Divider />
      <EmptyStateView text="No chats yet" />
    </Group>
  );
}
