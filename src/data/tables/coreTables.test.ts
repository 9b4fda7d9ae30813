/*
 * Checks how the table definitions turn app rows into stored rows and back, without a database.
 * Most of the cases feed in damaged or unknown values and check whether the value, the row or
 * nothing is lost. A log listener collects what gets reported, so that the tests can also show
 * that stored text stays out of the log.
 */
import { afterEach, beforeEach, expect, test } from "vitest";
import { addLogListener } from "../../foundation/log/logger";
import { textMessageDataInit } from "../records/messageDataInit";
import { fileAttachmentEntities } from "./appTables";
import {
  bookmarksEntities,
  chatBotCategoryEntities,
  conversationEntities,
  messageEntities,
  messageLikeRecordEntities,
  tabEntities,
  visitHistoryEntities,
} from "./coreTables";

const log: string[] = [];
/**
 * Does nothing until beforeEach puts the real unsubscriber here; afterEach calls that, so
 * listeners don't pile up from test to test.
 */
let stopLog = () => {};
beforeEach(() => {
  log.length = 0;
  stopLog = addLogListener(({ message, error }) => log.push(`${message} ${error}`));
});
afterEach(() => stopLog());

const message = {
  sender: "u1",
  receiver: "c1",
  talker: "c1",
  timeStampMs: 5,
  type: 4,
  content: textMessageDataInit({ sender: "user", message: "Hello" }),
};

test("an insert fills in what isn't given", () => {
  const stored = messageEntities.insert(message);
  expect(stored).toMatchObject({ remote_id: 0, status: 0, talker: "c1" });
  expect(stored.msg_uid).toMatch(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/);
  // The insert gives no local_id, which is the database's to assign, so the test adds one before
  // reading. The null in extra comes back as undefined.
  expect(messageEntities.read([{ ...stored, local_id: 1, extra: null }])).toEqual([
    { ...message, localId: 1, remoteId: 0, status: 0, msgUid: stored.msg_uid, extra: undefined },
  ]);
  // This is 0xfff5f5f5 as an unsigned number; read as signed 32-bit it would be negative.
  expect(bookmarksEntities.insert({ orderId: 1, url: "" }).palette_color).toBe(4294309365);
  // An update converts just what it is given: no defaults are filled in, and an undefined title
  // doesn't become null.
  expect(conversationEntities.update({ isFavorite: true, title: undefined })).toEqual({ is_favorite: 1 });
});

test("a damaged value costs no more than itself, and no text of it reaches the log", () => {
  const stored = { ...messageEntities.insert(message), local_id: 1 };
  // Three kinds of damage: m1 has content that isn't JSON and keeps its row, m2 has a status out
  // of range and loses it, and m3 has a message type that the app doesn't know, which isn't
  // reported as an error.
  const rows = messageEntities.read([
    { ...stored, msg_uid: "m1", content: "{my secret" },
    { ...stored, msg_uid: "m2", status: 9 },
    { ...stored, msg_uid: "m3", type: 57, content: '{"type":57,"future":[1]}' },
  ]);
  expect(rows.map(({ msgUid, type, content }) => [msgUid, type, content])).toEqual([
    ["m1", 4, { type: 0, fallbackMsg: "Unsupported Message Type", stored: "{my secret" }],
    ["m3", 57, { type: 0, fallbackMsg: undefined, stored: '{"type":57,"future":[1]}' }],
  ]);
  // Writing the rows back restores the stored text unchanged, so unreadable content survives an
  // update.
  expect(messageEntities.update(rows[0]!).content).toBe("{my secret");
  expect(messageEntities.update(rows[1]!)).toMatchObject({ type: 57, content: '{"type":57,"future":[1]}' });
  expect(log).toEqual([
    "<message> MessageContentConverter fromSql error m1 RecordError: expected JSON",
    "<database> unreadable row: msg_uid m2 RecordError: expected a number below 6",
  ]);
});

const flags = { is_local: 0, is_favorite: 0, is_incognito: 0 };
const conversation = { id: "c1", bot_uid: "b1", created_at_ms: 1, updated_at_ms: 1, ...flags };
const tab = { id: 1, current_page_index: 0, update_time_stamp_ms: 1 };
const page = { url: "u", origin_url: "o", summarized: false };

// Null means that there is no extra, while an empty text is damaged JSON and recovers to an empty
// record.
test.each([
  [null, undefined],
  ["", {}],
  ['{"local_pdf_path":"a"}', { localPdfPath: "a" }],
])("a conversation's extra %j reads as %j", (extra, expected) => {
  expect(conversationEntities.read([{ ...conversation, extra }])[0]?.extra).toEqual(expected);
});

// One page that lacks fields costs the whole list, the good page included, but the tab stays. An
// unknown translation status costs only itself and becomes "none".
test.each([
  ["[]", []],
  ["no list", []],
  [JSON.stringify([page, { url: "without the rest" }]), []],
  [JSON.stringify([{ ...page, translation_status: "new" }]), [{ translationStatus: "none" }]],
])("a tab's pages %s read as %j", (pages, expected) => {
  expect(tabEntities.read([{ ...tab, pages }])[0]?.pages).toMatchObject(expected);
});

test("enumerations are stored by their place or their text", () => {
  const visit = visitHistoryEntities.insert({ url: "u", type: "search" });
  expect([visit.type, visitHistoryEntities.read([visit])[0]?.type]).toEqual([1, "search"]);
  // The like is stored as JSON text, so the quotes are part of the value.
  const like = messageLikeRecordEntities.insert({ convId: "c1", msgUid: "m1", likeRecord: "dislike" });
  expect(like.like_record).toBe('"dislike"');
  expect(chatBotCategoryEntities.read([{ bot_uid: "b1", category: "lost" }])).toEqual([]);
});

// An unknown type falls back to image, a missing one to file: the enumeration has its own fallback
// inside the default for null.
test("an attachment of an unknown state counts as not uploaded", () => {
  const file = fileAttachmentEntities.insert({ digest: "d", filename: "f", filepath: "p" });
  const [row] = fileAttachmentEntities.read([{ ...file, id: 1, status: "Uploaded", type: "document" }]);
  expect(row).toMatchObject({ progress: 0, status: "not_uploaded", type: "image" });
  expect(fileAttachmentEntities.read([{ ...file, id: 1, type: null }])[0]?.type).toBe("file");
});
