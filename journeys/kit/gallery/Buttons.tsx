/*
 * Shows the buttons, tappable things, choices, tabs and carousel on one page and keeps their state
 * in local hooks. The page title doubles as a read-out: the pill buttons, the Copy icon and the
 * tappable text share one callback that raises the number in it. The disabled button gets that
 * callback too, so a title that moves on its tap would show that it still reacts. The switches,
 * slider and tabs are controlled: their callbacks write state, and the next render hands it back.
 */
import { useState } from "react";
import { AppPillButton, type ButtonSize, type ButtonType } from "../../../src/ui/controls/AppPillButton";
import { Carousel } from "../../../src/ui/controls/Carousel";
import { CheckMark } from "../../../src/ui/controls/CheckMark";
import { SizedAssetIcon } from "../../../src/ui/controls/SizedAssetIcon";
import { Slider } from "../../../src/ui/controls/Slider";
import { Switch } from "../../../src/ui/controls/Switch";
import { TabBar } from "../../../src/ui/controls/TabBar";
import { TapOpacity } from "../../../src/ui/controls/TapOpacity";
import { Icon } from "../../../src/ui/theme/Icon";
import { Group, Piece } from "./Piece";

/**
 * The element type rejects a misspelt size, but a size added to ButtonSize later is not reported
 * as absent here. Each entry is also the React key, so none may occur twice.
 */
const sizes: ButtonSize[] = ["small", "medium", "large"];
const types: ButtonType[] = ["black", "secondary", "error", "white"];

export function Buttons() {
  const [taps, setTaps] = useState(0);
  // One boolean drives two switches, the second showing its negation, so turning either one flips
  // both.
  const [on, setOn] = useState(true);
  const [value, setValue] = useState(0.4);
  const [tab, setTab] = useState(0);
  // Counts from the latest state and not from the rendered number, so two taps before a render add
  // two.
  const tap = () => setTaps((count) => count + 1);
  return (
    <Group title={`${taps} taps`}>
      <Piece title="Buttons" inRow>
        {sizes.map((size) => (
          <AppPillButton key={size} size={size} label={size} onTap={tap} />
        ))}
        {types.map((type) => (
          <AppPillButton key={type} type={type} label={type} onTap={tap} />
        ))}
        <AppPillButton label="disabled" disabled onTap={tap} />
        <AppPillButton label="With an icon" icon={<Icon name="v3/line/check" size={16} />} onTap={tap} />
        <AppPillButton
          size="large"
          width="100%"
          label="A label that is much too long for the width of any phone"
          onTap={tap}
        />
      </Piece>
      <Piece title="Tappable things" inRow>
        <SizedAssetIcon name="v5/line/copy" ariaLabel="Copy" onTap={tap} />
        <SizedAssetIcon name="v5/line/share" ariaLabel="Share" />
        <TapOpacity onTap={tap}>A text to tap</TapOpacity>
      </Piece>
      <Piece title="Choices" inRow>
        <CheckMark checked />
        <CheckMark checked={false} />
        <Switch on={on} onChange={setOn} ariaLabel="Haptic feedback" />
        <Switch on={!on} onChange={() => setOn(!on)} ariaLabel="The opposite" />
        <Switch on disabled ariaLabel="Fixed" />
        <Slider value={value} onChange={setValue} ariaLabel="Strength" />
      </Piece>
      <Piece title="Tabs">
        <TabBar labels={["All chats", "Favorites", "Archive"]} selected={tab} onSelect={setTab} />
      </Piece>
      <Piece title="Carousel">
        <Carousel ariaLabel="News">
          {["#6841ea", "#3bbfff", "#ffab00"].map((color) => (
            <div key={color} style={{ height: 120, background: color }} />
          ))}
        </Carousel>
      </Piece>
    </Group>
  );
}
