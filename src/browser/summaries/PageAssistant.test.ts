/*
 * Checks what `PageAssistant` does when reading or uploading a page fails, or when its tools close
 * in the middle of it. The page, the upload and the toast are mocks, so each test decides at which
 * step the trouble comes.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { Notifier } from "../../foundation/Notifier";
import { replaceService } from "../../foundation/services";
import { ValueStream } from "../../platform/ValueStream";
import type { BrowserViewModel } from "../page/BrowserViewModel";
import { PageAssistant } from "./PageAssistant";

/**
 * One object serves as two mocked modules, and is hoisted because the `vi.mock` factories need it
 * before ordinary constants exist.
 */
const steps = vi.hoisted(() => ({ uploadArticle: vi.fn(), showToast: vi.fn() }));
vi.mock("../../chat/replies/page/PageArticle", () => steps);
vi.mock("../../chat/replies/page/startPageSummary", () => ({}));
vi.mock("../../ui/overlay/showToast", () => steps);
// Has just what the assistant touches here. With no drafts in its input, `dispose` keeps nothing
// for a later assistant.
vi.mock("../../chat/ChatViewModel", () => ({
  ChatViewModel: class {
    conversation = {};
    input = { attachments: { tasks: [], swap() {} }, drafts: [] };
    subscribe() {}
    dispose() {}
  },
}));

const page = { callPageMethod: vi.fn() };
let assistant: PageAssistant;

beforeEach(() => {
  // Calls counted in an earlier test would otherwise break the expectation that no toast was
  // shown.
  vi.clearAllMocks();
  registerFakeServices();
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  // Without tabs no earlier conversation is known, so the assistant is ready without a lookup.
  replaceService("browserTabs", () => ({ state: new ValueStream({ tabs: [] }) }) as never);
  replaceService("conversationRepository", () => ({ createNewConversationEntity: () => ({ id: "c" }) }) as never);
  const browser = Object.assign(new Notifier(), { address: "https://a.test/", progress: 100, frame: page });
  assistant = new PageAssistant(browser as unknown as BrowserViewModel);
});

test("a page that is on its way to the service when its tools close goes no further", async () => {
  const upload = { cancel: vi.fn() };
  // An empty object is enough for a readable page, as missing fields become empty strings.
  page.callPageMethod.mockResolvedValue("{}");
  steps.uploadArticle.mockImplementation(async () => {
    // Closes the tools while the upload is still under way, so the assistant gets an upload that
    // it can no longer attach and has to cancel.
    assistant.dispose();
    return upload;
  });
  await assistant.chatAboutPage();
  expect(upload.cancel).toHaveBeenCalled();
});

test("nobody hears that a page can't be read whose tools are closed", async () => {
  page.callPageMethod.mockImplementation(async () => {
    // Disposed first, then failed: the error still reaches the assistant's `catch`, which must
    // stay silent by then.
    assistant.dispose();
    throw new Error("gone");
  });
  await assistant.summarize();
  expect(steps.showToast).not.toHaveBeenCalled();
});

test("people who came to talk about a page hear nothing of a summary when it can't be read", async () => {
  page.callPageMethod.mockRejectedValue(new Error("silent"));
  await assistant.chatAboutPage();
  // The wording shows which key was passed to `#readPage`; `summarize` passes another one.
  expect(steps.showToast).toHaveBeenCalledWith("This page can't be read.", { type: "error" });
});

test("somebody who comes to talk about a page hears when the device has no room for it", async () => {
  page.callPageMethod.mockResolvedValue("{}");
  // Here reading succeeds and the upload fails, which is caught in `chatAboutPage` itself.
  steps.uploadArticle.mockRejectedValue(new Error("full"));
  await assistant.chatAboutPage();
  expect(steps.showToast).toHaveBeenCalled();
});
