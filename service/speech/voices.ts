/*
 * Answers the calls about voices: it lists them, plays samples of the built-in ones, and makes,
 * renames and deletes a user's own. Own voices lie in a table whose keys join the user's uid and
 * the voice's, so a change begins with the signed-in user and looks only under that user's key. A
 * new voice is stored after its name, its text and its uploaded recording have passed their
 * checks. The speech calls ask the same table whether a user may speak with a voice.
 */
import { randomUUID } from "node:crypto";
import { toWav } from "../../src/voice/recording/toWav";
import type { Call, Calls } from "../Call";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { text } from "../fields";
import type { User } from "../State";
import type { Table } from "../Store";
import { sendFile } from "../sendFile";
import { signedInUser } from "../sessions";
import { readFlac } from "./readFlac";
import { builtInVoices, speak } from "./speak";
import { textsToRead } from "./textsToRead";

/** A voice that a user has made, as the wire has it. */
interface OwnVoice {
  readonly uid: string;
  readonly name: string;
  readonly origin_clone_language: string;
  readonly audio: readonly { readonly audio: string; readonly content: string; readonly language: string }[];
}

const sampleText = (name: string) => `Hello, I am ${name}. This is how I sound when I read an answer to you.`;
const nameOf = (uid: string) => uid.charAt(0).toUpperCase() + uid.slice(1);

/** Under "USER/VOICE". */
const ownVoices = ({ service }: Call): Table<OwnVoice> => service.state.table("voices");

/**
 * Built-in voices belong to everybody; any other uid counts only if this user has made it.
 */
export function isVoiceOf(call: Call, user: User, uid: string): boolean {
  return builtInVoices.includes(uid) || ownVoices(call).get(`${user.uid}/${uid}`) !== undefined;
}

/**
 * Finds the voice that the body names by "uid" and returns its key as well, so that the caller can
 * write to or delete the same entry.
 */
function namedVoice(call: Call): { key: string; voice: OwnVoice } {
  const key = `${signedInUser(call).uid}/${text(call.body, "uid")}`;
  const voice = ownVoices(call).get(key);
  if (!voice) throw new Refusal(refusalCode.notFound, "This voice isn't yours, or there is none");
  return { key, voice };
}

/** The recording of at least five seconds, of which a little is lost while the microphone opens. */
async function checkRecording({ service }: Call, address: string): Promise<void> {
  // The id is the path segment after "/files/", so ".../files/abc" gives "abc". An address without
  // one gives an empty id.
  const [id = ""] = /(?<=\/files\/)[^/]+/.exec(address) ?? [];
  if (!service.state.uploads.get(id)?.type) throw new Refusal(refusalCode.badRequest, "The recording hasn't arrived");
  const file = await service.state.files.open(id);
  const { sampleRate, channels, seconds } = readFlac(await file.readFile());
  await file.close();
  // Both must match exactly: the app records in stereo at 44,100 Hz, and another format means that
  // its recorder has changed.
  if (sampleRate !== 44_100 || channels !== 2) {
    throw new Refusal(refusalCode.badRequest, `The recording has ${sampleRate} Hz and ${channels} channels`);
  }
  if (seconds < 4.5) throw new Refusal(refusalCode.badRequest, `The recording has only ${seconds} s`);
}

export const voiceCalls: Calls = {
  "POST /voice/voices": (call) => {
    // This uid is the user's. The callback for the built-in voices below has a uid of its own,
    // which is the voice's.
    const { uid } = signedInUser(call);
    const { appOrigin } = call.service;
    return envelope({
      sys_voices: builtInVoices.map((uid) => ({
        audio: `${appOrigin}/api/voice/samples/${uid}.mp3`,
        content: sampleText(nameOf(uid)),
        name: nameOf(uid),
        uid,
      })),
      voices: ownVoices(call)
        .entries(`${uid}/`)
        .map(([, voice]) => voice),
    });
  },

  "GET /voice/samples/*": async (call) => {
    // Takes the last segment up to its first dot: "/voice/samples/nova.mp3" gives "nova".
    const [uid = ""] = call.path.split("/").at(-1)!.split(".");
    if (!builtInVoices.includes(uid)) return void call.response.writeHead(404).end();
    await sendFile(call, toWav(await speak(sampleText(nameOf(uid)), uid), 16_000), "audio/wav");
  },

  "POST /voice/read_texts": (call) => {
    signedInUser(call);
    return envelope({ texts: Object.entries(textsToRead).map(([language, text]) => ({ language, text })) });
  },

  "POST /voice/clone": async (call) => {
    const user = signedInUser(call);
    // The order of the field names has to match that of the variables on the left, since the cast
    // to four strings hides a mix-up from the compiler.
    const [name, audio, content, language] = ["name", "origin_audio", "origin_text", "origin_text_lang"].map((field) =>
      text(call.body, field),
    ) as [string, string, string, string];
    if (!name) throw new Refusal(refusalCode.badRequest, "A voice needs a name");
    // The text must be, character for character, one of those that read_texts offers for this
    // language.
    if (!textsToRead[language]?.includes(content)) {
      throw new Refusal(refusalCode.badRequest, `This is no text to read in "${language}"`);
    }
    // Throws if the recording won't do, so nothing is stored for a refused one.
    await checkRecording(call, audio);
    const uid = randomUUID();
    const voice = { uid, name, origin_clone_language: language, audio: [{ audio, content, language }] };
    return envelope({ voice: ownVoices(call).set(`${user.uid}/${uid}`, voice) });
  },

  "POST /voice/update": (call) => {
    const { key, voice } = namedVoice(call);
    const name = text(call.body, "name");
    if (!name) throw new Refusal(refusalCode.badRequest, "A voice needs a name");
    // The new name comes after the spread and so replaces the old one; uid, language and
    // recordings stay.
    return envelope({ voice: ownVoices(call).set(key, { ...voice, name }) });
  },

  "POST /voice/delete": (call) => {
    // namedVoice refuses a voice that isn't there, so deleting the same one twice answers "not
    // found" the second time.
    ownVoices(call).delete(namedVoice(call).key);
    return ok;
  },
};
