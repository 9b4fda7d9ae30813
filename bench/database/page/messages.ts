/*
 * Makes the messages that the ways of storing are compared with; fresh random ids let repeated
 * calls add messages instead of colliding on the unique index.
 */
import { textMessageDataInit } from "../../../src/data/records/messageDataInit";

export type Message = ReturnType<typeof makeMessages>[number];

/** New messages of a conversation, each an answer of some 700 letters. */
export function makeMessages(talker: string, count: number) {
  return Array.from({ length: count }, (_, index) => {
    const itemId = `item:${crypto.randomUUID()}`;
    const co = { conversationId: talker, itemId, parentItemId: `item:${crypto.randomUUID()}`, itemType: "reply" };
    // The phrase has 38 letters, so 18 of them make 684 after the number.
    const message = `${index} ${"Some words of an answer that goes on. ".repeat(18)}`;
    const content = textMessageDataInit({ sender: "bot", message, co });
    return { msgUid: itemId, sender: talker, receiver: "u1", talker, timeStampMs: index, type: content.type, content };
  });
}
