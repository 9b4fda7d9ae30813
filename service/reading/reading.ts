/*
 * Answers one request: it checks the fields, reads the page that was handed over and streams a
 * summary of it.
 */
import type { Calls } from "../Call";
import { Refusal, refusalCode } from "../envelope";
import { integer, object, objects, text } from "../fields";
import { signedInUser } from "../sessions";
import { streamAnswer } from "../streamAnswer";
import { isPage, readPage, summaryOf } from "./readPage";

export const readingCalls: Calls = {
  /** The summary of a web page. The client keeps it in a conversation by itself. */
  "POST /reading/gen_reading": async (call) => {
    const { service, body } = call;
    signedInUser(call);
    const data = object(body, "data");
    // The values are dropped; the calls are there for the checks that text makes.
    for (const name of ["language", "locale", "task_uid"]) text(body, name);
    for (const name of ["language", "locale", "use_model"]) text(data, name);
    // Only the first file counts, and an empty list is refused below.
    const [file] = objects(data, "file_infos");
    const isSummary = text(body, "task_type") === "summary" && integer(data, "version") === 2;
    if (!isSummary || text(data, "type") !== "webpage" || !file || !isPage(file)) {
      throw new Refusal(refusalCode.badRequest, "Only web pages are summarised");
    }
    // Read before the stream starts, so a page whose checksum doesn't match is refused before
    // streamAnswer is called. The summary itself is made inside the callback given to
    // chooseAnswer.
    const page = await readPage(service, file);
    await streamAnswer(
      call,
      service.control.chooseAnswer(() => summaryOf(page)),
      { events: true },
    );
  },
};
