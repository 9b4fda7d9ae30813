/*
 * Answers the app's calls about a user's memory: the two free texts, the items, and the
 * suggestions that wait for a decision. Each handler builds a UserMemory for the signed-in user
 * over the service's state, so nothing is kept here between calls. Suggestions come from the chat
 * and leave the list when they are decided; accepting one then writes or forgets an item.
 */
import type { Call, Calls } from "../Call";
import { envelope, ok, Refusal, refusalCode } from "../envelope";
import { integer, optionalText, text } from "../fields";
import { signedInUser } from "../sessions";
import { UserMemory } from "./UserMemory";

const memoryOf = (call: Call) => new UserMemory(call.service.state, signedInUser(call));

export const memoryCalls: Calls = {
  "POST /memory/get_memory_v2": (call) => {
    const { instruction, instructionAt, response, items } = memoryOf(call).all;
    return envelope({
      instruction,
      instruction_updated_time: instructionAt,
      response_preference: response,
      item_list: items.map((item) => ({ ...item, pinned: false })),
    });
  },

  "POST /memory/update_memory_instruction_and_response_preference_v2": (call) => {
    const instruction = optionalText(call.body, "instruction");
    const response = optionalText(call.body, "response_preference");
    // Exactly one text has to be there: with both or neither, the two comparisons are equal and
    // the call is refused.
    if ((instruction === undefined) === (response === undefined)) {
      throw new Refusal(refusalCode.badRequest, "One of the two texts, please");
    }
    // In seconds, while Date.now() counts ms. The time moves only with the instruction, not with
    // the response preference.
    const now = Math.floor(Date.now() / 1000);
    memoryOf(call).change(instruction === undefined ? { response } : { instruction, instructionAt: now });
    return ok;
  },

  "POST /memory/add_memory_item_v2": (call) => {
    memoryOf(call).write(text(call.body, "content"));
    return ok;
  },

  "POST /memory/update_memory_item_v2": (call) => {
    // With an id, write replaces that item; without one, as in the call above, it adds a new one.
    memoryOf(call).write(text(call.body, "content"), integer(call.body, "item_id"));
    return ok;
  },

  "POST /memory/delete_memory_item_v2": (call) => {
    memoryOf(call).forget(integer(call.body, "item_id"));
    return ok;
  },

  "POST /memory/clear_memory_v2": (call) => {
    memoryOf(call).change({ items: [] });
    return ok;
  },

  "POST /memory/get_memory_suggestions": (call) => {
    const [limit, offset] = [integer(call.body, "limit"), integer(call.body, "offset")];
    if (text(call.body, "status") !== "pending")
      throw new Refusal(refusalCode.badRequest, "Only pending ones are kept");
    const { suggestions } = memoryOf(call).all;
    // An offset past the end gives an empty page. The total counts all pending ones, not those of
    // the page.
    return envelope({ suggestions: suggestions.slice(offset, offset + limit), total: suggestions.length });
  },

  "POST /memory/accept_memory_suggestion": (call) => {
    const memory = memoryOf(call);
    // Deciding comes before writing: a suggestion that was decided already is refused here with
    // 404, before any item changes.
    const { action, item_id, new_content = "" } = memory.decide(integer(call.body, "suggestion_id"));
    // The item may have been deleted since the suggestion was made. An update then adds its text
    // as a new item, and a deletion has nothing left to do. For "add" there is no item_id, so this
    // is false.
    const stillThere = memory.all.items.some(({ id }) => id === item_id);
    if (action !== "delete")
      memory.write(optionalText(call.body, "content") ?? new_content, stillThere ? item_id : undefined);
    else if (stillThere) memory.forget(item_id!);
    return ok;
  },

  "POST /memory/reject_memory_suggestion": (call) => {
    // A rejection is a decision whose result nobody uses, so no item changes.
    memoryOf(call).decide(integer(call.body, "suggestion_id"));
    return ok;
  },

  "POST /memory/reject_all_memory_suggestions": (call) => {
    memoryOf(call).change({ suggestions: [] });
    return ok;
  },

  /** Writes the suggestion anew, as the user wishes. It stays as it was until they take the new text. */
  "POST /memory/regenerate_memory_suggestion": (call) => {
    const id = integer(call.body, "suggestion_id");
    const suggestion = memoryOf(call).all.suggestions.find((each) => each.id === id);
    if (!suggestion) throw new Refusal(refusalCode.notFound, "This suggestion was decided already");
    return envelope({ new_content: `${suggestion.new_content} (${text(call.body, "comment")})` });
  },
};
