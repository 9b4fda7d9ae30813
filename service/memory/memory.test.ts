/*
 * Tests the memory from chat to suggestion to stored item, through the service's own calls. Both
 * tests share one service and one signed-in client, so what the first leaves behind is still there
 * for the second. Port 0 lets the system pick a free port.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type RunningService, startService } from "../startService";
import { TestClient, textIn } from "../testClient";

let service: RunningService;
let client: TestClient;
beforeAll(async () => {
  service = await startService({ port: 0 });
  client = await new TestClient(service).signIn();
});
afterAll(() => service.close());

const pending = async () => {
  const request = { limit: 20, offset: 0, status: "pending" };
  return (await client.ask("/memory/get_memory_suggestions", request)).data.suggestions;
};
async function tell(words: string, n: number, data = {}): Promise<string> {
  service.control.answerNext({ pace: Infinity });
  return (await client.chat(words, n, data)).text();
}

test("what somebody tells about themselves is suggested, decided once, and known from then on", async () => {
  expect(await tell("I live in Bergen. What can I do?", 1)).toContain("update_memory");
  // Nothing is learnt in incognito, so the suggestion about Bergen is the one that pending returns
  // next.
  expect(await tell("I love rain.", 2, { is_incognito: true })).not.toContain("update_memory");
  const [added] = await pending();
  expect(added).toMatchObject({ action: "add", new_content: "I live in Bergen" });
  const accept = (content?: string) =>
    client.ask("/memory/accept_memory_suggestion", { content, suggestion_id: added.id });
  // The user's own wording replaces the suggested one, and the later checks look for it.
  expect((await accept("Lives in Bergen")).code).toBe(0);
  expect((await accept()).code).toBe(404);
  expect(textIn(await tell("What do you know about me?", 3))).toContain("- Lives in Bergen");

  await tell("Please forget that I am in Bergen", 4);
  // The array has to match in length, too, so this also shows that the accepted suggestion is
  // gone.
  expect(await pending()).toMatchObject([{ action: "delete", old_content: "Lives in Bergen" }]);
});

test("there is room for 15 memories", async () => {
  // The first test leaves an item behind, which would take one of the 15 places.
  await client.ask("/memory/clear_memory_v2");
  const add = async () => (await client.ask("/memory/add_memory_item_v2", { content: "x" })).code;
  const codes: number[] = [];
  while (codes.length < 16) codes.push(await add());
  // The sixteenth attempt has index 15. Equal contents count one by one, and without a refusal
  // indexOf would give -1.
  expect(codes.indexOf(400)).toBe(15);
});
