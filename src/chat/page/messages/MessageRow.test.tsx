// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../../data/tables/coreTables";
import { registerFakeServices } from "../../../foundation/fakeServices";
import { MessageItemViewModel } from "../../MessageItemViewModel";
import { newMessage } from "../../newMessage";
import { MessageRow } from "./MessageRow";

vi.mock("../../../ui/pictures/BotAvatar", () => ({ BotAvatar: () => null }));

test.each(["question", "reply"])(
  "a stored %s alone is enough for a row, in which nothing can be tapped",
  (itemType) => {
    registerFakeServices();
    const content = newMessage({ itemType, data: { type: "text", content: "Small steps" } });
    const row = new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
    const place = document.createElement("div");
    flushSync(() => createRoot(place).render(<MessageRow row={row} isLast />));
    expect(place.textContent).toBe("Small steps");
    expect(place.querySelectorAll("button")).toHaveLength(0);
  },
);
