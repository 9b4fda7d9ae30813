/*
 * Checks what the home input reports for shared files and when it looks up the last conversation's
 * bot. The fakes are put in place before a test builds a view model, because its fields and
 * constructor already use the services. Both tests share the spies, which aren't reset between
 * them.
 */
import { expect, test, vi } from "vitest";
import type { ConversationWithBot } from "../data/stores/ConversationRepository";
import { replaceService } from "../foundation/services";
import { ValueStream } from "../platform/ValueStream";
import { HomeChatViewModel } from "./HomeChatViewModel";
import type {} from "./register";

const reportEvent = vi.fn();
const findChatBotByUid = vi.fn(async () => undefined);
/**
 * Set while a view model is constructed, so a test must build one before calling this.
 */
let showLast: (last: ConversationWithBot | undefined) => void;

replaceService("eventTracker", () => ({ reportEvent }) as never);
const unsentQuestions = { take: () => [], takeHomeless: async () => [], guard() {}, subscribe: () => () => {} };
replaceService("unsentQuestions", () => unsentQuestions as never);
replaceService(
  "userBotsManager",
  () => ({ userBots: new ValueStream({ botsByUid: new Map() }), findChatBotByUid }) as never,
);
replaceService("conversationRepository", () => {
  const watchLastConversation = (onAnswer: typeof showLast) => {
    showLast = onAnswer;
    return () => {};
  };
  return { watchLastConversation } as never;
});
replaceService("fileManager", () => {
  const state = new ValueStream({ status: "uploading", file: {} });
  return { uploadLocalFile: (path: string) => ({ path, state, cancel() {} }), letGo() {} } as never;
});

test("each shared file is reported with its kind", () => {
  const home = new HomeChatViewModel();
  home.fillInput("", ["kept/a.pdf", "kept/b.png", "kept/c"]);
  // The list must hold exactly three calls, but each may carry more fields than are named here.
  // "kept/c" has no extension and gives "".
  expect(reportEvent.mock.calls).toMatchObject([
    ["chat_attach_file", { scene: "home", file_type: "pdf" }],
    ["chat_attach_file", { file_type: "png" }],
    ["chat_attach_file", { file_type: "" }],
  ]);
  home.dispose();
});

test("the last conversation's bot is asked for once when the device doesn't know it", () => {
  const home = new HomeChatViewModel();
  const last = { conversation: { botUid: "far" } } as ConversationWithBot;
  showLast(last);
  // A new object with the same `botUid`: "far" now equals the former uid, so no second lookup
  // follows.
  showLast({ ...last });
  expect(findChatBotByUid.mock.calls).toEqual([["far", true]]);
  home.dispose();
});
