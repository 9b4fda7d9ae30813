/*
 * Serves the app's speech calls: a token, text turned into a WAV file, and a recording turned into
 * text. Each of them asks for a signed-in user first. Recognition doesn't look at the words of a
 * recording, only at its headers and at how long it is loud; the text comes from the script or
 * from sample sentences, and goes back as lines of JSON.
 */
import { buffer } from "node:stream/consumers";
import { toWav } from "../../src/voice/recording/toWav";
import { withRawBody } from "../answerFrom";
import type { Calls } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { optionalText, text } from "../fields";
import { sendFile } from "../sendFile";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";
import { loudSeconds, readWav } from "./readWav";
import { SpeechScript } from "./SpeechScript";
import { heardSentences } from "./sampleSentences";
import { speak } from "./speak";
import { isVoiceOf } from "./voices";

/** How the app has to describe its recordings. */
const recordingHeaders = {
  "content-type": "application/octet-stream",
  encoding: "LINEAR16",
  sample_rate_hertz: "16000",
} as const;

export const speechCalls: Calls = {
  "GET /user/speech_token": (call) => {
    signedInUser(call);
    return envelope({ token: "a token of the local service", region: "local", expire_in: 600 });
  },

  "POST /audio/speech": async (call) => {
    const user = signedInUser(call);
    const [input, format, voice] = [
      text(call.body, "input"),
      text(call.body, "response_format"),
      optionalText(call.body, "voice"),
    ];
    if (!input.trim()) throw new Refusal(refusalCode.badRequest, "There is nothing to speak");
    if (format) throw new Refusal(refusalCode.badRequest, `"response_format" must be empty`);
    if (voice !== undefined && !isVoiceOf(call, user, voice)) {
      throw new Refusal(refusalCode.badRequest, `There is no voice "${voice}"`);
    }
    const samples = await speak(input, voice);
    // Speaking takes a while, and the client may have gone in the meantime.
    if (!call.clientGone.aborted) await sendFile(call, toWav(samples, 16_000), "audio/wav");
  },

  "POST /audio/streamrecognize": withRawBody(async (call) => {
    signedInUser(call);
    const { headers } = call.request;
    for (const [name, value] of Object.entries(recordingHeaders)) {
      if (headers[name] !== value) throw new Refusal(refusalCode.badRequest, `The header "${name}" must be "${value}"`);
    }
    const { language } = headers;
    if (!language || language !== headers.target_language) {
      throw new Refusal(refusalCode.badRequest, `The headers "language" and "target_language" must name one language`);
    }
    // The headers are checked before the body is read, so a recording that is described wrongly is
    // refused without being decoded.
    const seconds = loudSeconds(readWav(await buffer(call.request)));
    const script = call.service.control.of(SpeechScript);
    // Below 0.1 s of loud sound nothing is taken from the script and its count stays as it is, so
    // a silent recording doesn't shift what later ones get.
    const heard =
      seconds < 0.1 ? "" : (script.takeHeard()?.text ?? heardSentences(String(language), seconds, script.recognised++));
    const texts = [heard.slice(0, heard.length / 2), heard].filter(Boolean);
    const parts = [...texts.map((text) => ({ language, text })), { finished: true }];
    await streamAnswer(call, { parts: parts.map((part) => JSON.stringify(part)) }, { events: false });
  }),
};
