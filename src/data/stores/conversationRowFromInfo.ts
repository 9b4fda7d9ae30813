import { AppBotUid } from "../../foundation/enumerations";
import type { ConversationDetail } from "../records/ConversationListItem";
import type { ConversationEntity } from "../tables/coreTables";
import { conversationRowFromListItem } from "./conversationRowFromListItem";

/** A conversation that the device didn't have, as a row to be stored. */
export function conversationRowFromInfo({ lastMessageTime, ...info }: ConversationDetail): ConversationEntity {
  return {
    ...conversationRowFromListItem(info, info.chatBotUid || AppBotUid.persona),
    isIncognito: false,
    extra: { infoData: info.infoData, readEnhanceArticle: info.readEnhanceArticle },
  };
}
