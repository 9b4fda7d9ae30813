import { refusalIn } from "../chat/replies/refusalIn";
import { clientLocale } from "../foundation/device/clientLocale";
import { logWarning } from "../foundation/log/logger";
import { flag, optional, type RecordOf, record, text } from "../foundation/record";
import type { ChatStream } from "../foundation/requests/StreamingApiClient";
import { services } from "../foundation/services";
import { settings } from "../foundation/storage/settings";
import { forgetVoiceIfGone } from "./voices/chatVoice";

/** One line of the service's answer to a recording. The last one only says that it's finished. */
export const SpeechRecognitionResult = record("SpeechRecognitionResult", {
  language: optional(text),
  text: optional(text),
  finished: optional(flag),
});
export type SpeechRecognitionResult = RecordOf<typeof SpeechRecognitionResult>;

/** How long the service may be silent, in ms. */
const longestSilence = 60_000;

/** Has the service turn speech into text and text into speech. */
export class AudioClient {
  /** Yields the text of a WAV file (PCM16 mono at 16 kHz) as it grows. */
  transformAudio2Text(
    recording: Blob,
    language = clientLocale(),
    silence = longestSilence,
  ): ChatStream<SpeechRecognitionResult> {
    const headers = {
      "content-type": "application/octet-stream",
      language,
      target_language: language,
      encoding: "LINEAR16",
      sample_rate_hertz: "16000",
    };
    const { streamingApiClient } = services;
    return streamingApiClient.streamRequest("/audio/streamrecognize", recording, SpeechRecognitionResult.read, {
      headers,
      longestSilence: silence,
    });
  }

  /**
   * Returns the whole text as speech. Fails with the reason, and when the signal fires. For a voice that is refused the
   * standard one speaks, and from then on if another device has deleted the voice.
   */
  async transformText2Audio(text: string, voice: string | undefined, signal: AbortSignal): Promise<Blob> {
    return (await readOut(text, voice, signal)).speech;
  }

  /** Like `transformText2Audio`, but keeps the speech on the device under the key. */
  async transformText2AudioWithCache(
    key: string,
    text: string,
    voice: string | undefined,
    signal: AbortSignal,
  ): Promise<Blob> {
    const { speechCache } = services;
    const known = await speechCache.getFile(key);
    if (known) return known;
    const { speech, isStandIn } = await readOut(text, voice, signal);
    if (isStandIn) return speech; // the wanted voice may be there again the next time
    await speechCache.putFile(key, speech).catch((error) => logWarning("AudioClient", "The speech isn't kept", error));
    return speech;
  }
}

/** `isStandIn` tells that the standard voice speaks in the place of this one. */
async function readOut(
  text: string,
  voice: string | undefined,
  signal: AbortSignal,
): Promise<{ speech: Blob; isStandIn: boolean }> {
  const { standard } = settings.chatVoiceSetting;
  try {
    return { speech: await speak(text, voice, signal), isStandIn: false };
  } catch (error) {
    if (!voice || voice === standard || !refusalIn(error)) throw error;
    const speech = await speak(text, standard, signal);
    void forgetVoiceIfGone(voice);
    return { speech, isStandIn: true };
  }
}

function speak(text: string, voice: string | undefined, signal: AbortSignal): Promise<Blob> {
  // As a file, since the log shows the fields of an object.
  const body = new Blob([JSON.stringify({ input: text, response_format: "", voice })]);
  return services.streamingApiClient.requestFile("/audio/speech", body, signal, { longestSilence });
}
