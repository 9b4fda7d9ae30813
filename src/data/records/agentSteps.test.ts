/*
 * Checks how the steps that a service reports become the lines shown, and how a thinking time
 * measured on the device outlives the service's answer. Small builders make steps with just the
 * fields that a case needs. The tables then compare type and text, while the test of thoughts
 * looks at the joined metadata.
 */
import { expect, test } from "vitest";
import type { AgentStatusItem } from "./AgentStatusItem";
import { joinSteps, withKeptThinkingTime } from "./agentSteps";

const step = (type: string, uid?: string, text?: string) => ({ type, uid, text }) as AgentStatusItem;
const piece = (uid: string | undefined, metadata: AgentStatusItem["metadata"]): AgentStatusItem => ({
  type: "thinking_detail_stream",
  uid,
  metadata,
});
/**
 * A missing text joins as an empty string, and `trim` removes the space that it leaves.
 */
const named = (steps: readonly AgentStatusItem[]) => steps.map(({ type, text }) => [type, text].join(" ").trim());

// A later step with the same type and uid takes the earlier one's place in the line. Steps without
// a uid stay apart, a drawing's result replaces the drawing, and unknown steps vanish.
test.each<[reported: AgentStatusItem[], shown: string[]]>([
  [
    [step("web_search", "a", "Searching"), step("read_img", "b"), step("web_search", "a", "Read 3 pages")],
    ["web_search Read 3 pages", "read_img"],
  ],
  [
    [step("web_search", "a"), step("web_search", "b")],
    ["web_search", "web_search"],
  ],
  [
    [step("web_search"), step("web_search")],
    ["web_search", "web_search"],
  ],
  [[step("draw_img", "a"), step("draw_img_result", "b", "Done")], ["draw_img_result Done"]],
  [
    [step("thinking", "a"), piece("a", { title: "One uid for both" })],
    ["thinking", "thinking_detail_stream"],
  ],
  [[step("unknown", "a")], []],
])("what is reported becomes the lines %$", (reported, shown) => {
  expect(named(joinSteps(reported))).toEqual(shown);
});

test("the pieces of one thought become one, also with another step between them", () => {
  const pieces = [
    piece("a", { title: "Tea" }),
    piece("a", { title: " time", reasoningDetail: "Boil " }),
    step("web_search", "b"),
    piece("a", { reasoningDetail: "water" }),
    piece("c", { reasoningDetail: "Milk?" }),
  ];
  // The skipped middle entry is the web search: the joined thought stays where its first piece
  // stood.
  const [first, , second] = joinSteps(pieces);
  expect(first!.metadata).toEqual({ title: "Tea time", reasoningDetail: "Boil water" });
  expect(second!.metadata!.reasoningDetail).toBe("Milk?");
});

// Both a missing time and -1 count as untold, so the device's 7 stays; a real 9 replaces it.
test.each([
  [undefined, 7],
  [-1, 7],
  [9, 9],
])("a thinking time of %j from the service leaves that of the device at %j", (told, kept) => {
  const thought = (thinkingTime?: number): AgentStatusItem => ({ type: "thinking", metadata: { thinkingTime } });
  expect(withKeptThinkingTime([thought(told)], [thought(7)])[0]!.metadata!.thinkingTime).toBe(kept);
});
