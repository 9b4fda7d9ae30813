import type { Member } from "./record";

/**
 * The value sets of the service and the databases that several areas share. In memory a value is its wire text:
 *
 *   item.itemType === ChatItemCmdItemType.question
 *
 * Members stand in their declared order, which is what a database column counts that stores a member's position.
 * A record reads the texts with `openEnum`, or with `closedEnum` where a text that isn't listed is no valid one.
 * A set that one area alone uses stands in that area.
 */

// Chat

export const ChatItemCmdItemType = { guide: "guide", intent: "intent", question: "question", reply: "reply" } as const;
export type ChatItemCmdItemType = Member<typeof ChatItemCmdItemType>;

export const ChatItemDataType = {
  text: "text",
  error: "error",
  unknown: "unknown",
  image: "image",
  videoSummary: "video_summary",
  readEnhance: "read_enhance",
  imageWithText: "image_with_text",
  fileWithText: "file_with_text",
  compare: "compare",
  skillCard: "skill_card",
} as const;
export type ChatItemDataType = Member<typeof ChatItemDataType>;

/** The kind of a message is a number. One that isn't listed is kept and counts as unknown. */
export const MessageType = {
  unknown: 0,
  text: 1,
  image: 2,
  voice: 3,
  qaText: 4,
  qaPhoto: 5,
  qaImage: 6,
  qaImageText: 7,
  qaImageResp: 8,
  qaFileText: 9,
  compare: 10,
  skillCard: 11,
  quote: 12,
} as const;
export type MessageType = (typeof MessageType)[keyof typeof MessageType];

export const MessageStatus = { unknown: 0, failed: 1, sending: 2, sent: 3, received: 4, hasRead: 5 } as const;
export type MessageStatus = (typeof MessageStatus)[keyof typeof MessageStatus];

export const MessageSender = { user: "user", bot: "bot" } as const;
export type MessageSender = Member<typeof MessageSender>;

export const MessageLikeStatus = { like: "like", dislike: "dislike", none: "none" } as const;
export type MessageLikeStatus = Member<typeof MessageLikeStatus>;

export const SkillCardType = { mindMap: "mind_map", artifacts: "artifacts", unknown: "" } as const;
export type SkillCardType = Member<typeof SkillCardType>;

export const AgentStatusType = {
  webSearch: "web_search",
  readImg: "read_img",
  readingUrl: "reading_url",
  drawImgResult: "draw_img_result",
  drawImg: "draw_img",
  calendar: "calendar",
  updateMemory: "update_memory",
  searchMemo: "search_memo",
  textStatus: "text_status",
  searchKnowledge: "search_knowledge",
  skill: "skill",
  skillDebug: "skill_debug",
  thinking: "thinking",
  thinkingDetailStream: "thinking_detail_stream",
  mindMap: "mind_map",
  unknown: "unknown",
} as const;
export type AgentStatusType = Member<typeof AgentStatusType>;

export const ChatSourceType = { webSearch: "web_search", article: "article", unknown: "unknown" } as const;
export type ChatSourceType = Member<typeof ChatSourceType>;

export const ChatCategory = {
  featured: "featured",
  pinned: "pinned",
  recent: "recent",
  uncategorized: "uncategorized",
} as const;
export type ChatCategory = Member<typeof ChatCategory>;

export const ConversationReadingInfoDataType = { web: "web", pdf: "pdf" } as const;
export type ConversationReadingInfoDataType = Member<typeof ConversationReadingInfoDataType>;

// Bots

/** The bots that the app itself knows, by their uids. */
export const AppBotUid = {
  /** The built-in persona, which exists without the service. */
  persona: "tessor",
  genius: "genius",
  artist: "artist",
  makeItMore: "make_it_more_bot",
} as const;

/** The kind of a bot. One without a kind is a chat. */
export const ChatBotConfigCoTyp = { chat: "chat", artist: "artist", im: "im", agent: "agent" } as const;
export type ChatBotConfigCoTyp = Member<typeof ChatBotConfigCoTyp>;

export const SysSkillUidEnum = {
  artifacts: "artifacts",
  bookCalendar: "book_calendar",
  calendarTodo: "calendar_todo",
  chatWithMemo: "chat_with_memo",
  codeInterpreter: "code_interpreter",
  createScheduleTask: "create_schedule_task",
  drawImage: "draw_image",
  memoAccess: "memo_access",
  memory: "memory",
  runTask: "run_task",
  urlReading: "url_reading",
  useCustomMemory: "use_custom_memory",
  webAccess: "web_access",
} as const;
export type SysSkillUidEnum = Member<typeof SysSkillUidEnum>;

// Files, tools and tabs

export const FileAttachmentUploadStatus = {
  notUploaded: "not_uploaded",
  pending: "pending",
  uploading: "uploading",
  uploaded: "uploaded",
  failed: "failed",
} as const;
export type FileAttachmentUploadStatus = Member<typeof FileAttachmentUploadStatus>;

export const FileAttachmentType = { image: "image", video: "video", audio: "audio", file: "file" } as const;
export type FileAttachmentType = Member<typeof FileAttachmentType>;

export const BrowserVisitHistoryType = { url: "url", search: "search" } as const;
export type BrowserVisitHistoryType = Member<typeof BrowserVisitHistoryType>;

export const TabPageTranslationStatus = { none: "none", available: "available", enabled: "enabled" } as const;
export type TabPageTranslationStatus = Member<typeof TabPageTranslationStatus>;

/** The phones that something which the service shows is meant for. */
export const ClientTypeEnum = { android: "android", ios: "ios" } as const;
export type ClientTypeEnum = Member<typeof ClientTypeEnum>;

/** Where a link of the service opens: outside of the app, on one of its pages, or on its page for web pages. */
export const JumpTypeEnum = { browser: "browser", inApp: "in_app", innerBrowser: "inner_browser" } as const;
export type JumpTypeEnum = Member<typeof JumpTypeEnum>;
