/*
 * Feeds the messages that a handed-over summary begins with into `searchesTheWeb`. Summaries of
 * pages and videos rule a search out, a handed-over search doesn't.
 */
import { expect, test } from "vitest";
import { MessageSender } from "../../foundation/enumerations";
import type { ChatMessageList } from "../ChatMessageList";
import { summaryMessages } from "./page/summaryMessages";
import { searchesTheWeb } from "./searchesTheWeb";

test.each([
  ["videoSummary", false],
  ["readingSummary", false],
  ["searchEnhance", true],
])("whether a chat that goes on with a %s searches the web by itself: %s", (kind, expected) => {
  const summary = { kind, title: "Tea", url: "https://tea.example", summary: "Green", question: "Which tea?" };
  // The check reads just these two fields: it looks for a summary's row and for user rows above
  // it.
  const rows = summaryMessages(summary, "c1").map((data) => ({ data, isFromUser: data.sender === MessageSender.user }));
  expect(searchesTheWeb("genius", { shownItems: rows } as unknown as ChatMessageList)).toBe(expected);
});
