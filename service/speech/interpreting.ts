/*
 * Plays an interpreter with two requests: one brings the sound and gets the spoken translation,
 * the other gets the growing words line by line. A `PassThrough` joins them, made by whichever
 * request comes first and taken over by the second. The sound isn't recognised; its loud seconds
 * decide how many words of a scripted or sample text count as heard. Once the sound has ended, the
 * whole sentence, its translation and the voice follow.
 */
import { PassThrough } from "node:stream";
import { finished } from "node:stream/promises";
import { toWav } from "../../src/voice/recording/toWav";
import { withRawBody } from "../answerFrom";
import { breakConnection } from "../breakConnection";
import type { Call, Calls, LocalService } from "../Call";
import { Refusal, refusalCode } from "../envelope";
import { text } from "../fields";
import { sendFile } from "../sendFile";
import { signedInUser } from "../sessions";
import { loudSeconds } from "./readWav";
import { SpeechScript } from "./SpeechScript";
import { heardWords, sameSentences } from "./sampleSentences";
import { speak } from "./speak";

const soundHeaders = {
  "content-type": "application/octet-stream",
  encoding: "LINEAR16",
  sample_rate_hertz: "16000",
} as const;
/** Bytes of the shortest piece whose loudness is told. */
const frame = 640;

/**
 * Held weakly by service, so that services in one process don't share tasks and a finished one can
 * be collected.
 */
const waiting = new WeakMap<LocalService, Map<string, PassThrough>>();

/** What goes from the request with the sound to the one that shows the words. Whichever comes first waits here. */
function progressOf(call: Call, taskUid: string): PassThrough {
  // The user's id is part of the name, so two users with the same task uid don't meet.
  const name = `${signedInUser(call).uid}/${taskUid}`;
  const tasks = waiting.get(call.service) ?? new Map<string, PassThrough>();
  waiting.set(call.service, tasks);
  const known = tasks.get(name);
  if (known) {
    // A pair is complete now. With the name removed, a third request would begin a new wait.
    tasks.delete(name);
    return known;
  }
  // Objects pass through unserialised. The empty listener matters, since an "error" event that
  // nobody hears is thrown.
  const progress = new PassThrough({ objectMode: true }).on("error", () => {});
  tasks.set(name, progress);
  call.clientGone.addEventListener("abort", () => tasks.delete(name));
  return progress;
}

function checkHeaders({ headers }: Call["request"]): { source: string; target: string; taskUid: string } {
  for (const [name, value] of Object.entries(soundHeaders)) {
    if (headers[name] !== value) throw new Refusal(refusalCode.badRequest, `The header "${name}" must be "${value}"`);
  }
  if (headers["content-length"] !== undefined) {
    throw new Refusal(refusalCode.badRequest, "The sound must come while somebody speaks, so its length is unknown");
  }
  const { language: source, target_language: target, task_uid: taskUid } = headers;
  if (!source || !target || source === target) {
    throw new Refusal(refusalCode.badRequest, `The headers "language" and "target_language" must name two languages`);
  }
  if (!/^task:[0-9a-f-]{36}$/.test(String(taskUid))) throw new Refusal(refusalCode.badRequest, "No such task_uid");
  return { source: String(source), target: String(target), taskUid: String(taskUid) };
}

/** Tells how much of the sound so far was loud, in s, whenever more of it has come. */
async function* listenTo(sound: AsyncIterable<Buffer>): AsyncGenerator<number> {
  // Holds the bytes that don't fill a frame yet. Of a piece of 1000 bytes 640 are measured and 360
  // wait; with 1000 more, 1280 are measured and 80 wait.
  let rest = Buffer.alloc(0);
  let seconds = 0;
  for await (const piece of sound) {
    const known = Buffer.concat([rest, piece]);
    const end = known.length - (known.length % frame);
    // The copy starts at offset 0 of a buffer of its own, while a `Buffer` may lie at an odd
    // offset within a larger one, which `Int16Array` can't take.
    seconds += loudSeconds(new Int16Array(new Uint8Array(known.subarray(0, end)).buffer));
    rest = known.subarray(end);
    yield seconds;
  }
  // Frames have an even length, so an odd rest means an odd total. A shorter tail isn't measured.
  if (rest.length % 2) throw new Refusal(refusalCode.badRequest, "The sound ends within a sample");
}

