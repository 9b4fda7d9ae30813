import type { TextMessageData } from "../../data/records/MessageContent";
import type { ModelInfo } from "../../data/records/ModelInfo";
import { services } from "../../foundation/services";

/** The name by which the service knows the model that wrote a reply. */
export function modelNameOf({ useModel, co }: TextMessageData): string | undefined {
  const name = useModel || co?.data?.use_model;
  return typeof name === "string" && name ? name : undefined;
}

/** Whether the stronger model wrote a reply. */
export function isGpt4Family(reply: TextMessageData): boolean {
  if (reply.chatModel !== undefined) return reply.chatModel === "gpt_4o";
  return ["gpt-4", "gpt-4v"].includes(modelNameOf(reply) ?? "");
}

/** One of the better models that bots may use, by its key or the service's name for it. */
export function findCustomBotModel(name: string): ModelInfo | undefined {
  const { advance = [] } = services.appConfigManager.customBotModelList.value ?? {};
  return advance.find(({ key, useModel }) => key === name || useModel === name);
}
