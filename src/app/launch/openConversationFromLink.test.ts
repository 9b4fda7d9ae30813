/*
 * Opens the same conversation twice while the device has no row for it, so both calls have to ask
 * a fake service. The first reply fails with code 30001 and the second with 404. The mocked toast
 * then shows which failure told the user that the conversation is gone.
 */
import { expect, test, vi } from "vitest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { ApiCodeException } from "../../foundation/requests/ApiClient";
import { replaceService } from "../../foundation/services";
import { text } from "../../l10n/texts";
import { showToast } from "../../ui/overlay/showToast";
import { openConversationFromLink } from "./openConversationFromLink";

vi.mock("../../ui/overlay/showToast", () => ({ showToast: vi.fn() }));
// With false, the chat never counts as open already, so each call goes on to look the conversation
// up.
vi.mock("../../ui/pages/pages", () => ({ pages: { popTo: () => false } }));
// Passes the request through, so no notice appears and nothing can give the wait up.
vi.mock("./showComing", () => ({ showComing: (coming: unknown) => coming }));

test("only a chat that the service doesn't have is said to be gone", async () => {
  registerFakeServices();
  replaceService("conversationRepository", () => ({ getConversationEntityById: async () => undefined }) as never);
  const errors = [new ApiCodeException(30001, "Too many requests"), new ApiCodeException(404, "Gone")];
  const executeRequest = async () => {
    // Each request takes the next error, so the order of the array decides which call meets which
    // failure.
    const error = errors.shift()!;
    return { code: error.code, msg: error.msg, error };
  };
  replaceService("apiClient", () => ({ executeRequest }) as never);
  await openConversationFromLink("conv:1");
  expect(showToast).not.toHaveBeenCalledWith(text("conversationGone"), expect.anything());
  await openConversationFromLink("conv:1");
  expect(showToast).toHaveBeenLastCalledWith(text("conversationGone"), expect.anything());
});
