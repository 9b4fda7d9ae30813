import { playerBoxId } from "../watch/VideoData";
import type { ToolPage } from "./ToolPage";

/** The player on the host's watch page goes on from this second. */
export function setYoutubeVideoTime(_page: ToolPage, seconds: number): void {
  const box = document.getElementById(playerBoxId);
  const player = (box?.shadowRoot ?? box)?.querySelector("iframe");
  player?.contentWindow?.postMessage(JSON.stringify({ event: "command", func: "seekTo", args: [seconds, true] }), "*");
}
