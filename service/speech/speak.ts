import { startThread } from "../startThread";
import type { Manner } from "./speak.thread";

/** How the service's own voices sound. */
const manners: Readonly<Record<string, Manner>> = {
  nova: { speaker: "slt" },
  alloy: { speaker: "kal16" },
  echo: { speaker: "rms" },
  fable: { speaker: "awb" },
  onyx: { speaker: "awb", pitch: 85, pace: 0.9 },
  shimmer: { speaker: "slt", pitch: 250, pace: 1.1 },
};

/** Users' own voices all sound alike: only their samples are recordings. */
const ownVoice: Manner = { speaker: "slt", pitch: 140, pace: 0.95 };

export const builtInVoices = Object.keys(manners);

const speakInThread = startThread<typeof import("./speak.thread").default>(new URL("speak.thread.ts", import.meta.url));

/** The spoken text as PCM16 mono. */
export function speak(text: string, voice = "nova", sampleRate = 16_000): Promise<Int16Array> {
  return speakInThread(text, manners[voice] ?? ownVoice, sampleRate);
}
