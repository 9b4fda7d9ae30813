/*
 * Holds one spoken conversation over a websocket, telling turns by loudness alone. Each message is
 * checked for its number and type, and a scene has to be entered before sound is taken. Microphone
 * samples go through the gate: when a turn starts, the running speech is cut off; when it stops, a
 * transcript and an answer follow, spoken sentence by sentence. The current speech and the time at
 * which its playback ends are shared by both directions, so sound that arrives during playback can
 * be held for an echo.
 */
import { randomUUID } from "node:crypto";
import { plainAnswer, streamed } from "../Answer";
import { Refusal, refusalCode } from "../envelope";
import { type Fields, object, text } from "../fields";
import type { SocketCall } from "../Sockets";
import { SpeechScript } from "../speech/SpeechScript";
import { heardSentences } from "../speech/sampleSentences";
import { speak } from "../speech/speak";
import { LevelGate } from "./LevelGate";
import { scenes } from "./scenes";
import { TalkScript } from "./TalkScript";

const heardRate = 16_000;
const spokenRate = 24_000;
/** How much of the voice goes into one message, in samples: 0.2 s. */
const pieceLength = spokenRate / 5;
/** How many messages go out in a second: the voice comes much faster than one can listen. */
const pace = 60;
/** How long a microphone's echo cancellation lets the assistant's own voice through, in seconds of that voice. */
const echoTime = 2.3;

/** How a client has to ask for turns. */
const wantedSession = {
  input_audio_transcription: { model: "whisper-1" },
  turn_detection: { type: "server_vad", threshold: 0.6, prefix_padding_ms: 300, silence_duration_ms: 500 },
};

/** What the assistant is saying. */
interface Speech {
  readonly itemId: string;
  readonly stop: AbortController;
  /** Its latest sounds, since a network brings some after the user has cut in. */
  latest: readonly Fields[];
}

function wrong(reason: string): Refusal {
  return new Refusal(refusalCode.badRequest, reason);
}

/** One websocket's talk: it hears the user's turns and answers aloud. */
export class LiveTalk {
  readonly #call: SocketCall;
  readonly #isDefault: boolean;
  readonly #script: TalkScript;
  #gate = new LevelGate();
  /**
   * Number of the last accepted event; undefined until the first one.
   */
  #lastEvent: number | undefined;
  /**
   * Undefined until a scene is entered. hear lets no sound through before that, which is why later
   * steps can rely on it.
   */
  #sceneId: string | undefined;
  #speech: Speech | undefined;
  /** When the client will have played all that it got, in ms. */
  #playedAt = 0;
  /**
   * Whether the opening words have begun to sound, or the scene has none.
   */
  #hasSpoken = false;
  /**
   * Seconds of microphone sound that came in during playback since the microphone was opened.
   */
  #echoSeconds = 0;
  #lastSoundAt = 0;
  /**
   * Counts the scripted answers given. It goes on across scenes.
   */
  #turns = 0;

  /** The default scene has a websocket of its own. */
  constructor(call: SocketCall, isDefault: boolean) {
    this.#call = call;
    this.#isDefault = isDefault;
    this.#script = call.service.control.of(TalkScript);
  }

  begin(): void {
    this.#say({ type: "session.created" });
  }

