import { isoTime } from "../data/records/isoTime";
import { sentCount } from "../data/records/listById";
import {
  flag,
  integer,
  keyed,
  lenientList,
  longId,
  optional,
  type RecordOf,
  record,
  text,
  withDefault,
} from "../foundation/record";
import { serviceCall } from "../foundation/requests/serviceCall";

/** One thing that the assistant remembers. */
const MemoryItem = record("MemoryItem", {
  id: longId,
  content: text,
  pinned: withDefault(flag, false),
  updatedTime: isoTime,
});
export type MemoryItem = RecordOf<typeof MemoryItem>;

export const getMemory = serviceCall("POST", "/memory/get_memory_v2", {
  hasLongIds: true,
  reply: record("MemoryData", {
    instruction: optional(text),
    /** In seconds since the epoch. */
    instructionUpdatedTime: optional(integer),
    itemList: optional(lenientList(MemoryItem)),
    responsePreference: optional(text),
  }),
});

/** Exactly one of the two. */
export const updateMemoryText = serviceCall("POST", "/memory/update_memory_instruction_and_response_preference_v2", {
  fields: { instruction: optional(text), responsePreference: optional(text) },
});

export const addMemoryItem = serviceCall("POST", "/memory/add_memory_item_v2", { fields: { content: text } });

export const updateMemoryItem = serviceCall("POST", "/memory/update_memory_item_v2", {
  fields: { content: text, itemId: longId },
});

export const deleteMemoryItem = serviceCall("POST", "/memory/delete_memory_item_v2", { fields: { itemId: longId } });

/** The two texts stay. */
export const clearMemory = serviceCall("POST", "/memory/clear_memory_v2");

/** A change to the memory that the service proposes. */
const MemorySuggestion = record("MemorySuggestion", {
  id: longId,
  /** "add", "update" or "delete". Anything else counts as an update. */
  action: optional(text),
  createdAt: optional(isoTime),
  newContent: optional(text),
  oldContent: optional(text),
});
export type MemorySuggestion = RecordOf<typeof MemorySuggestion>;

export const getMemorySuggestions = serviceCall("POST", "/memory/get_memory_suggestions", {
  hasLongIds: true,
  fields: { limit: integer, offset: integer, status: text },
  reply: record("MemorySuggestionListData", {
    suggestions: optional(lenientList(MemorySuggestion)),
    sentCount: keyed("suggestions", sentCount),
    /** All that nobody has decided on, also those on other pages. */
    total: optional(integer),
  }),
});

export const acceptMemorySuggestion = serviceCall("POST", "/memory/accept_memory_suggestion", {
  fields: { content: optional(text), suggestionId: longId },
});

export const rejectMemorySuggestion = serviceCall("POST", "/memory/reject_memory_suggestion", {
  fields: { suggestionId: longId },
});

export const rejectAllMemorySuggestions = serviceCall("POST", "/memory/reject_all_memory_suggestions");

/** Returns another text for the suggestion, which stays as it is. */
export const regenerateMemorySuggestion = serviceCall("POST", "/memory/regenerate_memory_suggestion", {
  fields: { comment: text, suggestionId: longId },
  reply: record("RegeneratedSuggestion", { newContent: optional(text) }),
});
