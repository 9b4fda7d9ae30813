// @vitest-environment happy-dom
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { drawInTest } from "../../../foundation/drawInTest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { MessageItemViewModel } from "../../MessageItemViewModel";
import { newMessage } from "../../newMessage";
import { MessageRow } from "./MessageRow";
import { CurrentMessageRowContext } from "./MessageRowContext";

// The cases compare textContent alone, so avatars and site icons draw nothing here and Flying
// passes its children through.
vi.mock("../../../ui/pictures/BotAvatar", () => ({ BotAvatar: () => null }));
vi.mock("../../../ui/flying/Flying", () => ({ Flying: ({ children }: { children: ReactNode }) => children }));
vi.mock("../../../ui/pictures/SiteIcon", () => ({ SiteIcon: () => null }));
// Leaves a word behind, since a picture has no textContent by which the image case could tell that
// it was drawn.
vi.mock("../../../ui/pictures/NetworkImageView", () => ({ NetworkImageView: () => "[picture]" }));

/** A row of a stored message, outside of any chat. */
function draw(itemType: "question" | "reply", data: object, isFileConversation = false): HTMLElement {
  // Comes first, so that whatever the model and the components look up finds the fakes.
  registerFakeServices();
  // The empty content is a default that the spread after it overrides. The cases with file_infos
  // rely on it, as they give no content.
  const content = newMessage({ itemType, data: { content: "", ...data } });
  const row = new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
  // Has neither live nor isShared, which is what disables the fieldset and leaves out the action
  // bar.
  const context = { bot: { uid: "b", name: "Bot" }, isFileConversation };
  return drawInTest(
    <CurrentMessageRowContext value={context}>
      <MessageRow row={row} isLast />
    </CurrentMessageRowContext>,
  );
}

const step = (type: string, text?: string, metadata?: object) => ({ type, text, metadata });
/**
 * The text holds a link and then a snippet. The last case below expects them the other way round,
 * the snippet before the title and its number: "A drinkTea∙1".
 */
const source = { key: "1", source_type: "web_search", data: { text: "[Tea](https://a.example)A drink" } };
const searches = [step("web_search", "First search"), step("web_search", "Second search")];
const file = { file_name: "a.txt", file_ext: "txt", file_size: 2048 };

// Each expected string is the whole row with nothing between its elements, so it also fixes their
// order: header, steps, content, follow-up questions. An extension of "constructor" is a name that
// plain objects inherit, and it must give the same card as "txt". A thinking step without text or
// time leaves no trace, while a thinking_time of 7 gives "Thought for 7 seconds".
test.each<["question" | "reply", data: object, shown: string]>([
  ["question", { type: "text", content: "Why?" }, "Why?"],
  ["question", { type: "quote", content: "Why?", quote_content: "One.\n\nTwo." }, "One. Two.Why?"],
  ["question", { type: "file_with_text", file_infos: [file] }, "a.txt2.00 KB"],
  ["question", { type: "file_with_text", file_infos: [{ ...file, file_ext: "constructor" }] }, "a.txt2.00 KB"],
  ["question", { type: "image", content: "https://a.example/a.png" }, "[picture]"],
  ["reply", { type: "text", content: "So.", suggestions: ["More?"] }, "BotSo.Questions you may be interested in:More?"],
  ["reply", { type: "text", content: "So.", agent_status: [step("thinking", "")] }, "BotSo."],
  [
    "reply",
    { type: "text", content: "So.", agent_status: [step("thinking", "", { thinking_time: 7 })] },
    "BotThought for 7 secondsSo.",
  ],
  [
    "reply",
    { type: "text", content: "So.", agent_status: searches, sources: [source] },
    "BotFirst searchSecond searchA drinkTea∙1So.",
  ],
])("a stored %s is drawn without a chat, and nothing in it can be tapped: %j", (itemType, data, shown) => {
  const place = draw(itemType, data);
  expect(place.textContent).toBe(shown);
  // A button in a disabled fieldset can't be tapped though its own disabled property stays false,
  // so the fieldset is asked. A row without buttons passes too.
  for (const button of place.querySelectorAll("button")) expect(button.closest("fieldset")!.disabled).toBe(true);
});

// Both cases draw the same answer. About a page, "[1]" vanishes along with the space before it; in
// a conversation about a document it stays. The link is reduced to its label "one" in both.
test.each([
  [false, "BotArticle SummaryIt is, see one."],
  [true, "BotPDF SummaryIt is [1], see one."],
])(
  "an answer about a page or (%s) a document says so, and only the document's numbers mean something",
  (isFile, shown) => {
    const data = { type: "read_enhance", content: "It is [1], see [one](https://a.example)." };
    expect(draw("reply", data, isFile).textContent).toBe(shown);
  },
);
