/*
 * Plays scripted streams, one per bot, through a real CompareReply and checks the answers it
 * publishes. `compare` builds the reply and looks up its part by the reply's id, `streamOf` turns
 * each script into a stream, and `answers` reads the part's current message. Service calls end in
 * `executeRequest`, which all tests share, so its count shows whether a finished comparison was
 * synced.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { builtInPersonaBot } from "../../../data/records/builtInPersonaBot";
import { customBotFromChatBot } from "../../../data/records/ChatBot";
import { CompareBotData } from "../../../data/records/ChatItemData";
import type { CompareMessageData } from "../../../data/records/MessageContent";
import { registerFakeServices } from "../../../foundation/fakeServices";
import type { ChatStream } from "../../../foundation/requests/StreamingApiClient";
import { replaceService } from "../../../foundation/services";
import { ConversationSync } from "../../ConversationSync";
import { newMessage } from "../../newMessage";
import type { OpenConversation } from "../../OpenConversation";
import type { ChatStreamItem } from "../ChatStreamItem";
import { ReplyPartNotifier } from "../ReplyPartNotifier";
import { CompareReply } from "./CompareReply";

/**
 * A partial item is laid over an empty text, while an Error stands for a connection that broke and
 * arrives without any item.
 */
type Event = Partial<ChatStreamItem> | Error;

/** Gives these events and then ends, or stays open until it is cancelled. */
function streamOf(events: readonly Event[], staysOpen: boolean): ChatStream<ChatStreamItem> {
  // The promise below runs its executor at once, so `cancel` already holds the resolver when the
  // returned object picks it up.
  let cancel = () => {};
  const cancelled = new Promise<void>((resolve) => {
    cancel = resolve;
  });
  return {
    cancel,
    async *[Symbol.asyncIterator]() {
      for (const event of events) yield event instanceof Error ? { error: event } : { item: { text: "", ...event } };
      // Without this wait the stream would end by itself and CompareReply would close the answer
      // before a test could stop it.
      if (staysOpen) await cancelled;
    },
  };
}

const executeRequest = vi.fn(async () => ({ code: 0, msg: "", data: undefined }));

// The mock outlives a single test, so its calls are cleared. Otherwise the count in the last test
// would include syncs from the tests before it.
beforeEach(() => {
  registerFakeServices();
  replaceService("apiClient", () => ({ executeRequest }) as never);
  replaceService("chatItemStore", () => ({ saveGrowingReply: async () => true }) as never);
  executeRequest.mockClear();
});

/**
 * Each inner list is the script of one bot, and its place is also the place of the answer in the
 * payload. Two lists give `answer-0` and `answer-1`, and `ask(1)` plays the second.
 */
function compare(streams: readonly (readonly Event[])[], { staysOpen = false, isIncognito = false } = {}) {
  const answer = (_: unknown, index: number): CompareBotData => ({
    ...{ conversationId: "c", itemId: `answer-${index}`, itemType: "reply", parentItemId: "p" },
    data: { content: "", atBotInfo: customBotFromChatBot(builtInPersonaBot()) },
  });
  const data = { type: "compare", content: "", compare_payload: streams.map(answer).map(CompareBotData.write) };
  const message = newMessage({ itemType: "reply", data }) as CompareMessageData;
  const record = { id: "c", isIncognito } as OpenConversation["record"];
  // A real ConversationSync runs here, so a sync gets as far as the faked client. Its promise is
  // dropped, so a test has to poll for the outcome.
  const sync: OpenConversation["sync"] = (messages) => void new ConversationSync().sync(record, messages);
  const reply = new CompareReply({ record, sync } as OpenConversation, {
    message,
    ask: (index) => streamOf(streams[index]!, staysOpen),
    before: [],
  });
  const part = ReplyPartNotifier.find(reply.replyId) as ReplyPartNotifier<CompareMessageData>;
  // Each update puts a new message into the part, so this reads it afresh at every call.
  const answers = () =>
    part.message.content.comparePayload!.map(({ data, generating }) => [data.content, data.type, generating]);
  return { reply, part, answers };
}

const done = { finished: true };
const lost = new Error("offline");

test("a bot that fails says why, keeps what it had said, and the others go on", async () => {
  const refused = { error: { code: 30502, msg: "Too many" } };
  const { reply, part, answers } = compare([
    [{ text: "a" }, { text: "b" }, done],
    [lost],
    [{ text: "c" }, refused],
    [refused, { text: "d" }, done],
    [],
    [{ text: "e", finished: true, partialStart: true }, { text: "f" }, done], // in two parts
  ]);
  // Three of the six answers end with an error (places 1, 2 and 4), so the comparison as a whole
  // has none. The fourth bot's refusal is forgotten when "d" arrives, and the third keeps "c" as
  // its content though its type is error. The sixth goes on after its first `finished` because
  // that item also has `partialStart`.
  await reply.start();
  expect(answers()).toEqual([
    ["ab", "text", false],
    ["(-234) Network error", "error", false],
    ["c", "error", false],
    ["d", "text", false],
    ["(-234) Network error", "error", false],
    ["ef", "text", false],
  ]);
  expect([reply.error, part.message.content.content]).toEqual([undefined, "ab"]);
});

test.each([
  ["as soon as the last bot fails, too", [lost], -234],
  ["unless one goes on after its fault", [{ error: { code: 30502, msg: "" } }, { text: "d" }, done], undefined],
])("a comparison has failed %s", async (_, events, code) => {
  // The first bot is always lost. If the second is too, two errors stand against two answers and
  // the first one's code, -234, is reported. If the second goes on to say "d", its error is
  // deleted, and one against two leaves the comparison without an error.
  const { reply } = compare([[lost], events]);
  await reply.start();
  expect(reply.error?.code).toBe(code);
});

test.each([
  ["reaches the service", false, 1],
  ["stays on the device in a temporary chat", true, 0],
])("a stop ends every bot's wait; what there is %s", async (_, isIncognito, synced) => {
  const { reply, answers } = compare([[{ text: "Half an" }], []], { staysOpen: true, isIncognito });
  const ended = reply.start();
  // The text must have arrived before the stop, since a stopped answer counts as normal only if it
  // has content.
  await vi.waitFor(() => expect(answers()[0]).toEqual(["Half an", "text", true]));
  // Stopping settles all answers in the same call, so they are checked without a wait. When the
  // cancelled streams end later, they find their answers no longer generating and change nothing.
  reply.stop();
  expect(answers()).toEqual([
    ["Half an", "text", false],
    ["Canceled while texting. Please retry.", "error", false],
  ]);
  // `start` waits for both streams, so it can resolve only because `stop` cancels them.
  await ended;
  await vi.waitFor(() => expect(executeRequest).toHaveBeenCalledTimes(synced));
});
