import { createHash } from "node:crypto";
import { plainAnswer } from "../Answer";
import type { Call, Calls } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { type Fields, object, objects, text } from "../fields";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";

interface Subtitle {
  readonly start: number;
  readonly dur: number;
  readonly text: string;
}

interface Watched {
  readonly title: string;
  readonly summary: string;
  readonly highlights: readonly { start: number; dur: number; title: string; abstract: readonly string[] }[];
}

/** What was watched. */
class Watching {
  /** By the id of the task. */
  readonly runs = new Map<string, { videoId: string; watched: Watched; key: string; polls: number }>();
  /** By the video and the digest of what was read of it. */
  readonly stored = new Map<string, Watched>();
}

const perHighlight = 5;
/** How often one has to ask for the highlights. */
const usualPolls = 3;

function keyOf(videoId: string, read: readonly Subtitle[]): string {
  const list = read.map(({ start, dur, text }) => ({ start, dur, text }));
  return `${videoId} ${createHash("md5").update(JSON.stringify(list)).digest("hex")}`;
}

function watch(title: string, subtitles: readonly Subtitle[]): Watched {
  const parts = Array.from({ length: Math.ceil(subtitles.length / perHighlight) }, (_, index) =>
    subtitles.slice(index * perHighlight, (index + 1) * perHighlight),
  );
  const highlights = parts.map(([first, ...others]) => ({
    start: first!.start,
    dur: [first!, ...others].reduce((sum, { dur }) => sum + dur, 0),
    title: first!.text,
    abstract: others.map(({ text }) => text),
  }));
  const told = parts.map(([first]) => first!.text).join(" ");
  return { title, summary: `“${title}” has ${subtitles.length} lines. It goes like this: ${told}`, highlights };
}

/** Without words there are only pictures. */
const watchInSilence = (title: string): Watched => ({
  title,
  summary: `Nothing could be read of “${title}”, so this is about its pictures.`,
  highlights: [
    { start: 0, dur: 20, title: "The first pictures", abstract: ["They show where we are."] },
    { start: 75.4, dur: 30, title: "Something moves", abstract: ["It comes from the left.", '"""'] },
  ],
});

/** Begins a task, and returns what is known of the video. */
function begin({ service, body }: Call, type: string): Watched {
  for (const name of ["language", "locale"]) text(body, name);
  if (text(body, "task_type") !== type) throw new Refusal(refusalCode.badRequest, `This is for "${type}"`);
  const data = object(body, "data");
  const info = object(data, "subtitles_info");
  const [videoId, title] = [text(data, "video_id"), text(info, "title")];
  const subtitles = objects(info, "subtitles").map(subtitleOf);
  const isSilent = type.endsWith("no_subtitle");
  if (isSilent === subtitles.length > 0) throw new Refusal(refusalCode.badRequest, "The subtitles don't fit the task");
  const watched = isSilent ? watchInSilence(title) : watch(title, subtitles);
  const read = isSilent ? watched.highlights.map(({ title, ...times }) => ({ ...times, text: title })) : subtitles;
  const { runs } = service.control.of(Watching);
  runs.set(text(body, "task_uid"), { videoId, watched, key: keyOf(videoId, read), polls: 0 });
  return watched;
}

function subtitleOf(fields: Fields): Subtitle {
  const { start, dur } = fields;
  if (typeof start !== "number" || typeof dur !== "number") {
    throw new Refusal(refusalCode.badRequest, "A subtitle has a start and a length");
  }
  return { start, dur, text: text(fields, "text") };
}

export const watchingCalls: Calls = {
  "POST /youtube_summarize/generate": async (call) => {
    signedInUser(call);
    const { summary } = begin(call, "youtube_summarize");
    const answer = call.service.control.chooseAnswer(() => plainAnswer(summary));
    await streamAnswer(call, answer, { events: false });
  },

  "POST /youtube_summarize/generate_without_subtitle": (call) => {
    signedInUser(call);
    begin(call, "youtube_summarize:no_subtitle");
    return envelope({ uid: text(call.body, "task_uid"), expected_time: 60 });
  },

  "POST /youtube_summarize/loop_segmentation_result": (call) => {
    signedInUser(call);
    const { runs, stored } = call.service.control.of(Watching);
    const run = runs.get(text(call.body, "task_uid"));
    const answer = (data: object) => envelope({ summary_result: "", ...data });
    if (run?.videoId !== text(call.body, "video_id")) return answer({ status: "not_found" });
    run.polls += 1;
    if (run.polls < usualPolls) return answer({ status: run.polls === 1 ? "pending" : "processing" });
    const { summary, highlights } = run.watched;
    stored.set(run.key, run.watched);
    return answer({ status: "done", items: highlights, summary_result: summary });
  },

  /** Finds by its words what was watched before. */
  "POST /youtube_summarize/get_exist_result": (call) => {
    signedInUser(call);
    text(call.body, "conversation_id");
    if (text(call.body, "type") !== "youtube_summarize") throw new Refusal(refusalCode.badRequest, "Only for videos");
    const [videoId, digest] = [text(call.body, "ext_id"), text(call.body, "content_hash")];
    const found = call.service.control.of(Watching).stored.get(`${videoId} ${digest}`);
    const data = found && {
      original_title: found.title,
      original_url: "",
      summary: found.summary,
      result_id: 1,
      locale: "en",
      lang: "en",
      segmentation_info: found.highlights,
    };
    return envelope(data);
  },
};
