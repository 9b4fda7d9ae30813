// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import type { MessageEntity } from "../../data/tables/coreTables";
import { drawInTest } from "../../foundation/drawInTest";
import { registerFakeServices } from "../../foundation/fakeServices";
import { replaceService } from "../../foundation/services";
import { MessageItemViewModel } from "../MessageItemViewModel";
import { newMessage } from "../newMessage";
import { SearchGuideChip } from "./SearchGuideChip";

// Vitest hoists this above the imports, so the host is already replaced when the chip's modules
// load.
vi.mock("../../foundation/requests/hosts", () => ({ searchHostUrl: () => "https://search.example" }));

/**
 * Both tests share it and nothing here clears it. The first test compares the whole list of calls,
 * so calls made before it would make it fail.
 */
const reportEvent = vi.fn();

function searchAnswer(): MessageItemViewModel {
  registerFakeServices();
  replaceService("eventTracker", () => ({ reportEvent }) as never);
  replaceService("temporaryChat", () => ({ isOn: false }) as never);
  // The leading space must be gone by the time the address is built, where the query stands as
  // green+tea.
  const data = { type: "text", content: "So.", agent_status: [{ type: "web_search", text: " green tea" }] };
  const content = newMessage({ itemType: "reply", data });
  return new MessageItemViewModel({ msgUid: "1", content } as MessageEntity);
}

test("a way to a search that scrolls into view again isn't counted again", () => {
  // Both draws get the same row, so the count has to hang on the row and not on the mounted
  // component.
  const row = searchAnswer();
  drawInTest(<SearchGuideChip row={row} />);
  drawInTest(<SearchGuideChip row={row} />);
  expect(reportEvent.mock.calls).toEqual([["chat_tessor_search_guide_show"]]);
});

test("the search behind an answer opens by the same address as a typed one", async () => {
  const row = searchAnswer();
  const openBrowserTab = vi.fn();
  replaceService("openBrowserTab", () => openBrowserTab);
  drawInTest(<SearchGuideChip row={row} />)
    .querySelector("button")!
    .click();
  const address = "https://search.example/answers?q=green+tea&platform=tessor";
  // The click handler awaits loadArea before it opens the tab, so the call comes only after
  // click() has returned.
  await vi.waitFor(() => expect(openBrowserTab).toHaveBeenCalledWith(address, "chat"));
});
