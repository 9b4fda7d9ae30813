/*
 * Reports how far the reading of uploaded files has come, and tells in a chat answer what they
 * hold. `create_file` ties an upload to a new record in the table "readFiles"; `get_file` works
 * out the progress from the record's age and the pace in `FileReadingScript`, with no work running
 * in between. `answerAboutFiles` and `textOfFile` go from the uid to the record, from its address
 * to the upload's id, and from there to the stored bytes. They don't ask whether the reading is
 * done.
 */
import { randomUUID } from "node:crypto";
import { buffer, text as readText } from "node:stream/consumers";
import { type Answer, streamed } from "./Answer";
import { lookingSteps } from "./answers/steps";
import { readColours } from "./bots/photoBots";
import type { Call, Calls, LocalService } from "./Call";
import { envelope, Refusal, refusalCode } from "./envelope";
import { type Fields, flag, integer, object, text } from "./fields";
import type { Table } from "./Store";
import { signedInUser } from "./sessions";

/** A file that was handed over for reading. */
interface ReadFile {
  readonly uid: string;
  readonly name: string;
  readonly size: number;
  readonly type: string;
  readonly objectUrl: string;
  readonly metaInfo?: Fields;
  readonly createdAt: number;
}

export class FileReadingScript {
  /** Files are read in five seconds, never to the end, or in vain. Without it they are read at once. */
  pace?: "slowly" | "never" | "in vain";
}

const slowTime = 5000;
/**
 * `record` reports files with these endings as read in vain, whatever the pace.
 */
const programs = /\.(?:apk|bin|dmg|exe|iso)$/i;
const pictures = /\.(?:bmp|gif|heic|jpe?g|png|webp)$/i;
const texts = /\.(?:c|cpp|css|csv|html|java|js|json|md|py|rs|ts|txt|xml|yaml|yml)$/i;

const filesOf = ({ state }: LocalService): Table<ReadFile> => state.table("readFiles");

function fileNamed(service: LocalService, uid: string): ReadFile {
  const file = filesOf(service).get(uid);
  if (!file) throw new Refusal(refusalCode.badRequest, `There is no file "${uid}"`);
  return file;
}

/**
 * The id is the last part but one: an address that ends in "/chat_bot/ID/1.txt" gives "ID". An
 * address without a slash gives "".
 */
const uploadIdOf = (objectUrl: string) => objectUrl.split("/").at(-2) ?? "";

function record({ service }: Call, file: ReadFile) {
  const { pace } = service.control.of(FileReadingScript);
  // At "slowly", 2 seconds after the creation give 2000 / 5000 = 0.4, so progress 40 and state 0.
  // From 5 seconds on it is progress 100 and state 1. "never" stays at 0.4.
  const share = pace === "never" ? 0.4 : pace === "slowly" ? (Date.now() - file.createdAt) / slowTime : 1;
  // Failure outranks the share: state 2 comes even with a progress of 100.
  const isInVain = pace === "in vain" || programs.test(file.name);
  return {
    file_uid: file.uid,
    file_name: file.name,
    file_size: file.size,
    file_type: file.type,
    file_meta_info: file.metaInfo,
    object_url: file.objectUrl,
    index_desc: "",
    index_progress: Math.min(100, Math.round(share * 100)),
    index_state: isInVain ? 2 : share < 1 ? 0 : 1,
  };
}

/** Hands an uploaded file over for reading, and returns what the service tells of it. */
export function addReadFile(call: Call, about: Omit<ReadFile, "uid" | "createdAt">) {
  // `uid` and `createdAt` stand after the spread, so nothing in `about` can replace them.
  const file: ReadFile = { ...about, uid: randomUUID(), createdAt: Date.now() };
  filesOf(call.service).set(file.uid, file);
  return record(call, file);
}

export const fileReadingCalls: Calls = {
  "POST /files/create_file": async (call) => {
    const { service, body } = call;
    signedInUser(call);
    // Both flags must be truth values, but neither changes what happens here.
    for (const name of ["embedding", "parse"]) flag(body, name);
    const objectUrl = text(body, "object_url");
    const uploadId = uploadIdOf(objectUrl);
    // An upload's entry exists as soon as its address is handed out, while its type is set once
    // the bytes are stored. So the type, not the entry, shows that there is something to read.
    if (!service.state.uploads.get(uploadId)?.type) {
      throw new Refusal(refusalCode.badRequest, `Nothing was uploaded to ${objectUrl}`);
    }
    const file = addReadFile(call, {
      name: text(body, "file_name"),
      size: integer(body, "file_size"),
      type: text(body, "file_type"),
      objectUrl,
      metaInfo: body.file_meta_info === undefined ? undefined : object(body, "file_meta_info"),
    });
    return envelope(file);
  },

  "POST /files/get_file": (call) => {
    signedInUser(call);
    return envelope(record(call, fileNamed(call.service, text(call.body, "file_uid"))));
  },
};

/** What stands in a file that was handed over. */
export async function textOfFile(service: LocalService, uid: string): Promise<string> {
  // The whole content is decoded as text, whatever the file's ending.
  const file = await service.state.files.open(uploadIdOf(fileNamed(service, uid).objectUrl));
  return readText(file.createReadStream());
}

/** Shows that the files of a question have been read. */
export async function answerAboutFiles(
  service: LocalService,
  files: readonly Fields[],
  words: string,
): Promise<Answer> {
  // All files are looked up first, so one unknown uid refuses the question before a file is
  // opened.
  const found = files.map((file) => fileNamed(service, text(file, "file_uid")));
  // The lines keep the order of the question's files, though the files are read side by side.
  const lines = await Promise.all(found.map(async (file) => `- **${file.name}**: ${await contentOf(service, file)}`));
  // Without words `wish` is the empty text, and the answer ends with the list.
  const wish = words && `\n\nYou wrote: “${words}”. The local service looks no further into files than that.`;
  const looked = lookingSteps(found.filter(({ name }) => pictures.test(name)).length);
  const answer = streamed(`I have read what you sent:\n\n${lines.join("\n")}${wish}`);
  return { parts: [...looked, ...answer, { text: "", finished: true }] };
}

async function contentOf({ state }: LocalService, { name, size, objectUrl }: ReadFile): Promise<string> {
  // The size is the recorded one, not measured here. 1536 bytes give 2 KB, and tiny files still 1
  // KB.
  const amount = `${Math.max(1, Math.round(size / 1024)).toLocaleString("en")} KB`;
  // Other kinds are described by their size alone and aren't opened.
  if (!pictures.test(name) && !texts.test(name)) return `a file of ${amount}`;
  const file = await state.files.open(uploadIdOf(objectUrl));
  if (pictures.test(name)) {
    const [most, second] = await readColours(await buffer(file.createReadStream()));
    return `a picture of ${amount}${most ? `, mostly ${most}` : ""}${second ? ` with some ${second}` : ""}`;
  }
  // `end` is inclusive, so at most 201 bytes are read, however large the file is. Of these the
  // first line counts, cut to 80 characters.
  const beginning = await readText(file.createReadStream({ end: 200 }));
  return `a text of ${amount} that begins with “${beginning.split("\n")[0]!.slice(0, 80).trim()}”`;
}

/** What a conversation is called whose first question has no words. */
export function nameOfFiles({ file_infos }: Fields): string {
  // An empty list, or anything but a list, leaves `first` undefined, and the name becomes "".
  const [first] = Array.isArray(file_infos) ? file_infos : [];
  return String(first?.file_name ?? "");
}
