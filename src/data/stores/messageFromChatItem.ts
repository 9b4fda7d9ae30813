/*
 * Turns one chat item of the service into the content that the app keeps for a message. The item's
 * data is parsed first, and its type then picks one of three forms: a comparison, a text with
 * files, or a plain text with its extras. A comparison keeps the whole item as co, the other forms
 * keep it without its agent steps. A parse error isn't caught here, so the caller decides what an
 * unreadable item costs.
 */
import { ChatItemCmdItemType, ChatItemDataType, MessageSender, MessageType } from "../../foundation/enumerations";
import { joinSteps } from "../records/agentSteps";
import type { ChatItem } from "../records/ChatItem";
import { ChatItemData } from "../records/ChatItemData";
import type { FileInfo } from "../records/FileInfo";
import { extensionOf } from "../records/fileType";
import type { MessageData } from "../records/MessageContent";
import { messageDataInit, textMessageDataInit } from "../records/messageDataInit";

/** A message of the service in the app's own form. Fails when the item can't be read. */
export function messageFromChatItem(item: ChatItem): MessageData {
  const data = ChatItemData.read(item.data ?? {});
  const sender = item.itemType === ChatItemCmdItemType.question ? MessageSender.user : MessageSender.bot;
  if (data.type === ChatItemDataType.compare) {
    return { ...messageDataInit(MessageType.compare, { sender, co: item }), content: data };
  }
  const shared = { sender, co: withoutSteps(item), atBotInfo: data.atBotInfo, chatModel: data.chatModel };
  const fileInfos = filesOf(data);
  // A file type that yields no file, such as a picture with text but no address, goes on as plain
  // text.
  if (fileInfos.length) {
    // The content of a plain picture is its address, which pictureAt has already taken up.
    const message = data.type === ChatItemDataType.image ? "" : data.content;
    return { ...messageDataInit(MessageType.qaFileText, shared), message, fileInfos };
  }
  const isVideoSummary = data.type === ChatItemDataType.videoSummary && data.videoSummaryInfo !== undefined;
  return {
    ...textMessageDataInit({ ...shared, message: data.content, quoteContent: data.quoteContent || undefined }),
    skillCardType: data.type === ChatItemDataType.skillCard ? data.skillCardInfo : undefined,
    agentStatuses: data.agentStatus && joinSteps(data.agentStatus),
    sources: data.sources?.length ? data.sources : undefined,
    suggestions: data.suggestions,
    useModel: data.useModel,
    isVideoSummary,
    highlights: isVideoSummary ? data.videoSummaryInfo : undefined,
    isReadEnhance: data.type === ChatItemDataType.readEnhance,
  };
}

/** The message has them in fewer pieces. */
function withoutSteps(item: ChatItem): ChatItem {
  // The item still has the service's own key names, hence agent_status here and agentStatus in the
  // parsed data. The rest pattern makes a copy, so the caller's item keeps its steps.
  const { agent_status: _steps, ...data } = item.data ?? {};
  return item.data ? { ...item, data } : item;
}

function filesOf({ type, content, imgUrl, fileInfo, fileInfos }: ChatItemData): readonly FileInfo[] {
  switch (type) {
    case ChatItemDataType.image:
      return [pictureAt(content)];
    case ChatItemDataType.imageWithText:
      return imgUrl ? [pictureAt(imgUrl)] : [];
    case ChatItemDataType.fileWithText:
      // The list wins over the single file, which counts only where there is no list.
      return fileInfos ?? (fileInfo ? [fileInfo] : []);
    default:
      return [];
  }
}

function pictureAt(url: string): FileInfo {
  // Query and fragment are cut off before the name is taken: "a/cat.png?w=200" gives the path
  // "a/cat.png" and the name "cat.png", while fileUrl keeps the full address.
  const [path = ""] = url.split(/[?#]/);
  return {
    fileChunks: 0,
    fileExt: extensionOf(path),
    fileName: path.slice(path.lastIndexOf("/") + 1),
    fileSize: 0,
    fileTokens: 0,
    fileUid: "",
    fileUrl: url,
  };
}
