/*
 * Describes the service's voice requests and the shape of their replies, and turns the voices in
 * them into the selection that the rest of the app uses. Every field of a reply is optional, so
 * callers have to handle gaps; the two converters at the end fill in an empty uid or name.
 */
import { listById } from "../../data/records/listById";
import { lenientList, list, openEnum, optional, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import type { VoiceSelection } from "../routes";

/** The languages in which a voice can be made, by the service's names. Some begin with a small letter. */
export const VoiceCloneLanguage = {
  english: "English",
  spanish: "spanish",
  french: "french",
  german: "german",
  chinese: "Chinese",
  japanese: "Japanese",
  korean: "Korean",
  arabic: "arabic",
} as const;

/**
 * Here `audio` is a single text, whereas a voice of the user has a list of samples, one of which
 * has to be picked.
 */
const SystemVoice = record("SystemVoice", {
  audio: optional(text),
  content: optional(text),
  name: optional(text),
  uid: optional(text),
});

const VoiceSample = record("VoiceSample", {
  audio: optional(text),
  content: optional(text),
  language: optional(openEnum(VoiceCloneLanguage)),
});

const Voice = record("Voice", {
  audio: optional(lenientList(VoiceSample)),
  name: optional(text),
  originCloneLanguage: optional(text),
  uid: optional(text),
});
type Voice = RecordOf<typeof Voice>;

const VoiceList = record("VoiceList", {
  sysVoices: optional(listById("uid", SystemVoice)),
  voices: optional(listById("uid", Voice)),
});

/**
 * One language with its texts, of which the clone view model picks one at random.
 */
const ReadText = record("ReadText", {
  language: optional(openEnum(VoiceCloneLanguage)),
  text: optional(list(text)),
});
export type ReadText = RecordOf<typeof ReadText>;

const ReadTexts = record("ReadTexts", { texts: optional(lenientList(ReadText)) });
const OwnVoice = record("OwnVoice", { voice: optional(Voice) });

export const fetchVoices = serviceCall("POST", "/voice/voices", { fields: {}, reply: VoiceList });
export const deleteVoice = serviceCall("POST", "/voice/delete", { fields: { uid: text } });
export const updateVoiceName = serviceCall("POST", "/voice/update", { fields: { name: text, uid: text } });
export const fetchReadTexts = serviceCall("POST", "/voice/read_texts", { fields: {}, reply: ReadTexts });
/**
 * `originAudio` is the address of a recording that has been uploaded before. `originText` must be
 * the text that was read in it, and `originTextLang` that text's language.
 */
export const cloneVoice = serviceCall("POST", "/voice/clone", {
  fields: { name: text, originAudio: text, originText: text, originTextLang: text },
  reply: OwnVoice,
  timeout: 60_000,
});

/** A voice that the user has made. Its sample is the one in the language in which it was recorded. */
export function ownVoice({ uid = "", name = "", audio = [], originCloneLanguage }: Voice): VoiceSelection {
  // With samples in "English" and "spanish" and an origin of "spanish", the second is taken. If
  // none matches, the voice simply has no sample. That's why the clone view model adds the
  // language itself before it calls this.
  const sample = audio.find(({ language }) => language === originCloneLanguage);
  return { uid, name, audio: sample?.audio, isBuiltIn: false };
}

/**
 * `isBuiltIn` keeps the menu for renaming and deleting off the voice's row.
 */
export function builtInVoice({ uid = "", name = "", audio }: RecordOf<typeof SystemVoice>): VoiceSelection {
  return { uid, name, audio, isBuiltIn: true };
}
