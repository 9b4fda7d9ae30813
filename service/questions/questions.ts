/*
 * Takes a picture that was uploaded before, checks it against its description, registers it as a
 * file and adds the text read from it. The upload has to come first, since the request carries
 * only its address.
 */
import { buffer } from "node:stream/consumers";
import type { Calls } from "../Call";
import { envelope, Refusal, refusalCode } from "../envelope";
import { integer, text } from "../fields";
import { addReadFile } from "../fileReading";
import { signedInUser } from "../sessions";
import { readQuestion } from "./readQuestion";

export const questionCalls: Calls = {
  /** Reads a photographed question, and keeps its picture as a file that a chat can carry. */
  "POST /photo_question/recognize": async (call) => {
    signedInUser(call);
    const { body, service } = call;
    const [name, type, objectUrl] = [text(body, "file_name"), text(body, "file_type"), text(body, "object_url")];
    const size = integer(body, "file_size");
    text(body, "task_id");
    const { uploads, files } = service.state;
    // The id is the first part of the path after /api/files/: "ab12/q.png" gives "ab12".
    const [id = ""] = objectUrl.split(`${service.appOrigin}/api/files/`)[1]?.split("/") ?? [];
    const upload = uploads.get(id);
    if (!upload?.type) throw new Refusal(refusalCode.badRequest, `Nothing was uploaded to ${objectUrl}`);
    const picture = await buffer((await files.open(id)).createReadStream());
    // Size and type are compared with the stored bytes and the upload's own type, before the file
    // is registered. Type "png" needs an upload of "image/png".
    if (picture.length !== size || upload.type !== `image/${type}`) {
      const found = `${upload.type} of ${picture.length} bytes`;
      throw new Refusal(refusalCode.badRequest, `The file is ${found}, not ${type} of ${size}`);
    }
    // Content is undefined where no text was found; the file is registered all the same.
    return envelope({ ...addReadFile(call, { name, size, type, objectUrl }), content: await readQuestion(picture) });
  },
};
