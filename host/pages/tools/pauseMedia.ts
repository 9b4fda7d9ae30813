import { playerBoxId } from "../watch/VideoData";

/** Nobody sees the page any more: what plays in it waits until somebody comes back. */
export function pauseMedia(): void {
  for (const media of document.querySelectorAll<HTMLMediaElement>("audio, video")) media.pause();
  const command = JSON.stringify({ event: "command", func: "pauseVideo", args: [] });
  for (const root of [document, document.getElementById(playerBoxId)?.shadowRoot]) {
    for (const player of root?.querySelectorAll("iframe") ?? []) player.contentWindow?.postMessage(command, "*");
  }
}
