import { expect, test } from "vitest";
import { answerTo } from "./answerTo";
import { titleOf } from "./topic";

function answerText(question: string, earlierReplies = 0, earlierQuestions: string[] = []): string {
  const { parts } = answerTo(question, { earlierReplies, earlierQuestions, appOrigin: "" });
  return parts.map((part) => (typeof part === "object" && "text" in part ? part.text : "")).join("");
}

test("the question's words choose what the answer holds", () => {
  const answer = answerText("A table, some code and a formula, please");
  expect(answer).toMatch(/\|:--\|.*\$\$.*```typescript/s);
  expect(answerText("Search for quiet towns")).toMatch(/quiet towns.*\$CITE_1\$/s);
  expect(answerText("How do I tie a bow?")).toContain("“tie a bow”");
  expect(answerText("How do I tie a bow?", 1)).not.toBe(answerText("How do I tie a bow?", 2));
});

test("a question can go on from the ones before", () => {
  expect(answerText("Search for more", 2, ["Quiet towns", "Thanks!"])).toContain("“Quiet towns”");
  const { parts } = answerTo("Draw it again at night", {
    earlierReplies: 3,
    earlierQuestions: ["Draw an owl", "Draw it again in winter", "Thank you"],
    appOrigin: "",
  });
  expect(decodeURIComponent(JSON.stringify(parts))).toMatch(/owl.*winter.*night/);
});

test.each([
  ["Hi! Can you tell me how to plant a tree in a very small garden?", "Plant a tree in a very"],
  ["为什么天空是蓝色的？还有别的问题", "为什么天空是蓝色的"],
  ["What do you think of green tea?", "Green tea"],
  ["hello", "Hello"],
  ["What can you do?", "What can you do?"],
  ["", "New chat"],
])("the title of %j is %j", (question, title) => {
  expect(titleOf(question)).toBe(title);
});
