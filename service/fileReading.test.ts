/*
 * Takes one file from its upload address through reading to the chat's answer and the
 * conversation's title. The steps build on each other: `create_file` accepts the file after its
 * upload, and the uid from that call goes into the status calls and the question.
 */
import { expect, test } from "vitest";
import { FileReadingScript } from "./fileReading";
import { startService } from "./startService";
import { TestClient, textIn } from "./testClient";

test("an uploaded file is read, at the pace that a test wants, and the answer shows it", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const target = (await client.ask("/file_object/pre_sign_by_module", { filename: "1.txt", module: "chat_bot" })).data;
  // The name differs from the one that the address was made for, so the answer shows which of the
  // two counts: this one.
  const file = { file_name: "list.txt", file_size: 5, file_type: "txt", object_url: target.object_url };
  const create = () => client.ask("/files/create_file", { ...file, embedding: false, parse: true });
  expect((await create()).msg).toContain("Nothing was uploaded");
  await fetch(target.pre_sign_url, { method: "PUT", body: "Bread" });

  const { file_uid } = (await create()).data;
  const states = [];
  // One file serves all paces, as its state is worked out at every request. "slowly" gives 0
  // because its five seconds haven't passed yet.
  for (const pace of [undefined, "slowly", "never", "in vain"] as const) {
    service.control.of(FileReadingScript).pace = pace;
    states.push((await client.ask("/files/get_file", { file_uid })).data.index_state);
  }
  expect(states).toEqual([1, 0, 0, 2]);

  const data = { type: "file_with_text", content: "", file_infos: [{ ...file, file_uid }] };
  const question = { data, item_id: "item:question-1", item_type: "question", parent_item_id: "_root_", summary: "" };
  service.control.answerNext({ pace: 10_000 });
  const answer = await client.chat("", 1, { items: [question] });
  // 5 bytes round to 0 KB, which is raised to 1.
  expect(textIn(await answer.text())).toContain("**list.txt**: a text of 1 KB that begins with “Bread”");
  const wish = { conversation_id: "conv:1" };
  const title = { task_uid: "task:2", task_type: "gen_title", language: "auto", locale: "en", data: wish };
  // The question has no words, so the title falls back to the file's name.
  expect(textIn(await (await client.post("/generate/gen", title)).text())).toBe("list.txt");
  await service.close();
});
