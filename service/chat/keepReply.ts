import type { StreamItem } from "../Answer";
import type { ChatItem } from "../State";
import type { UserConversation } from "./UserConversation";

/**
 * Keeps a reply while it goes out, so that a cut one holds what was sent. An item with `partial_start` is the last one
 * of its message: what follows is a further message under it, with the ids ID-1, ID-2 and so on.
 */
export function keepReply(
  conversation: UserConversation,
  reply: Pick<ChatItem, "item_id" | "parent_item_id" | "data">,
): (item: StreamItem) => void {
  let message = reply;
  let furtherMessages = 0;
  return (item) => {
    // It may have been deleted while the reply was going out.
    if (!conversation.exists) return;
    const start = { ...message, item_type: "reply", data: { ...message.data, type: "text", content: "" } };
    const { data } = conversation.add(start);
    conversation.changeData(message.item_id, withItem(data, item));
    if (item.partial_start) {
      furtherMessages += 1;
      message = {
        item_id: `${reply.item_id}-${furtherMessages}`,
        parent_item_id: message.item_id,
        data: reply.data,
      };
    }
  };
}

function withItem(data: ChatItem["data"], item: StreamItem): ChatItem["data"] {
  const content = `${data.content}${item.text ?? ""}`;
  // An error has no place beside the text that came before it.
  if (item.error && !content) return { ...data, type: "error", content: item.error.msg };
  const steps = (data.agent_status ?? []) as unknown[];
  return {
    ...data,
    content,
    ...(item.agent_status && { agent_status: [...steps, item.agent_status] }),
    ...(item.sources && { sources: item.sources }),
    ...(item.suggestions && { suggestions: item.suggestions }),
  };
}
