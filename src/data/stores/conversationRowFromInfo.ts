import { AppBotUid } from "../../foundation/enumerations";
import type { ConversationDetail } from "../records/ConversationListItem";
import { digestOf } from "../records/digestOf";
import type { ConversationEntity } from "../tables/coreTables";

/** A conversation that the device didn't have, as a row to be stored. */
export function conversationRowFromInfo(info: ConversationDetail): ConversationEntity {
  return {
    id: info.conversationId ?? "",
    isLocal: false,
    botUid: info.chatBotUid || AppBotUid.persona,
    botName: info.chatBotName,
    title: info.title || undefined,
    digest: digestOf(info.lastMessage ?? "") || undefined,
    createdAtMs: info.createdAt ?? 0,
    updatedAtMs: info.updatedAt ?? 0,
    origin: info.origin,
    originPageTitle: info.originPageTitle,
    isFavorite: info.isFavorite ?? false,
    isIncognito: false,
    extra: { infoData: info.infoData, readEnhanceArticle: info.readEnhanceArticle },
  };
}
