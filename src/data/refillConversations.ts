import { services } from "../foundation/services";
import { getConversationList } from "./requests/getConversationList";

/** Lists the conversations anew after the device has lost them. Their messages come when one is opened. */
export async function refillConversations(): Promise<void> {
  const { data } = await getConversationList({ limit: 1000, offset: 0 });
  await services.conversationRepository.insertOrUpdateConversationList(data?.itemsList ?? []);
}
