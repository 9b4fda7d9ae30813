// @vitest-environment happy-dom
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../data/tables/coreTables";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { MessageItemViewModel } from "../MessageItemViewModel";
import { newMessage } from "../newMessage";
import { SearchGuideChip } from "./SearchGuideChip";

vi.mock("../../foundation/requests/hosts", () => ({ searchHostUrl: () => "https://search.example" }));

test("the search behind an answer opens by the same address as a typed one", async () => {
  registerFakeServices();
  replaceService("eventTracker", () => ({ reportEvent() {} }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  const openBrowserTab = vi.fn();
  replaceService("openBrowserTab", () => openBrowserTab);
  const data = { type: "text", content: "So.", agent_status: [{ type: "web_search", text: " green tea" }] };
  const content = newMessage({ itemType: "reply", data });
  const row = new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
  const place = document.createElement("div");
  flushSync(() => createRoot(place).render(<SearchGuideChip row={row} />));
  place.querySelector("button")!.click();
  const address = "https://search.example/answers?q=green+tea&platform=tessor";
  await vi.waitFor(() => expect(openBrowserTab).toHaveBeenCalledWith(address, "chat"));
});