  hear(message: Fields): void {
    const number = Number(/^eve_(\d+)$/.exec(text(message, "event_id"))?.[1]);
    // The first number may be anything from 100,001 up, and each later one is exactly one higher.
    // An id of another form becomes NaN, which fails both comparisons.
    const isNext = this.#lastEvent === undefined ? number >= 100_001 : number === this.#lastEvent + 1;
    if (!isNext) throw wrong(`Event ${message.event_id} after ${this.#lastEvent}`);
    this.#lastEvent = number;
    const type = text(message, "type");
    if (type === "custom.session.init") this.#enterScene(message);
    else if (!this.#sceneId) throw wrong(`"${type}" before the session`);
    else if (type === "session.update") this.#update(object(message, "session"));
    else if (type === "input_audio_buffer.append") this.#listen(soundIn(text(message, "audio")));
    else throw wrong(`Nobody knows "${type}"`);
  }

  end(): void {
    this.#speech?.stop.abort();
  }

  #enterScene(message: Fields): void {
    const sceneId = text(message, "scene_id");
    const scene = scenes[sceneId];
    // "Tessor" is accepted only on the default scene's websocket, and the other scenes only on the
    // others.
    if (!scene || (sceneId === "Tessor") !== this.#isDefault) throw wrong(`No scene "${sceneId}" here`);
    if (!text(message, "locale")) throw wrong("The scene needs a language");
    if (message.conversion_id !== null || message.last_message_id !== null) throw wrong("Both ids must be null");
    // A scene can be entered while another still speaks. Its speech ends here, and the new gate
    // forgets the old noise level and any open turn.
    this.#speech?.stop.abort();
    this.#sceneId = sceneId;
    this.#gate = new LevelGate();
    this.#hasSpoken = scene.opening === undefined;
    this.#say({ type: "custom.session.init_finish" });
    if (scene.opening) void this.#answer(scene.opening);
  }

  #update(session: Fields): void {
    // Compares the serialised text, so the order of the keys counts as well as their values.
    if (JSON.stringify(session) !== JSON.stringify(wantedSession)) throw wrong("Other turns are wanted");
    if (!this.#script.ignoresUpdates) this.#say({ type: "session.updated" });
  }

  #listen(sound: Int16Array): void {
    // Until the opening words sound, the microphone may send nothing but zeros.
    if (!this.#hasSpoken && sound.some((sample) => sample !== 0)) throw wrong("A sound before the opening words");
    const now = performance.now();
    if (now - this.#lastSoundAt > 300) this.#echoSeconds = 0; // the microphone was opened anew
    this.#lastSoundAt = now;
    const isSounding = now < this.#playedAt;
    if (isSounding) this.#echoSeconds += sound.length / heardRate;
    const isEcho = isSounding && this.#echoSeconds < echoTime;
    // An echo is replaced by silence of the same length rather than dropped, because the gate
    // measures time by the samples it gets.
    const event = this.#gate.hear(isEcho ? new Int16Array(sound.length) : sound);
    if (event === "started") this.#giveWay();
    else if (event === "stopped") void this.#takeTurn();
  }

  /**
   * The user has cut in. Clearing the playback time lets the next sounds count as the user's at
   * once, not as an echo. The latest sounds go out once more after the abort, as a slow network
   * would deliver them.
   */
  #giveWay(): void {
    this.#say({ type: "input_audio_buffer.speech_started" });
    this.#playedAt = 0;
    const { stop, latest = [] } = this.#speech ?? {};
    stop?.abort();
    this.#speech = undefined;
    for (const late of latest) this.#say(late);
  }

  async #takeTurn(): Promise<void> {
    // Read and reset before anything is awaited, so that the next turn starts from zero.
    const { loudSeconds } = this.#gate;
    this.#gate.loudSeconds = 0;
    const itemId = newId("item");
    this.#say({ type: "input_audio_buffer.speech_stopped" });
    this.#say({ type: "input_audio_buffer.committed", item_id: itemId });
    this.#say(itemCreated(itemId, "user", { type: "input_audio", transcript: null }));
    // The gate opens after 0.05 s of loud sound, so a turn with less than 0.4 s in all is
    // possible. It gets an empty transcript and no answer.
    const isCough = loudSeconds < 0.4;
    const speechScript = this.#call.service.control.of(SpeechScript);
    const heard = isCough
      ? ""
      : (speechScript.takeHeard()?.text ?? heardSentences("en", loudSeconds, speechScript.recognised++));
    const transcription = {
      type: "conversation.item.input_audio_transcription.completed",
      item_id: itemId,
      content_index: 0,
      transcript: heard,
    };
    if (isCough) return this.#say(transcription);
    const { answers } = scenes[this.#sceneId!]!;
    // Goes round the scene's answers: with three of them, the fourth turn gets the first again.
    // The count moves only when this function is called.
    const scripted = () => plainAnswer(answers[this.#turns++ % answers.length]!(heard));
    const { parts } = this.#call.service.control.chooseAnswer(scripted);
    const words = parts.map((part) => (typeof part === "object" && "text" in part ? part.text : "")).join("");
    await this.#answer(words, transcription);
  }

  /** Says this. What the user has said before becomes known only after the first sounds, also when they are cut off. */
  async #answer(words: string, transcription?: Fields): Promise<void> {
    this.#speech?.stop.abort();
    const speech: Speech = { itemId: newId("item"), stop: new AbortController(), latest: [] };
    this.#speech = speech;
    const { signal } = speech.stop;
    const shared = { response_id: newId("resp"), item_id: speech.itemId, output_index: 0, content_index: 0 };
    const delta = (kind: string, delta: string) => ({ type: `response.${kind}.delta`, ...shared, delta });
    this.#say({ type: "response.created" });
    this.#say(itemCreated(speech.itemId, "assistant"));
    const { voice } = scenes[this.#sceneId!]!;
    // Sends the transcript at most once: clearing the variable makes the call after the loop do
    // nothing if the first sounds have gone out.
    const tellHeard = () => {
      if (transcription) this.#say(transcription);
      transcription = undefined;
    };
    // Splits after the closing signs, so "Hello. How are you?" is spoken as "Hello." and " How are
    // you?". The first sentence can sound before the others are made.
    for (const sentence of words.match(/[^.!?]+[.!?]*/g) ?? []) {
      const samples = await speak(sentence, voice, spokenRate);
      // The user may have cut in while the sentence was being made. Leaving the loop, not the
      // method, still sends the closing events below.
      if (signal.aborted) break;
      // Samples of 0.5 s, 12,000 of them, give three pieces: two of 4,800 and a last one of 2,400.
      const sounds = Array.from({ length: Math.ceil(samples.length / pieceLength) }, (_, index) =>
        delta("audio", base64Of(samples.subarray(index * pieceLength, (index + 1) * pieceLength))),
      );
      speech.latest = sounds.slice(-3);
      this.#hasSpoken = true;
      // New sound queues behind what is still to be played: with 500 ms left, a sentence of 2 s
      // ends 2,500 ms from now. If playback has run dry, it counts from now.
      this.#playedAt = Math.max(this.#playedAt, performance.now()) + (samples.length / spokenRate) * 1000;
      const texts = streamed(sentence).map((item) => delta("audio_transcript", item.text));
      await this.#play(sounds.slice(0, 2), signal);
      tellHeard();
      await this.#play([...texts, ...sounds.slice(2)], signal);
    }
    // Needed when no sentence got as far as its first sounds, for instance after an early abort.
    tellHeard();
    // Of an answer that was cut off there is no whole transcript.
    if (!signal.aborted) this.#say({ type: "response.audio_transcript.done", ...shared, transcript: words });
    this.#say({ type: "response.done" });
  }

  async #play(events: readonly Fields[], signal: AbortSignal): Promise<void> {
    if (!this.#script.isSilent) await this.#call.play({ parts: events.map(withId), pace }, signal);
  }

  /**
   * Sends one event without delay. It takes no abort signal, so closing events go out even after a
   * speech was cut off.
   */
  #say(event: Fields): void {
    if (!this.#script.isSilent) void this.#call.play({ parts: [withId(event)], pace: Number.POSITIVE_INFINITY });
  }
}

const newId = (kind: string) => `${kind}_${randomUUID().slice(0, 13)}`;
/**
 * Ids are given only on sending, so late sounds that are sent again get new ones.
 */
const withId = (event: Fields) => ({ event_id: newId("event"), ...event });

function itemCreated(id: string, role: string, ...content: readonly Fields[]): Fields {
  const item = { id, type: "message", status: "in_progress", role, content };
  return { type: "conversation.item.created", previous_item_id: null, item };
}

function soundIn(audio: string): Int16Array {
  // The copy has a buffer of its own that starts at 0. Node may place a small Buffer inside a
  // larger shared pool, and its buffer would then bring foreign bytes along.
  const bytes = Uint8Array.from(Buffer.from(audio, "base64"));
  if (bytes.length === 0 || bytes.length % 2) throw wrong("This is no PCM16");
  return new Int16Array(bytes.buffer);
}

function base64Of(samples: Int16Array): string {
  // A piece is a view into the whole sentence's samples; without offset and length, each message
  // would carry the entire sentence.
  return Buffer.from(samples.buffer, samples.byteOffset, samples.byteLength).toString("base64");
}
