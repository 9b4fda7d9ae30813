import { closedEnum, flag, isObject, lenientList, list, type RecordOf, record, text } from "../../foundation/record";
import { serviceCall } from "../../foundation/requests/serviceCall";
import { AgentFeedback, AgentStatus } from "./agentMessages";

/** A question of the user, or a piece of the agent's output. */
type AgentTaskMessage = { readonly question: string } | { readonly feedback: AgentFeedback };

const AgentTaskMessage = {
  read(json: unknown): AgentTaskMessage {
    const fields = isObject(json) ? json : {};
    if (flag.read(fields.is_feedback)) return { feedback: AgentFeedback.read(fields.data) };
    return { question: text.read(isObject(fields.data) ? fields.data.input : undefined) };
  },
  write: (message: AgentTaskMessage): unknown => message,
};

/** A run as the service keeps it: all that was asked and sent, in order. */
const AgentTaskMessageList = record("AgentTaskMessageList", {
  task: record("AgentTask", { title: text, status: closedEnum(AgentStatus, "ended") }),
  messageList: lenientList(AgentTaskMessage),
});
export type AgentTaskMessageList = RecordOf<typeof AgentTaskMessageList>;

const stored = { fields: { taskId: text }, wholeReply: AgentTaskMessageList, timeout: 15_000 } as const;

export const taskMessageList = serviceCall("GET", "/agent/task_message_list", stored);
/** Of a run that somebody has shared. */
export const sharedMessageList = serviceCall("GET", "/agent/shared_message_list", stored);
export const setShareConfig = serviceCall("POST", "/agent/set_share_config", {
  fields: { taskId: text, public: flag },
});

export const getFaviconList = serviceCall("POST", "/search_agent/get_favicon_list", {
  fields: { hostnameList: list(text) },
  wholeReply: record("FaviconListReply", {
    faviconList: list(record("FaviconEntry", { hostname: text, base64Data: text })),
  }),
  inBackground: true,
});