export const interpretingCalls: Calls = {
  "POST /audio_translate/create_stream_task": withRawBody(async (call) => {
    const { source, target, taskUid } = checkHeaders(call.request);
    const progress = progressOf(call, taskUid);
    let count = 0;
    // Even counts go out as JSON text and odd ones as an object, beginning with text.
    const tell = (type: string, content: string, isLast = false) => {
      const said = { type, content };
      // Both ways are allowed.
      progress.write({ text: count++ % 2 ? said : JSON.stringify(said), ...(isLast && { finished: true }) });
    };

    const script = call.service.control.of(SpeechScript);
    let speech: { readonly number: number; readonly scripted: ReturnType<SpeechScript["takeHeard"]> } | undefined;
    let heard = "";
    for await (const seconds of listenTo(call.request)) {
      // Below 0.4 s there isn't a single word, so a silent recording takes neither a number nor a
      // scripted text.
      if (seconds < 0.4) continue;
      speech ??= { number: script.recognised++, scripted: script.takeHeard() };
      const { number, scripted } = speech;
      // `slice` drops the fraction: 1 s gives 2.5 and thus two words.
      const known = scripted?.text.split(" ").slice(0, seconds / 0.4);
      const words = known?.join(" ") ?? heardWords(source, seconds, number);
      if (words !== heard) tell("text", words);
      heard = words;
    }
    const { number = 0, scripted } = speech ?? {};
    // Silence has to stay empty here, because `sameSentences` would make a whole sentence of an
    // empty text.
    const whole = (language: string) => heard && sameSentences(source, language, heard, number);
    const translation = scripted?.translation ?? whole(target);
    tell("origin_complete", scripted?.text ?? whole(source));
    const middle = Math.floor(translation.length / 2);
    tell("text", translation.slice(0, middle));
    const finish = () => {
      tell("translate_complete", translation.slice(middle), true);
      progress.end();
    };

    const voice = heard ? toWav(await speak(translation), 16_000) : new Uint8Array();
    if (call.clientGone.aborted) return;
    // Recordings with an even number finish their text before the voice is sent, those with an odd
    // number after it, so clients meet both orders.
    const isVoiceFirst = number % 2 === 1;
    if (!isVoiceFirst) finish();
    if (call.cutAfter === undefined) await sendFile(call, voice, "audio/wav");
    else {
      call.response.writeHead(200, { "content-type": "audio/wav" }).write(voice.subarray(0, voice.length / 2));
      breakConnection(call.response);
    }
    if (!isVoiceFirst) return;
    // A broken connection rejects here, and the reader of the words must still get its last line.
    await finished(call.response).catch(() => {});
    finish();
  }),

  "POST /audio_translate/get_task": async (call) => {
    const { response, cutAfter } = call;
    const progress = progressOf(call, text(call.body, "task_uid"));
    response.writeHead(200, { "content-type": "text/plain; charset=utf-8", "cache-control": "no-store" });
    // Sends the head at once, since the first line may be long in coming.
    response.flushHeaders();
    // Destroying the stream ends the loop below, which would otherwise wait for lines that nobody
    // reads.
    call.clientGone.addEventListener("abort", () => progress.destroy());
    let lines = 0;
    try {
      for await (const line of progress) {
        // With `cutAfter` 2, two lines go out and the third breaks the connection.
        if (lines++ === cutAfter) return breakConnection(response);
        response.write(`${JSON.stringify(line)}\n`);
      }
      response.end();
    } catch {
      breakConnection(response);
    }
  },
};
