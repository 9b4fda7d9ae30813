import { ConversationReadingInfoDataType } from "../../foundation/enumerations";
import type { ConversationEntityExtra } from "../records/ConversationEntityExtra";
import type { ConversationListItem } from "../records/ConversationListItem";
import { digestOf } from "../records/digestOf";
import type { ConversationEntity } from "../tables/coreTables";

/** A conversation of the service as a row. What the service doesn't tell is taken from the stored extra. */
export function conversationRowFromListItem(
  item: ConversationListItem,
  botUid = item.chatBotUid ?? "",
  stored?: ConversationEntityExtra,
): Omit<ConversationEntity, "isIncognito"> {
  const article = item.readEnhanceArticle ?? stored?.readEnhanceArticle;
  const reading = item.infoData?.readingInfo ?? stored?.infoData?.readingInfo;
  const { pdf, web } = ConversationReadingInfoDataType;
  return {
    id: item.conversationId ?? "",
    isLocal: false,
    botUid,
    botName: item.chatBotName,
    botAvatarUrl: item.chatBotLogoUrl,
    // The service may not have the title yet, and has no words for a reply that was stopped before its first one.
    title: item.title || undefined,
    digest: digestOf(item.lastMessage ?? "") || undefined,
    createdAtMs: item.createdAt ?? 0,
    updatedAtMs: item.updatedAt ?? 0,
    origin: item.origin,
    originPageTitle: item.originPageTitle,
    isFavorite: item.isFavorite ?? false,
    extra: {
      ...stored,
      readEnhanceArticle: { title: article?.title ?? "", url: article?.url ?? "" },
      infoData: { readingInfo: { ...reading, type: reading?.type === pdf ? pdf : web } },
    },
  };
}
