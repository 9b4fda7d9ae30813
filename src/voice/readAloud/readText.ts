import { logError, logInfo } from "../../foundation/log/logger";
import { isCancelled } from "../../foundation/requests/RequestError";
import { readSetting } from "../../foundation/storage/readSetting";
import { requestFailedText, text as textOf } from "../../l10n/texts";
import { onAbort } from "../../platform/onAbort";
import { showToast } from "../../ui/overlay/showToast";
import { AudioClient } from "../AudioClient";
import { AudioPlayer } from "../AudioPlayer";
import { splitForReading } from "./splitForReading";

interface ReadableText {
  readonly itemId: string;
  readonly text: string;
  readonly voice: string;
  /** Whether the speech may be kept. Nothing of a temporary chat stays on the device. */
  readonly isKept: boolean;
  readonly element: HTMLAudioElement;
  readonly signal: AbortSignal;
  readonly onSound: () => void;
}

/** How many parts are requested ahead. Other calls need connections, too, and the user may stop early. */
const ahead = 2;

/** Reads a text aloud, part by part. Resolves at its end, when the signal fires, and when the phone stops the sound. */
export async function readText({ itemId, text, voice, isKept, element, signal, onSound }: ReadableText): Promise<void> {
  const client = new AudioClient();
  const player = new AudioPlayer(element);
  onAbort(signal, () => player.stop());
  const speak = (part: string) =>
    isKept
      ? client.transformText2AudioWithCache(`${itemId} ${voice} ${part}`, part, voice, signal)
      : client.transformText2Audio(part, voice, signal);
  const parts = readSetting("spiltMessageWhenRead") ? splitForReading(text) : [text];
  const sounds: Promise<Blob | undefined>[] = [];
  let isHeard = false;
  let isTold = false;
  let failures = 0;
  const fail = (step: string, error: unknown) => {
    if (isCancelled(error)) return undefined;
    logError("QAConversationMessageAudioMixin", `${step}: ${error}`, error);
    failures++;
    if (!isTold) showToast(isHeard ? textOf("readingFailed") : requestFailedText(), { type: "error" });
    isTold = true;
    return undefined;
  };

  for (const index of parts.keys()) {
    while (sounds.length < parts.length && sounds.length <= index + ahead) {
      sounds.push(speak(parts[sounds.length]!).catch((error) => fail("transformText2Audio", error)));
    }
    const sound = await sounds[index];
    // After several failures in a row the rest isn't waited for.
    if (signal.aborted || failures > ahead) return;
    if (!sound) continue;
    isHeard = true;
    onSound();
    try {
      if (!(await player.play(sound))) return;
      failures = 0;
    } catch (error) {
      // The browser allows no sound before the first tap.
      if (error instanceof DOMException && error.name === "NotAllowedError") return;
      fail("_playAudio fail", error);
    }
  }
  logInfo("QAConversationMessageAudioMixin", `playMessageAudio: completed: ${itemId}`);
}
