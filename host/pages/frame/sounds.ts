import { playerBoxId } from "../watch/VideoData";
import { around, isMain } from "./tell";

/*
 * When something of the app begins to sound or to listen, or nobody can stop a page any more, it falls silent, with all
 * that it embeds.
 */
const word = "tessor:silence";
/** What the video site's player listens to. It stands under its real address. */
const playerCommand = JSON.stringify({ event: "command", func: "pauseVideo", args: [] });
/** What plays because of a script. It may stand in no document. */
const playing = new Set<HTMLMediaElement>();

const { play } = HTMLMediaElement.prototype;
HTMLMediaElement.prototype.play = function () {
  playing.add(this);
  this.addEventListener("pause", () => playing.delete(this), { once: true });
  return play.call(this);
};

/** What the page mixes by itself, in no element. Nothing but this list may keep one that the page has forgotten. */
const mixers = new Set<WeakRef<AudioContext>>();
/** They sound again with the next tap in the page, since few pages know that they can fall silent. */
let silenced: AudioContext[] = [];

window.AudioContext = class AudioContext extends window.AudioContext {
  constructor(options?: AudioContextOptions) {
    super(options);
    mixers.add(new WeakRef(this));
  }
};
addEventListener(
  "click",
  () => {
    for (const mixer of silenced) void mixer.resume();
    silenced = [];
  },
  true,
);

function silenceMixers(): void {
  for (const known of mixers) {
    const mixer = known.deref();
    if (!mixer || mixer.state === "closed") mixers.delete(known);
    else if (mixer.state === "running") {
      silenced.push(mixer);
      void mixer.suspend();
    }
  }
}

export function silence(): void {
  for (const each of [...playing, ...document.querySelectorAll<HTMLMediaElement>("audio, video")]) each.pause();
  silenceMixers();
  window.speechSynthesis?.cancel();
  for (let at = 0; at < window.length; at++) window[at]!.postMessage(word, "*");
  const player = document.getElementById(playerBoxId)?.shadowRoot?.querySelector("iframe");
  player?.contentWindow?.postMessage(playerCommand, "*");
}

if (!isMain) {
  addEventListener("message", (event) => {
    if (event.source !== around || event.data !== word) return;
    event.stopImmediatePropagation();
    silence();
  });
}
