/*
 * Builds the part of the configuration that describes videos: the models to choose from, and a
 * page with banners, quick actions and a showcase. Its entries refer to the samples by number,
 * counted from 1, and the same number leads to the words, the camera, the picture and the film.
 * Only the length of the showcase comes from the script.
 */
import { sampleFilmAddress, samplePictureAddress, samples } from "./samples";
import type { VideoScript } from "./VideoScript";
import { videoModels } from "./videoModels";

/**
 * The showcase is divided among these in order. With 10 samples, index 3 gives floor(3 * 5 / 10) =
 * 1, so it is "On the road".
 */
const groups = ["Landscapes", "On the road", "Animals", "Fairy tales", "Four seasons"];

/** What the service offers for videos, by the names in the reply. */
export function videoConfigurations(appOrigin: string, { sampleCount }: VideoScript) {
  const media = (number: number) => ({
    image_url: samplePictureAddress(appOrigin, String(number)),
    video_url: sampleFilmAddress(appOrigin, String(number)),
  });
  // Numbers beyond the samples begin again: with ten of them, 11 shows the first.
  const payload = (number: number) => {
    const { words, camera } = samples[(number - 1) % samples.length]!;
    return {
      model_type: "kling",
      task_type: "text_to_video",
      prompt: words,
      aspect_ratio: "1:1",
      camera_control: { type: camera, range: 0 },
    };
  };
  // Here the number doesn't wrap around, so it has to be that of an existing sample.
  const action = (number: number, more: object = {}) => {
    const { title, words: description } = samples[number - 1]!;
    return { key: title, title, description, ...media(number), payload: payload(number), ...more };
  };
  const banner = (number: number, text: string, button: string, link: string) => ({
    text,
    ...media(number),
    button_wording: button,
    button_bg_color: "#FFFFFF",
    button_text_color: "#20262E",
    jump_link: link,
    jump_type: "in_app",
  });
  return {
    video_gen_config_list: videoModels(appOrigin),
    video_page: {
      banners: [
        banner(1, "Your words become a film", "Try it", "/ai_video"),
        banner(7, "Ready effects for your pictures", "Choose one", '/ai_video?payload={"model_type":"pixverse"}'),
      ],
      quick_actions: [action(9, { badge: "New" }), action(2), action(6), action(3)],
      showcase: Array.from({ length: sampleCount }, (_, index) => ({
        description: samples[index % samples.length]!.title,
        group_key: groups[Math.floor((index * groups.length) / sampleCount)],
        model_name: "Kling",
        model_type: "kling",
        ...media(index + 1),
        payload: payload(index + 1),
      })),
    },
  };
}
