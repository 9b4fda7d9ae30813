/*
 * Serves the pages on which a note is read or edited. The editor's script posts the form at every
 * input, one save after the other, and puts the uid from the reply into the hidden field; so the
 * first save creates the note and the later ones change it. Buttons wait for the last save before
 * they call the app through its bridge. Reading works without signing in, saving doesn't.
 */
import type { Call, Calls } from "../Call";
import { envelope } from "../envelope";
import { optionalText, text } from "../fields";
import { Html, html } from "../pages/html";
import { pageLayout } from "../pages/pageLayout";
import type { User } from "../State";
import { signedInUser } from "../sessions";
import { type Note, readableNote, writeNote } from "./notes";

/** Saves as one writes, and asks the app for what only it can do. */
const editorScript = new Html(`<script>
  const form = document.querySelector("form");
  const app = (method, data) => window.tessorJSBridge?.call(method, data);
  let saving = Promise.resolve();
  const save = async () => {
    const body = new URLSearchParams(new FormData(form));
    const reply = await fetch("/webapp/memo/detail", { method: "POST", body, keepalive: true }).then((answer) => answer.json());
    if (reply.code === 0) form.elements.uid.value = reply.data.uid;
  };
  form.addEventListener("input", () => { saving = saving.then(save).catch(() => {}); });
  document.addEventListener("click", async ({ target }) => {
    await saving;
    const id = form.elements.uid.value;
    if (target.name === "close") app("popupPage", { id });
    if (target.name === "delete" && id) app("deleteMemo", { id });
    if (target.name === "share" && id) app("shareMemo", { id, isPublic: target.value === "public" });
  });
</script>`);

/** Before anything is written there is no note to share or to delete. */
const editorStyle = new Html(`<style>
  form:has([name="uid"][value=""]) + form :is([name="share"], [name="delete"]) { display: none; }
</style>`);

/**
 * signedInUser throws when nobody is signed in. Here that is no error, since guests may read
 * shared notes.
 */
function reader(call: Call): User | undefined {
  try {
    return signedInUser(call);
  } catch {
    return undefined;
  }
}

/**
 * Without a note the uid is empty, which hides Share and Delete by the style rule. Setting the
 * value of a hidden input also sets its attribute, so the rule stops matching after the first save
 * and the buttons appear.
 */
function editor(note?: Note): string {
  return pageLayout(
    note ? "Your note" : "A new note",
    html`
      <form>
        <input type="hidden" name="uid" value="${note?.uid ?? ""}">
        <label>Title <input name="title" value="${note?.title ?? ""}"></label>
        <label>Text <textarea name="words" rows="8">${note?.words ?? ""}</textarea></label>
      </form>
      <form onsubmit="return false">
        <button name="close">Done</button>
        <button class="second" name="share" value="${note?.isPublic ? "public" : "private"}">Share</button>
        <button class="danger" name="delete">Delete</button>
      </form>
      ${editorStyle}${editorScript}`,
    "reading",
  );
}

/**
 * An empty array adds nothing to the page, where undefined might be printed.
 */
const shown = ({ title, words }: Note, more?: Html) => pageLayout(title, html`<p>${words}</p>${more ?? []}`, "reading");

/**
 * One text for both reasons, because readableNote gives undefined for a deleted note as well as
 * for a private one.
 */
function missing({ response }: Call, more?: Html): string {
  response.statusCode = 404;
  const reason = html`<p>It was deleted, or its owner keeps it to themselves.</p>`;
  return pageLayout("This note isn't here", html`${reason}${more ?? []}`);
}

/** Within the app a page has to lead back by itself. */
const closeButton = html`<button onclick="tessorJSBridge.call('popupPage', {})">Done</button>`;

/** The pages on which notes are written, and on which others read those that were shared. */
export const notePages: Calls = {
  "GET /webapp/memo/detail": (call) => {
    const note = readableNote(call.service, call.query.get("id") ?? "", reader(call));
    return note ? shown(note) : missing(call);
  },

  "GET /webapp/memo/detail/webview": (call) => {
    const user = reader(call);
    const note = readableNote(call.service, call.query.get("id") ?? "", user);
    if (!note) return missing(call, closeButton);
    // The owner gets the editor and everybody else the plain text. For a guest the uid is
    // undefined, which equals no owner.
    return note.ownerUid === user?.uid ? editor(note) : shown(note, closeButton);
  },

  "GET /webapp/memo/detail/new/webview": () => editor(),

  "POST /webapp/memo/detail": (call) => {
    // The form of a new note sends an empty uid. It has to become undefined, as writeNote creates
    // a note only without one.
    const uid = optionalText(call.body, "uid") || undefined;
    const note = writeNote(call.service, signedInUser(call), uid, text(call.body, "title"), text(call.body, "words"));
    // The script needs this uid: without it, the next input would create a second note.
    return envelope({ uid: note.uid });
  },
};
