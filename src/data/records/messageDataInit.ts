/*
 * Builds the fields that a new message starts with; the variant for text adds its own flags to the
 * general one.
 */
import { MessageType } from "../../foundation/enumerations";
import type { MessageData, TextMessageData } from "./MessageContent";

type Shared = Pick<MessageData, "sender" | "atBotInfo" | "chatModel" | "co"> & { readonly partial?: boolean };

/** What every message made on the device begins with. */
export function messageDataInit<Type extends MessageData["type"], Given extends Shared>(type: Type, given: Given) {
  // What follows the spread wins, so `given` can't replace `type` or the creation time, and an
  // absent `partial` becomes false.
  return { ...given, type, partial: given.partial ?? false, localCreateAt: Date.now() };
}

type TextParts = Pick<TextMessageData, "message" | "quoteContent" | "skillCardType">;

export function textMessageDataInit(given: Shared & TextParts): TextMessageData {
  return {
    ...messageDataInit(MessageType.qaText, given),
    isLocalHintMessage: false,
    isVideoSummary: false,
    isReadEnhance: false,
  };
}
