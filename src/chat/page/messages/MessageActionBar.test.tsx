// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { drawInTest } from "../../../foundation/drawInTest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { Notifier } from "../../../foundation/Notifier";
import type { ChatViewModel } from "../../ChatViewModel";
import { MessageItemViewModel } from "../../MessageItemViewModel";
import { newMessage } from "../../newMessage";
import { MessageActionBar } from "./MessageActionBar";

// These three parts are replaced by nothing, so the buttons counted below are those of the bar
// itself: answering again, copying and sharing.
vi.mock("./RecommendedAction", () => ({ RecommendedAction: () => null }));
vi.mock("../ReadAloudButton", () => ({ ReadAloudButton: () => null }));
vi.mock("../compare/CompareAnswersCard", () => ({ CompareAnswersCard: () => null }));

test.each([
  ["text", {}, 3],
  ["video_summary", {}, 0],
  ["text", { isImageBot: true }, 0],
  ["text", { isGenerating: true, replyId: "1" }, 0], // the answer goes on in another message
])("under an answer of the type %s, in a chat with %j, stand %s actions", (type, state, count) => {
  registerFakeServices();
  // Every case gets the same content and an empty summary info; only the type decides whether the
  // row counts as the summary of a video.
  const data = { type, content: "So.", video_summary_info: { highlights: [] } };
  const row = new MessageItemViewModel({
    msgUid: "1",
    content: newMessage({ itemType: "reply", data }),
  } as MessageEntity);
  // A real Notifier lets the component subscribe. The state of the case is spread last, so it can
  // override isGenerating; in the last case the replyId "1" matches the row's msgUid.
  const chat = Object.assign(new Notifier(), { isGenerating: false, ...state }) as unknown as ChatViewModel;
  const place = drawInTest(<MessageActionBar row={row} chat={chat} />);
  expect(place.querySelectorAll("button")).toHaveLength(count);
});
