/*
 * Declares the calls for notes, each with its path, the fields it takes and, where one is needed,
 * the shape of its answer. Callers get a reply that they check for an error before they use its
 * data.
 */
import { lenientIsoTime } from "../data/records/isoTime";
import { listById, sentCount } from "../data/records/listById";
import { NoteDescriptionCo } from "../data/records/NoteDescriptionCo";
import { flag, integer, keyed, type RecordOf, record, text } from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";

/**
 * Both times end up as numbers of milliseconds: keepPage takes the minimum of updatedAt, and
 * formatMemoTime reckons with it.
 */
const Memo = record("Memo", {
  uid: text,
  userId: integer,
  title: text,
  description: NoteDescriptionCo,
  createdAt: lenientIsoTime,
  updatedAt: lenientIsoTime,
  publicShare: flag,
});
/**
 * Derived from the record above, so a field added there is in the type as well. Type and value
 * share the name.
 */
export type Memo = RecordOf<typeof Memo>;

/** The latest change first. */
export const listNotes = serviceCall("POST", "/note/list", {
  fields: { offset: integer, limit: integer },
  reply: record("NoteListData", { items: listById("uid", Memo), sentCount: keyed("items", sentCount), hasMore: flag }),
});

/** One note as it is now. */
export const getNoteInfo = serviceCall("POST", "/note/info", {
  fields: { uid: text },
  reply: record("NoteInfoData", { item: Memo, isOwner: flag, writable: flag, readable: flag }),
});

/**
 * Declares no reply, as confirmDeleteNote looks at nothing but whether the call failed.
 */
export const deleteNote = serviceCall("POST", "/note/delete", { fields: { uid: text } });

/** Whether everybody who has the link may read the note. */
export const setNoteShareConfig = serviceCall("POST", "/note/set_share_config", {
  fields: { uid: text, public: flag },
});
