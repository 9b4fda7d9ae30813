import { around, isMain } from "./tell";

/*
 * When something of the app begins to sound or to listen, its web pages fall silent, with all that they embed.
 */
const word = "tessor:silence";
/** What plays because of a script. It may stand in no document. */
const playing = new Set<HTMLMediaElement>();

const { play } = HTMLMediaElement.prototype;
HTMLMediaElement.prototype.play = function () {
  playing.add(this);
  this.addEventListener("pause", () => playing.delete(this), { once: true });
  return play.call(this);
};

export function silence(): void {
  for (const each of [...playing, ...document.querySelectorAll<HTMLMediaElement>("audio, video")]) each.pause();
  for (let at = 0; at < window.length; at++) window[at]!.postMessage(word, "*");
}

if (!isMain) {
  addEventListener("message", (event) => {
    if (event.source !== around || event.data !== word) return;
    event.stopImmediatePropagation();
    silence();
  });
}
