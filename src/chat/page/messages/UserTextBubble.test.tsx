// @vitest-environment happy-dom
import { expect, test } from "vitest";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { drawInTest } from "../../../foundation/drawInTest";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { MessageItemViewModel } from "../../MessageItemViewModel";
import { newMessage } from "../../newMessage";
import { UserTextBubble } from "./UserTextBubble";

// The formula in the first question has it drawn like an answer, so the maths delimiters and the
// asterisks vanish. Two prices in dollars must not count as a formula: the second question keeps
// each character, asterisks included.
test.each([
  ["Is \\(x^2\\) **even**?", "Is x^2 even?"],
  ["It costs $5, not $10. **Why**?", "It costs $5, not $10. **Why**?"],
])("%s is shown as %s", (question, shown) => {
  registerFakeServices();
  const content = newMessage({ itemType: "question", data: { type: "text", content: question } });
  const row = new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
  expect(drawInTest(<UserTextBubble row={row} isLast />).textContent).toBe(shown);
});
