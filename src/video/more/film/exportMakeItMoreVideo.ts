import { files } from "../../../platform/files";
import { lifeCycle } from "../../../platform/lifeCycle";
import { onAbort } from "../../../platform/onAbort";
import type { FilmNews, FilmRequest } from "./filmMessages";
import { filmSize } from "./filmSize";
import { type Clip, durationOf, isVideo, type MakeItMoreVideoProject } from "./MakeItMoreVideoProject";

/** How long the worker may be silent while the app can be seen, in ms. Then it counts as ended. */
const longestSilence = 30_000;

/** Makes the film and stores it with the project's files. Fails with the reason, also when the signal fires. */
export async function exportMakeItMoreVideo(
  project: MakeItMoreVideoProject,
  onProgress: (part: number) => void,
  signal: AbortSignal,
): Promise<File> {
  const partOf = async (clip: Clip) => {
    const file = await files.read(clip.path);
    if (!file) throw new Error(`There is no file ${clip.path}.`);
    return { file, seconds: durationOf(clip) / 1000, isVideo: isVideo(clip) };
  };
  const [music, ...parts] = await Promise.all([fetch(project.track.source, { signal }), ...project.clips.map(partOf)]);
  if (!music.ok) throw new Error(`The music answered ${music.status}.`);
  const request = { parts, music: await music.blob(), size: filmSize };
  signal.throwIfAborted();
  const film = await runWorker(request, onProgress, signal);
  const path = `${project.folder}/${project.filmName}`;
  await files.write(path, film);
  signal.throwIfAborted();
  return new File([film], project.filmName, { type: film.type });
}

function runWorker(request: FilmRequest, onProgress: (part: number) => void, signal: AbortSignal): Promise<Blob> {
  const worker = new Worker(new URL("./film.worker.ts", import.meta.url), { type: "module" });
  const over = new AbortController();
  return new Promise<Blob>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout>;
    const expectNews = () => {
      clearTimeout(timer);
      // In a hidden page the worker may pause. It goes on when the page can be seen again.
      if (lifeCycle.state.value === "resumed") {
        timer = setTimeout(() => reject(new Error("The worker says nothing any more.")), longestSilence);
      }
    };
    const stopWatching = lifeCycle.state.follow(expectNews);
    over.signal.addEventListener("abort", () => {
      stopWatching();
      stopListening();
      clearTimeout(timer);
      worker.terminate();
    });
    const stopListening = onAbort(signal, () => reject(signal.reason));
    worker.onerror = () => reject(new Error("The worker could not start."));
    worker.onmessage = ({ data }: MessageEvent<FilmNews>) => {
      expectNews();
      if ("film" in data) resolve(data.film);
      else if ("failure" in data) reject(data.failure);
      else onProgress(data.progress);
    };
    worker.postMessage(request);
  }).finally(() => over.abort());
}
