// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test } from "vitest";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { MessageItemViewModel } from "../../MessageItemViewModel";
import { newMessage } from "../../newMessage";
import { UserTextBubble } from "./UserTextBubble";

test.each([
  ["Is \\(x^2\\) **even**?", "Is x^2 even?"],
  ["It costs $5, not $10. **Why**?", "It costs $5, not $10. **Why**?"],
])("%s is shown as %s", (question, shown) => {
  registerFakeServices();
  const content = newMessage({ itemType: "question", data: { type: "text", content: question } });
  const row = new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
  const place = document.createElement("div");
  flushSync(() => createRoot(place).render(<UserTextBubble row={row} isLast />));
  expect(place.textContent).toBe(shown);
});
