import type { Calls } from "../Call";
import { drawPicture } from "../images/drawPicture";
import { sendFile } from "../sendFile";
import { encodeFilm } from "./encodeFilm";

/** What others made. Each shows its own words, and moves in its own way. */
export const samples = [
  { title: "Boats at sunset", words: "three boats on the lake at sunset", camera: "pan_right" },
  { title: "The quiet castle", words: "a castle in the fog", camera: "forward_up" },
  { title: "Snow in the wood", words: "a house in the forest, snow, night", camera: "zoom_in" },
  { title: "A whale passes by", words: "a whale in the sea at dawn", camera: "pan_left" },
  { title: "Over the desert", words: "a camel in the desert", camera: "zoom_out" },
  { title: "Night train", words: "a train in the city at night", camera: "pan_right" },
  { title: "First butterflies", words: "four butterflies on a meadow in spring", camera: "tilt_up" },
  { title: "Rainy day", words: "a bus in the city, rain", camera: "none" },
  { title: "Into space", words: "a rocket in space", camera: "tilt_up" },
  { title: "Autumn walk", words: "a dog in the forest, autumn", camera: "right_turn_forward" },
] as const;

/** The effects that a model can add: `prompt` goes to the user's words, `words` are those of the sample film. */
export const effects = [
  { title: "Balloons", prompt: "five red balloons in the sky", words: "five red balloons in the sky over a meadow" },
  { title: "Butterflies", prompt: "four butterflies", words: "four butterflies in a forest" },
  { title: "Dragon", prompt: "a green dragon", words: "a green dragon over a castle" },
  { title: "Lift-off", prompt: "a rocket", words: "a rocket over the city at night" },
] as const;

/** The name is a sample's number, or "effect-" with that of an effect. */
export const sampleFilmAddress = (appOrigin: string, name: string) => `${appOrigin}/api/samples/${name}.mp4`;
export const samplePictureAddress = (appOrigin: string, name: string) => `${appOrigin}/api/samples/${name}.jpg`;

const made = new Map<string, Promise<Uint8Array>>();

/** Each motif is drawn and filmed once, whatever the number of samples that show it. */
function sampleFile(isEffect: boolean, number: number, isFilm: boolean): Promise<Uint8Array> {
  const motifs: readonly { readonly words: string; readonly camera?: string }[] = isEffect ? effects : samples;
  const index = (number - 1) % motifs.length;
  const key = `${isEffect} ${index} ${isFilm}`;
  const known = made.get(key);
  if (known) return known;
  const { words, camera } = motifs[index]!;
  const look = { seed: index + 5, width: 336, height: 252 };
  const file = isFilm ? encodeFilm({ ...look, words, camera, seconds: 3, rate: 15 }) : drawPicture(words, look);
  made.set(key, file);
  file.catch(() => made.delete(key));
  return file;
}

export const sampleCalls: Calls = {
  "GET /samples/*": async (call) => {
    const [, effect, number, ending] = /^\/samples\/(effect-)?(\d+)\.(jpg|mp4)$/.exec(call.path) ?? [];
    if (!number || Number(number) === 0) call.response.writeHead(404).end();
    else {
      const isFilm = ending === "mp4";
      await sendFile(
        call,
        await sampleFile(effect !== undefined, Number(number), isFilm),
        isFilm ? "video/mp4" : "image/jpeg",
      );
    }
  },
};
