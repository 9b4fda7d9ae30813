/*
 * Runs the service, holds a conversation of two questions, shares part of it and fetches the
 * shared page without the client's session. The page has to carry its picture in itself, show a
 * formula but leave a price as text, and keep out what wasn't shared.
 */
import { expect, test } from "vitest";
import { startService } from "../startService";
import { TestClient } from "../testClient";

test("a shared conversation shows what was drawn and written, without anything from elsewhere", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const ask = async (question: string, n: number) => (await client.chat(question, n)).text();
  service.control.answerNext({ pace: Infinity });
  await ask("Draw a fox", 1);
  service.control.answerNext({ text: "It costs $5, so $a^2$ is enough.", pace: Infinity });
  await ask("How much?", 2);
  // The first question is left out; the last expectation relies on that.
  const items = ["item:reply-1", "item:question-2", "item:reply-2"];
  const { data } = await client.ask("/chat_share/create_share", { conversation_id: "conv:1", item_ids: items });
  const page = await (await fetch(`${service.url}/share/chat?shareId=${data.share_id}`)).text();
  expect(page).toContain('<img src="data:image/jpeg;base64,');
  expect(page).toContain('It costs $5, so <span class="katex"><math');
  expect(page).not.toContain("Draw a fox</section>");
  await service.close();
});
