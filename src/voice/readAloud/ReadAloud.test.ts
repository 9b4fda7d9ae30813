/*
 * Checks that a reading survives a notification without a change, and ends once the chat has
 * another conversation or reply.
 */
import { expect, test, vi } from "vitest";
import type { ChatViewModel } from "../../chat/ChatViewModel";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import type {} from "../register";
import { ReadAloud } from "./ReadAloud";

vi.mock("../soundInTap", () => ({ soundInTap: () => undefined }));
// Never settles, because a reading that finished would stop by itself and hide the effect of the
// chat's change.
vi.mock("./readText", () => ({ readText: () => new Promise(() => {}) }));
vi.mock("../../ui/pages/pages", () => ({ pages: { observe: () => () => {} } }));

test.each([
  ["another conversation", { conversation: { id: "2" } }],
  ["the next answer", { replyId: "b" }],
])("an answer is read until the chat turns to %s", (_, change) => {
  registerFakeServices();
  replaceService("dictation", () => ({ isActive: false }) as never);
  const chat = Object.assign(new Notifier(), { conversation: { id: "1" }, replyId: "a" });
  const readAloud = new ReadAloud();
  readAloud.toggle(chat as unknown as ChatViewModel, "a", "Words");
  chat.notifyListenersSafely();
  expect(readAloud.itemId).toBe("a");
  // Replaces the conversation object instead of changing its id, since `ReadAloud` compares with
  // the object it saw at the start.
  Object.assign(chat, change).notifyListenersSafely();
  expect(readAloud.itemId).toBeUndefined();
});
