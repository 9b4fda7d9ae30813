/*
 * Checks how stored messages are read and written again, mostly by sending JSON through both
 * directions and comparing the result. The cases cover the choice of a record by the message's
 * number, older forms, and input that must be refused or softened. The last table checks where a
 * message's error is taken from.
 */
import { describe, expect, test } from "vitest";
import { type MessageContent, messageContentFromJson, storedMessageContent } from "./MessageContent";
import { messageError } from "./messageParts";

const shared = { sender: "user", partial: false, local_create_at: 5 };
const textMessage = { type: 4, ...shared, message: "Hi", is_local_hint_message: false };

/**
 * The cast lets a test look at fields of one kind of message without first narrowing the union.
 */
const reading = (json: object) => messageContentFromJson(json) as MessageContent & Record<string, unknown>;
const rewriting = (json: object) => JSON.parse(storedMessageContent(reading(json)));

test("a text message is written with every key, a picture with those that are set", () => {
  // The order counts too. `partial` keeps its place among the shared fields although the text
  // record redefines it, since overriding a spread key doesn't move it.
  expect(Object.keys(rewriting({ ...textMessage, error: { code: 500.9, msg: "x" } }))).toEqual(
    `type fallback_msg sender partial at_bot_info local_create_at error chat_model co message quote_content
    skill_card_type agent_status agent_statuses sources suggestions use_model is_local_hint_message is_video_summary
    highlights is_read_enhance example_slug`.split(/\s+/),
  );
  // The picture's record doesn't ask for nulls, so unset fields such as `image_task_id` must stay
  // away from the result.
  const picture = { type: 8, ...shared, image_url: "u", message: "", pending: true };
  expect(rewriting(picture)).toEqual(picture);
});

test("a skill card is a text message whose skill tells the card", () => {
  // Type 11 shares the record of type 4, whose type codec gives 4 whatever the JSON says. Written
  // again, the card therefore has type 4.
  expect(reading({ ...textMessage, type: 11, skill_card_type: "mind_map" })).toMatchObject({
    type: 4,
    skillCardType: "mind_map",
  });
});

// None of these numbers has a record. The value reports type 0, but the whole JSON is kept as
// text, so the original number and unknown keys such as `whatever` survive.
test.each([0, 1, 2, 3, 6, 7, 12, 99])("a message of type %i passes through unread", (type) => {
  const json = { type, fallback_msg: "Not here", whatever: [1] };
  expect(reading(json)).toMatchObject({ type: 0, fallbackMsg: "Not here" });
  expect(rewriting(json)).toEqual(json);
});

test("older attachments hold a single file", () => {
  const attachment = { type: 9, ...shared, message: "", file_info: { file_name: "old" } };
  expect(reading(attachment).fileInfos).toEqual([{ fileName: "old" }]);
  // An empty list is still a list: only a missing or null `file_infos` is replaced by the single
  // file.
  expect(reading({ ...attachment, file_infos: [] }).fileInfos).toEqual([]);
});

test("compared answers live in the service's item", () => {
  const data = { type: "compare", content: "", compare_payload: [] };
  const message = reading({ type: 10, ...shared, co: { id: 12.9, data } });
  expect(message).toMatchObject({ co: { id: 12 }, content: { comparePayload: [] } });
  // Writing puts `content` over the item's old data, so the changed answer must win, and the
  // payload that it no longer has becomes null.
  const changed = { ...message, content: { type: "compare", content: "new" } } as MessageContent;
  expect(JSON.parse(storedMessageContent(changed)).co.data).toMatchObject({ content: "new", compare_payload: null });
});

describe("unreadable is", () => {
  // The first two cases fail before a record is chosen. A null `partial` fails for an attachment,
  // whereas the text record has false as its default.
  test.each([
    ["no type", { ...textMessage, type: undefined }],
    ["a type with a fraction", { ...textMessage, type: 4.5 }],
    ["an unknown sender", { ...textMessage, sender: "system" }],
    ["an unknown skill card", { ...textMessage, skill_card_type: "new" }],
    ["a text without its mark for hints", { ...textMessage, is_local_hint_message: undefined }],
    [
      "an attachment that doesn't tell whether it is a part",
      { type: 9, ...shared, partial: null, message: "", file_infos: [] },
    ],
    ["compared answers without an item", { type: 10, ...shared }],
    ["an item with a date that is none", { ...textMessage, co: { created_at: "page 1" } }],
    ["a source without its text", { ...textMessage, sources: [{ key: "1", source_type: "article", data: {} }] }],
  ])("%s", (_name, json) => {
    expect(() => reading(json)).toThrow(/expected/);
  });
});

test("unknown kinds of steps and sources read as unknown", () => {
  const message = {
    ...textMessage,
    agent_statuses: [{ type: "dancing", metadata: { thinking_time: 12.7 } }],
    sources: [{ key: "1", source_type: "dream", data: { text: "" } }],
  };
  // Kinds of steps and sources have a fallback, unlike the sender above. Whole numbers drop their
  // fraction, so 12.7 becomes 12.
  expect(reading(message)).toMatchObject({
    agentStatuses: [{ type: "unknown", metadata: { thinkingTime: 12 } }],
    sources: [{ sourceType: "unknown" }],
  });
});

// The message's own error wins over the one in `extra`. The latter counts only if it is JSON with
// both code and msg; otherwise there is no error, and nothing is thrown.
test.each([
  [{ code: 1, msg: "own" }, '{"code":500,"msg":"x"}', { code: 1, msg: "own" }],
  [undefined, '{"code":500.9,"msg":"x"}', { code: 500, msg: "x" }],
  [undefined, '{"code":500}', undefined],
  [undefined, "no JSON", undefined],
  [undefined, undefined, undefined],
])("the error of a message: %j, beside it %s", (error, extra, expected) => {
  expect(messageError({ content: reading({ ...textMessage, error }), extra })).toEqual(expected);
});
