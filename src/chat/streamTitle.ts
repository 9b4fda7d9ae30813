import { clientLocale } from "../foundation/device/clientLocale";
import { services } from "../foundation/services";
import { newId } from "./newId";
import { postStream } from "./postStream";

/** Lets the service name a conversation. Answers the title again and again while it grows. */
export async function* streamTitle(conversationId: string): AsyncGenerator<string> {
  const stream = postStream("/generate/gen", {
    task_uid: newId("task"),
    task_type: "gen_title",
    language: services.configManager.readConfigValue("currentRespondLanguage", "auto"),
    locale: clientLocale(),
    data: { conversation_id: conversationId },
  });
  let title = "";
  for await (const { item } of stream) {
    if (!item || item.error) return;
    title += item.text;
    yield title;
    if (item.finished) return;
  }
}
