/*
 * Turns the last part of the path into a scene's sample: the words of `example`, spoken in its
 * voice and sent as WAV.
 */
import { toWav } from "../../src/voice/recording/toWav";
import type { Calls } from "../Call";
import { sendFile } from "../sendFile";
import { speak } from "../speech/speak";
import { scenes } from "./scenes";

/** How each scene sounds, in English for every language. */
export const exampleVoiceCalls: Calls = {
  "GET /assets/audio/realtime_scene/*": async (call) => {
    // Only what stands before the first hyphen counts: "tessor-x.wav" gives "tessor".
    const [key] = call.path.split("/").at(-1)!.split("-");
    const scene = Object.values(scenes).find(({ exampleKey }) => exampleKey === key);
    if (!scene) return void call.response.writeHead(404).end();
    await sendFile(call, toWav(await speak(scene.example, scene.voice), 16_000), "audio/wav");
  },
};
