/*
 * Draws one tile of the history and hands the same tile back when it is tapped or held. The run's
 * `resultCode` decides both the label read aloud and the content: 0 shows the cover, `runningCode`
 * a spinner, and other codes a warning.
 */
import { useState } from "react";
import { mediaAddress } from "../../foundation/requests/webAddresses";
import { useTexts } from "../../l10n/useTexts";
import { Spinner } from "../../ui/controls/Spinner";
import { TapOpacity } from "../../ui/controls/TapOpacity";
import { Icon } from "../../ui/theme/Icon";
import { useLongPress } from "../../ui/touch/useLongPress";
import { isVideoRun, runningCode } from "../engine/GenerationRecord";
import { VideoBadge } from "../results/VideoBadge";
import styles from "./HistoryTileView.module.css";
import type { HistoryTile } from "./historyRows";

interface HistoryTileViewProps {
  tile: HistoryTile;
  onTap: (tile: HistoryTile) => void;
  onHold: (tile: HistoryTile) => void;
}

export function HistoryTileView({ tile, onTap, onHold }: HistoryTileViewProps) {
  const text = useTexts();
  const longPress = useLongPress(() => onHold(tile));
  const { run } = tile;
  const kind = text(isVideoRun(run) ? "video" : "image");
  // A code without an entry here counts as failed, such as the 1 that `HistoryList` sets when a
  // task fails before the service lists its end.
  const state = { 0: kind, [runningCode]: text("generating") }[run.resultCode] ?? text("generationFailed");
  return (
    <TapOpacity
      {...longPress}
      className={styles.tile}
      ariaLabel={[state, run.createInfo?.prompt].filter(Boolean).join(", ")}
      onTap={() => onTap(tile)}
    >
      <Content key={tile.cover} tile={tile} />
    </TapOpacity>
  );
}

/** A plain `img`: a long list of them scrolls best. */
function Content({ tile: { run, cover } }: { tile: HistoryTile }) {
  // `Content` is keyed by the cover, so a new address begins with a new state. Without the key,
  // one broken picture would hide the next one too.
  const [isBroken, setIsBroken] = useState(false);
  if (run.resultCode === runningCode) return <Spinner size={40} stroke={2} color="currentColor" />;
  if (run.resultCode !== 0) return <Icon name="v3/line/toast_warning" size={40} />;
  // A finished video without a thumbnail has no `cover`; then neither a picture nor the error icon
  // is drawn, just the badge.
  return (
    <>
      {isBroken && <Icon name="v3/other/image_error" size={40} />}
      {cover && !isBroken && (
        <img
          className={styles.cover}
          src={mediaAddress(cover)}
          alt=""
          decoding="async"
          draggable={false}
          onError={() => setIsBroken(true)}
        />
      )}
      {isVideoRun(run) && <VideoBadge />}
    </>
  );
}
