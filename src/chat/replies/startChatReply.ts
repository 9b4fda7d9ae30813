import type { AtBotInfo } from "../../data/records/AtBotInfo";
import type { ChatBot } from "../../data/records/ChatBot";
import { parentItemIdOf } from "../../data/records/ChatItem";
import { digestOf } from "../../data/records/digestOf";
import type { MessageData } from "../../data/records/MessageContent";
import { skillOf } from "../../data/records/skillCard";
import { AppBotUid, ChatItemCmdItemType, MessageType } from "../../foundation/enumerations";
import { logWarning } from "../../foundation/log/logger";
import type { ChatMessageList } from "../ChatMessageList";
import type { ChatInput } from "../input/ChatInput";
import { questionData } from "../input/questionData";
import type { MessageItemViewModel } from "../MessageItemViewModel";
import { rootId } from "../messageTree";
import { newMessage } from "../newMessage";
import type { OpenConversation } from "../OpenConversation";
import { buildChatRequest, type ChatTurn } from "./buildChatRequest";
import { chosenModel, chosenOptions } from "./chosenOptions";
import { isGpt4Family } from "./modelOfReply";
import { newOpening } from "./newOpening";
import { postStream } from "./postStream";
import type { ReplyOptions } from "./ReplyOptions";
import { hasSearched, searchesTheWeb } from "./searchesTheWeb";
import { TextReply } from "./TextReply";

interface Turn extends ChatTurn {
  /** What the device doesn't have yet either. */
  readonly newMessages: readonly MessageData[];
}

/**
 * The one way to a text from the chat's bot. An input asks a new question, or another version of a sent one. Options
 * alone ask the last question again: its answer becomes a further version, and one without an answer gets its first.
 * Resolves when question and answer have their places, and throws a `NotSentError` when they can't have them.
 */
export async function startChatReply(
  conversation: OpenConversation,
  bot: ChatBot | undefined,
  wanted: ChatInput | ReplyOptions,
): Promise<void> {
  const turn = "text" in wanted ? newTurn(conversation, bot, wanted) : repeatedTurn(conversation, bot, wanted);
  if (!turn) return;
  const { request, message } = buildChatRequest(conversation.record, turn, bot?.toolData);
  const reply = new TextReply(conversation, message, () => postStream("/custom_bot/chat", request));
  const changes = "text" in wanted ? { updatedAtMs: Date.now(), digest: digestOf(wanted.text) } : undefined;
  await conversation.startReply(reply, [...turn.newMessages, message], changes);
}

function newTurn({ record, messageList }: OpenConversation, bot: ChatBot | undefined, input: ChatInput): Turn {
  const { id: conversationId, botUid } = record;
  const { editedMessage, atBot } = input;
  const chosen = chosenOptions(botUid, atBot);
  const { chatModel = chosen.chatModel, knowledgeSource = chosen.knowledgeSource } = input;
  const { shownItems } = messageList;
  const above = editedMessage ? messageList.rowAbove(editedMessage.co?.itemId ?? "") : shownItems.at(-1);
  const opening = shownItems.length === 0 ? [newOpening(conversationId, bot)] : [];
  const parent = opening[0] ?? above?.data;
  const question = newMessage({
    conversationId,
    itemType: ChatItemCmdItemType.question,
    parentItemId: parent?.co?.itemId ?? rootId,
    data: questionData({ ...input, chatModel }),
    userId: parent?.co?.userId,
  });
  const newMessages = [...opening, question];
  const searches = knowledgeSource !== undefined && !atBot && searchesTheWeb(botUid, messageList);
  return {
    question,
    newMessages,
    unknown: [...unknownUpTo(above, messageList), ...newMessages],
    chatModel,
    knowledgeSource,
    useModel: input.useModel ?? (chatModel ? "gpt-4" : modelOf(botUid, bot, atBot)),
    webSearch: input.webSearch ?? (searches ? "on" : "off"),
    skill: input.skill,
  };
}

function repeatedTurn(
  { record, messageList }: OpenConversation,
  bot: ChatBot | undefined,
  options: ReplyOptions,
): Turn | undefined {
  const { botUid } = record;
  const asked = messageList.lastQuestion;
  const last = messageList.shownItems.at(-1);
  if (!asked?.data || !last?.data) {
    logWarning("message", "lastMessage is null or not user message");
    return undefined;
  }
  const replaced = last === asked ? undefined : last.data;
  const isKnown = replaced && !replaced.error && hasAnswer(replaced) && parentItemIdOf(asked.data.co) !== rootId;
  const answeredBy = options.atBot ?? (replaced ?? asked.data).atBotInfo;
  const replacedText = replaced?.type === MessageType.qaText ? replaced : undefined;
  const chosen = chosenOptions(botUid, answeredBy);
  // The choice is one for the persona's own answers.
  const chatModel = botUid === AppBotUid.persona && !answeredBy ? chosen.chatModel : asked.data.chatModel;
  const staysStronger = replacedText && isGpt4Family(replacedText) && chatModel === asked.data.chatModel;
  const searches = (replacedText && hasSearched(replacedText)) || searchesTheWeb(botUid, messageList);
  return {
    question: asked.data,
    replaced,
    newMessages: [],
    atBot: options.atBot,
    unknown: isKnown ? [] : unknownUpTo(asked, messageList),
    chatModel: options.chatModel ?? chatModel,
    knowledgeSource: options.knowledgeSource ?? chosen.knowledgeSource,
    useModel: options.useModel ?? (staysStronger ? "gpt-4" : modelOf(botUid, bot, answeredBy)),
    webSearch: options.webSearch ?? (searches ? "on" : "off"),
    skill: options.skill ?? skillOf(asked.data),
  };
}

/** The messages down to this one that may never have reached the service, since no word of an answer came. */
function unknownUpTo(row: MessageItemViewModel | undefined, list: ChatMessageList): MessageData[] {
  if (!row?.data) return [];
  if (!row.isFromUser && !row.isOpening && hasAnswer(row.data)) return [];
  return [...unknownUpTo(list.rowAbove(row.id), list), row.data];
}

/** Compared answers, spoken ones and new ones about a page may have stayed on the device, so they go along. */
function hasAnswer(reply: MessageData): boolean {
  if (reply.type === MessageType.compare) return false;
  const wasSpoken = reply.co?.data?.content; // what is written here begins without words
  if (reply.type === MessageType.qaText && (reply.isReadEnhance || wasSpoken) && (reply.co?.id ?? -1) < 0) return false;
  return reply.type !== MessageType.qaText || reply.message !== "";
}

/** The chat's current model, by the service's name for it. */
function modelOf(botUid: string, bot: ChatBot | undefined, atBot: AtBotInfo | undefined): string | undefined {
  const chosen = atBot ? undefined : chosenModel(botUid);
  return chosen?.useModel ?? (botUid === AppBotUid.genius ? "gpt-4" : bot?.toolData?.useModel);
}
