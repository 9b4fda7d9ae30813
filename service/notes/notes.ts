/*
 * Keeps everybody's notes in one table, by uid, and answers the app's calls about them. A list
 * call goes through notesOf, which first writes the notes a person begins with and then reads the
 * table. The pages use readableNote and writeNote, and the calls that change a note get it from
 * ownNote, which refuses what belongs to others. Notes are never changed in place: a changed copy
 * is stored under the same uid.
 */
import { randomUUID } from "node:crypto";
import type { Call, Calls, LocalService } from "../Call";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { type Fields, flag, integer, text } from "../fields";
import type { User } from "../State";
import type { Table } from "../Store";
import { signedInUser } from "../sessions";
import { firstNotes } from "./firstNotes";

/** A note as its page writes it, and what the list shows of it. */
export interface Note {
  readonly uid: string;
  readonly ownerUid: string;
  readonly title: string;
  readonly words: string;
  /** The kind, and where it came from. */
  readonly description: Fields & { readonly type: string };
  readonly isPublic: boolean;
  /**
   * In ms since 1970, like updatedAt; memo turns both into ISO texts for the app.
   */
  readonly createdAt: number;
  readonly updatedAt: number;
}

/** How many further notes each person has. */
export class NoteScript {
  /**
   * A total, not an increase: going from 2 to 5 adds 3 notes at the next list.
   */
  further = 0;
}

function table({ state }: LocalService): Table<Note> {
  return state.table("notes");
}

/** The latest change first. Everybody begins with one of each kind. */
export function notesOf(service: LocalService, user: User): Note[] {
  const begun = service.state.table<number>("begunNotes");
  const { further } = service.control.of(NoteScript);
  // How many further notes were written for this user so far. -1 stands for a user who has none of
  // the first notes yet, so that a total of 0 still lets them begin.
  const written = begun.get(user.uid) ?? -1;
  if (written < further) {
    const created = written < 0 ? firstNotes(service.appOrigin) : [];
    // With 2 written and a total of 5, this makes 3 notes, "Note 3" to "Note 5".
    const more = Array.from({ length: further - Math.max(written, 0) }, (_, index) => ({
      title: `Note ${Math.max(written, 0) + index + 1}`,
      words: "One of many.",
      description: { type: "common" },
    }));
    for (const [index, note] of [...created, ...more].entries()) {
      // Dates go back 7 hours for each note, which keeps the given order when sorted by the latest
      // change.
      const at = Date.now() - (index + 1) * 7 * 3_600_000;
      const uid = `${randomUUID()}`;
      table(service).set(uid, { ...note, uid, ownerUid: user.uid, isPublic: false, createdAt: at, updatedAt: at });
    }
    // Remembered apart from the notes, so those that the user deletes don't come back.
    begun.set(user.uid, further);
  }
  const own = table(service)
    .entries()
    .flatMap(([, note]) => (note.ownerUid === user.uid ? [note] : []));
  return own.sort((left, right) => right.updatedAt - left.updatedAt);
}

/** A private note is there for its owner alone. */
export function readableNote(service: LocalService, uid: string, reader: User | undefined): Note | undefined {
  const note = table(service).get(uid);
  return note && (note.isPublic || note.ownerUid === reader?.uid) ? note : undefined;
}

export function writeNote(
  service: LocalService,
  owner: User,
  uid: string | undefined,
  title: string,
  words: string,
): Note {
  const now = Date.now();
  const first = { description: { type: "common" }, isPublic: false, createdAt: now, ownerUid: owner.uid };
  // A new note carries its owner already and so passes the check below. An unknown uid gives
  // undefined and is refused like somebody else's.
  const known = uid ? table(service).get(uid) : { ...first, uid: randomUUID() as string };
  if (known?.ownerUid !== owner.uid) throw new Refusal(refusalCode.notFound, "This note isn't yours");
  // The kind, the sharing and the creation date stay as they were.
  return table(service).set(known.uid, { ...known, title, words, updatedAt: now });
}

function ownNote(call: Call): Note {
  const note = table(call.service).get(text(call.body, "uid"));
  // A missing note has no owner and fails the same comparison, so both cases get the same refusal.
  if (note?.ownerUid !== signedInUser(call).uid) throw new Refusal(refusalCode.notFound, "This note doesn't exist");
  return note;
}

function memo(user: User, { uid, title, words, description, isPublic, createdAt, updatedAt }: Note) {
  return {
    uid,
    share_uid: `share-${uid}`,
    user_id: user.id,
    title,
    description: { ...description, title, summary: words.slice(0, 200) },
    created_at: new Date(createdAt).toISOString(),
    updated_at: new Date(updatedAt).toISOString(),
    public_share: isPublic,
    note_type: "note",
  };
}

export const noteCalls: Calls = {
  "POST /note/list": (call) => {
    const user = signedInUser(call);
    const [limit, offset] = [integer(call.body, "limit"), integer(call.body, "offset")];
    const notes = notesOf(call.service, user);
    const items = notes.slice(offset, offset + limit).map((note) => memo(user, note));
    // With 9 notes and a limit of 5, the first page returns offset 5 and has_more true; the second
    // has 4 items, offset 9 and has_more false.
    return envelope({ items, offset: offset + items.length, has_more: offset + items.length < notes.length });
  },

  "POST /note/info": (call) =>
    envelope({ item: memo(signedInUser(call), ownNote(call)), is_owner: true, writable: true, readable: true }),

  "POST /note/delete": (call) => {
    table(call.service).delete(ownNote(call).uid);
    return ok;
  },

  "POST /note/set_share_config": (call) => {
    const note = ownNote(call);
    // updatedAt stays, so sharing doesn't move a note to the top of the list.
    table(call.service).set(note.uid, { ...note, isPublic: flag(call.body, "public") });
    return ok;
  },
};
