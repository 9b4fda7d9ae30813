import { expect, test } from "vitest";
import { startService } from "./startService";
import { TestClient } from "./testClient";

test("an upload's address takes one file, which everybody with its other address can read", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const request = { filename: "my cat.png", module: "user_avatar" };
  const { pre_sign_url, cdn_url } = (await client.ask("/file_object/pre_sign_by_module", request)).data;
  const bytes = Uint8Array.from([137, 80, 78, 71, 0, 255]);
  const put = () => fetch(pre_sign_url, { method: "PUT", body: bytes, headers: { "content-type": "image/png" } });

  expect((await fetch(cdn_url)).status).toBe(404);
  expect((await put()).status).toBe(200);
  expect((await put()).status).toBe(403);
  const file = await fetch(cdn_url);
  expect(file.headers.get("content-type")).toBe("image/png");
  expect(new Uint8Array(await file.arrayBuffer())).toEqual(bytes);
  await service.close();
});

test("every picture that the service names exists", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const { user } = await client.get("/user/me");
  const { data } = await client.ask("/custom_bot/explore_chat_bots", {});
  for (const address of [user.avatar, data.bot_group_relation[0].bot_list[0].logo_url]) {
    const picture = await fetch(address);
    expect([picture.status, picture.headers.get("content-type")]).toEqual([200, "image/svg+xml"]);
  }
  await service.close();
});
