import { logError } from "../../foundation/log/logger";
import {
  anyJson,
  closedEnum,
  flag,
  integer,
  isObject,
  lenientList,
  list,
  optional,
  type RecordOf,
  record,
  text,
  withDefault,
} from "../../foundation/record";

/** What the search agent sends and the service stores, as it comes over its socket and in a stored run. */

export const AgentStatus = { running: "running", waiting: "waiting", ended: "ended", paused: "paused" } as const;
export type AgentStatus = (typeof AgentStatus)[keyof typeof AgentStatus];

/** A page that the agent has found. Answers name it by its number. */
export const AgentSource = record("AgentSource", {
  title: optional(text),
  siteName: optional(text),
  favicon: optional(text),
  url: optional(text),
  snippet: optional(text),
  idx: optional(integer),
});
export type AgentSource = RecordOf<typeof AgentSource>;

/** Something to open or to download. */
const AgentCard = record("AgentCard", {
  title: text,
  desc: optional(text),
  cover: text,
  url: text,
  action: closedEnum({ open: "open", download: "download" } as const),
});

const AgentModelInfo = record("AgentModelInfo", { model: text, message: text, count: withDefault(integer, 0) });

/** One step of the agent's work. */
const AgentAnswer = record("AgentAnswer", {
  message: withDefault(text, ""),
  icon: withDefault(text, ""),
  hidden: optional(flag),
  tags: withDefault(list(text), []),
  images: withDefault(list(text), []),
  searchResults: withDefault(list(AgentSource), []),
  text: withDefault(text, ""),
  isMarkdown: optional(flag),
  textType: optional(text),
  draftTitle: optional(text),
  attachments: withDefault(lenientList(AgentCard), []),
  costInfo: optional(AgentModelInfo),
});

const AgentError = record("AgentError", { name: text, message: text });

/** A question of the agent: some choices, and room for other words. */
const AgentAskForm = record("AgentAskForm", {
  q: text,
  options: withDefault(list(text), []),
  placeholder: withDefault(text, ""),
});
export type AgentAskForm = RecordOf<typeof AgentAskForm>;

const AgentClientAction = record("AgentClientAction", {
  action: closedEnum({
    clientSearch: "client_search",
    readScreen: "read_screen",
    search: "search",
    ask: "ask",
  } as const),
  missionId: text,
  skillName: text,
  questions: withDefault(list(AgentAskForm), []),
});

const head = {
  id: integer,
  action: withDefault(closedEnum({ create: "create", update: "update", append: "append" } as const), "create"),
};
const feedbackKinds = {
  text: record("AgentTextFeedback", { ...head, data: text }),
  stage: record("AgentStageFeedback", { ...head, data: AgentAnswer }),
  error: record("AgentErrorFeedback", { ...head, data: AgentError }),
  client_action: record("AgentClientActionFeedback", { ...head, data: AgentClientAction }),
} as const;
type FeedbackKinds = typeof feedbackKinds;
type FeedbackType = keyof FeedbackKinds;
const FeedbackType = closedEnum({
  text: "text",
  stage: "stage",
  error: "error",
  clientAction: "client_action",
} as const);

export type FeedbackOf<Type extends FeedbackType> = { readonly type: Type } & RecordOf<FeedbackKinds[Type]>;
/** A piece of the agent's output. Later ones with its id change or lengthen it. */
export type AgentFeedback = { [Type in FeedbackType]: FeedbackOf<Type> }[FeedbackType];

export const AgentFeedback = {
  read(json: unknown): AgentFeedback {
    const fields = isObject(json) ? json : {};
    const type = FeedbackType.read(fields.type);
    const data = type !== "text" && typeof fields.data === "string" ? JSON.parse(fields.data) : fields.data;
    return { type, ...feedbackKinds[type].read({ ...fields, data }) } as AgentFeedback;
  },
};

/** What the socket brings and the app follows. */
export type AgentEvent = { readonly status: AgentStatus } | { readonly feedback: AgentFeedback };

const AgentMessageType = closedEnum({
  statusChange: "status_change",
  feedback: "feedback",
  clientAction: "client_action",
  cancel: "cancel",
  resume: "continue",
  input: "input",
  init: "init",
} as const);
const StatusMessage = record("AgentStatusMessage", {
  data: record("AgentStatusData", { status: closedEnum(AgentStatus) }),
});
const FeedbackMessage = record("AgentFeedbackMessage", { data: anyJson });

function readMessage(json: unknown): readonly AgentEvent[] {
  const type = AgentMessageType.read(isObject(json) ? json.type : undefined);
  if (type === "status_change") return [StatusMessage.read(json).data];
  return type === "feedback" ? [{ feedback: AgentFeedback.read(FeedbackMessage.read(json).data) }] : [];
}

/** Reads a message or a list of them. One that can't be read costs only itself. */
export function readAgentPayload(payload: unknown): readonly AgentEvent[] {
  if (payload === "") return [];
  return attempt(() =>
    [JSON.parse(text.read(payload))].flat().flatMap((message) => attempt(() => readMessage(message))),
  );
}

function attempt(read: () => readonly AgentEvent[]): readonly AgentEvent[] {
  try {
    return read();
  } catch (error) {
    logError("SearchAgent", "decode message error", error);
    return [];
  }
}
