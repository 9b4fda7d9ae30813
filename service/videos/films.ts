/*
 * Serves the film of a run to whoever names its id and secret. Memory keeps promises, not finished
 * files, so requests at the same time share one encoding.
 */
import type { Calls, LocalService } from "../Call";
import { photoAt } from "../images/photoAt";
import { type Run, runsOf } from "../images/Run";
import { sendFile } from "../sendFile";
import { encodeFilm } from "./encodeFilm";

/** How many films stay in memory. */
const most = 30;
const made = new Map<number, Promise<Uint8Array>>();

/** The film of a run. One that memory no longer has is made anew. */
export function filmOf(service: LocalService, { id, film, photos }: Run): Promise<Uint8Array> {
  const file =
    made.get(id) ??
    Promise.all(photos.map((photo) => photoAt(service, photo))).then((files) => encodeFilm(film!, files));
  // Set anew, the entry moves to the end of the map's order, so the first key is the one unused
  // for longest.
  made.delete(id);
  made.set(id, file);
  // A failure isn't kept: the next request tries again.
  file.catch(() => made.delete(id));
  if (made.size > most) made.delete(made.keys().next().value!);
  return file;
}

export const filmCalls: Calls = {
  "GET /films/*": async (call) => {
    const [, id = "", secret] = /^\/films\/(\d+)-([\w-]+)\.mp4$/.exec(call.path) ?? [];
    const run = runsOf(call.service.state).get(id);
    if (run?.film && run.secret === secret) await sendFile(call, await filmOf(call.service, run), "video/mp4");
    else call.response.writeHead(404).end();
  },
};
