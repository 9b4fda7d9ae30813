import { currentAccount } from "../../foundation/account";
import { GenTitlePromptCmdTaskType, newTask } from "./newTask";
import { postStream } from "./postStream";

/** Lets the service name a conversation. Yields the title again and again while it grows. */
export async function* streamTitle(conversationId: string): AsyncGenerator<{ title: string; isWhole: boolean }> {
  const account = currentAccount.value;
  const data = { conversation_id: conversationId };
  let title = "";
  for await (const { item } of postStream("/generate/gen", { ...newTask(GenTitlePromptCmdTaskType.genTitle), data })) {
    if (!item || item.error) return;
    title += item.text;
    yield { title, isWhole: item.finished === true };
    if (item.finished) return;
  }
  // Without an end mark the stream's end counts. One that breaks off has an error, unless it ends with its account.
  if (title && !account.hasEnded) yield { title, isWhole: true };
}
