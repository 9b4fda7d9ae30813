import { readSetting, writeSetting } from "../../foundation/storage/readSetting";
import type { VoiceSelection } from "../routes";
import { fetchVoices } from "./voiceRequests";

/** The voice that reads answers aloud, unless a bot has its own. */
export function chatVoice(): VoiceSelection {
  return { uid: readSetting("chatVoiceSetting"), name: readSetting("chatVoiceName") };
}

export async function chooseChatVoice({ uid, name }: VoiceSelection): Promise<void> {
  await writeSetting("chatVoiceSetting", uid);
  await writeSetting("chatVoiceName", name);
}

/** Notes a voice's new name in the settings, which also keep the name of a chosen voice. */
export async function renameChosenVoice(uid: string, name: string): Promise<void> {
  if (readSetting("chatVoiceSetting") === uid) await writeSetting("chatVoiceName", name);
  if (readSetting("tessorVoice") === uid) await writeSetting("tessorVoiceName", name);
}

/** Replaces a deleted voice by the standard one, wherever the account had chosen it. */
export async function forgetVoice(uid: string): Promise<void> {
  if (readSetting("chatVoiceSetting") === uid) {
    await writeSetting("chatVoiceSetting", undefined);
    await writeSetting("chatVoiceName", undefined);
  }
  if (readSetting("tessorVoice") === uid) {
    await writeSetting("tessorVoice", undefined);
    await writeSetting("tessorVoiceName", undefined);
  }
}

/** Whether somebody has deleted the voice. A list without any voice tells nothing. */
export function isGone(uid: string, voices: readonly { readonly uid?: string | undefined }[]): boolean {
  return voices.length > 0 && !voices.some((voice) => voice.uid === uid);
}

/** As `forgetVoice`, if the service doesn't list the voice any more. */
export async function forgetVoiceIfGone(uid: string): Promise<void> {
  const { voices = [], sysVoices = [] } = (await fetchVoices()).data ?? {};
  if (isGone(uid, [...voices, ...sysVoices])) await forgetVoice(uid);
}
