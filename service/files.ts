import { randomUUID } from "node:crypto";
import { buffer } from "node:stream/consumers";
import type { Call, Calls } from "./Call";
import { envelope } from "./envelope";
import { optionalText, text } from "./fields";
import { signedInUser } from "./sessions";

/** The id in "/uploads/ID/NAME" and "/files/ID/NAME". */
function fileId({ path }: Call): string {
  return path.split("/")[2] ?? "";
}

export const fileCalls: Calls = {
  "POST /file_object/pre_sign_by_module": (call) => {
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
    const { uploads } = call.service.state;
    const id = fileId(call);
    const bytes = await buffer(call.request);
    const upload = uploads.get(id);
    const isOpen = upload !== undefined && upload.base64 === undefined;
    if (isOpen) uploads.set(id, { type: call.request.headers["content-type"], base64: bytes.toString("base64") });
    call.response.writeHead(isOpen ? 200 : 403).end();
  },

  "GET /files/*": (call) => {
    const upload = call.service.state.uploads.get(fileId(call));
    if (upload?.base64 === undefined) {
      call.response.writeHead(404).end();
      return;
    }
    const bytes = Buffer.from(upload.base64, "base64");
    call.response.writeHead(200, {
      "content-type": upload.type ?? "application/octet-stream",
      "content-length": bytes.length,
      // Nothing that was uploaded may act as a page of this origin.
      "content-security-policy": "sandbox; default-src 'none'",
      "x-content-type-options": "nosniff",
    });
    call.response.end(bytes);
  },
};
