/*
 * Runs the real service on a free port and takes a file through upload and recognition as a client
 * would. The steps depend on each other: sign in, ask for an upload address, put the bytes there,
 * then have them read.
 */
import { afterAll, expect, test } from "vitest";
import { startService } from "../startService";
import { TestClient } from "../testClient";

const service = await startService({ port: 0, appOrigin: "http://app.test" });
afterAll(() => service.close());

test("a file that is no picture holds no question, and one that was described wrongly is refused", async () => {
  const client = await new TestClient(service).signIn();
  const { data } = await client.ask("/file_object/pre_sign_by_module", { filename: "q.png", module: "chat_bot" });
  const headers = { "content-type": "image/png" };
  await client.fetch(new URL(data.pre_sign_url).pathname, { method: "PUT", body: "no picture", headers });
  const question = { file_name: "q.png", file_size: 10, file_type: "png", object_url: data.cdn_url, task_id: "1" };
  const read = (changes: object) => client.ask("/photo_question/recognize", { ...question, ...changes });

  // "no picture" is 10 bytes long, which matches file_size. The description is right, so the call
  // succeeds and merely has no content.
  const { code, data: file } = await read({});
  expect([code, file.file_size, file.content]).toEqual([0, 10, undefined]);
  // Each case changes one field of the valid description, so each refusal has one cause.
  for (const wrong of [{ file_size: 11 }, { file_type: "jpeg" }, { object_url: data.object_url }]) {
    expect((await read(wrong)).code).toBe(400);
  }
});
