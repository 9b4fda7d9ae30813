/*
 * Hands out addresses for uploads, takes the bytes and gives them back. One random id ties the
 * three addresses of `pre_sign_by_module` together and names the entry in `uploads`. That entry
 * has two states: empty while the address waits for its bytes, and with a type once they are
 * stored.
 */
import { randomUUID } from "node:crypto";
import type { Call, Calls } from "./Call";
import { envelope } from "./envelope";
import { optionalText, text } from "./fields";
import { sendFile } from "./sendFile";
import { signedInUser } from "./sessions";

/** The id in "/uploads/ID/NAME" and "/files/ID/NAME". */
function fileId({ path }: Call): string {
  return path.split("/")[2] ?? "";
}

export const fileCalls: Calls = {
  "POST /file_object/pre_sign_by_module": (call) => {
    // Encoding turns a slash in the name into %2F, so the name stays one part of the path.
    const name = encodeURIComponent(text(call.body, "filename"));
    const module = text(call.body, "module");
    optionalText(call.body, "location");
    // The app's log can also be handed over from the sign-in page.
    if (module !== "user_feedback") signedInUser(call);
    const id = randomUUID();
    const { state, appOrigin } = call.service;
    state.uploads.set(id, {});
    return envelope({
      pre_sign_url: `${appOrigin}/api/uploads/${id}/${name}`,
      cdn_url: `${appOrigin}/api/files/${id}/${name}`,
      object_url: `https://storage.invalid/${module}/${id}/${name}`,
    });
  },

  /** An address takes one upload and asks for no session. */
  "PUT /uploads/*": async (call) => {
    const { uploads, files } = call.service.state;
    const id = fileId(call);
    const upload = uploads.get(id);
    if (!upload || upload.type) {
      // The unwanted body is still read off, or the sender could get stuck before it sees the
      // answer.
      call.request.resume();
      call.response.writeHead(403).end();
      return;
    }
    // The type is set after the write: if the write fails, the address stays open for another
    // attempt and `GET` still answers 404.
    await files.write(id, call.request);
    uploads.set(id, { type: call.request.headers["content-type"] ?? "application/octet-stream" });
    call.response.writeHead(200).end();
  },

  "GET /files/*": async (call) => {
    const { uploads, files } = call.service.state;
    const id = fileId(call);
    const type = uploads.get(id)?.type;
    if (!type) {
      call.response.writeHead(404).end();
      return;
    }
    await sendFile(call, await files.open(id), type);
  },
};
