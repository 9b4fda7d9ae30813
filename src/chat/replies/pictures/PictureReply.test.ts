/*
 * Starts a `PictureReply` whose one request for a task fails, and compares the error it ends with.
 * A coded refusal keeps its code and words, while an unexpected HTTP status turns into the general
 * stream error.
 */
import { expect, test, vi } from "vitest";
import { streamError } from "../../../data/records/MessageError";
import { createGenerateImageTask } from "../../../data/requests/artistTasks";
import { ApiCodeException } from "../../../foundation/requests/ApiClient";
import { RequestError } from "../../../foundation/requests/RequestError";
import { replaceService } from "../../../foundation/services";
import type { OpenConversation } from "../../OpenConversation";
import { PictureReply } from "./PictureReply";

// Vitest hoists this above the imports, so `PictureReply` gets the mocked requests, too.
vi.mock("../../../data/requests/artistTasks");
replaceService("chatItemStore", () => ({ saveGrowingReply: async () => true }) as never);
replaceService("connectionManager", () => ({ refreshConnectivity: () => "connected" }) as never);

test.each([
  [new ApiCodeException(30502, "Not now"), 30502, { code: 30502, msg: "Not now" }],
  [new RequestError("badResponse", "unexpected status 500", { status: 500 }), 500, streamError()],
])("%s: the user reads what the service says, and nothing that is meant for the log", async (error, code, shown) => {
  const { message } = error;
  vi.mocked(createGenerateImageTask).mockResolvedValue({ error, code, msg: "msg" in error ? error.msg : message });
  const reply = new PictureReply({ record: {} } as OpenConversation, {} as never, "task", "An owl");
  // With a prompt, `start` asks first. Neither error counts as a lost answer, so the reply ends
  // here without waiting for a status.
  await reply.start();
  expect(reply.error).toEqual(shown);
});
