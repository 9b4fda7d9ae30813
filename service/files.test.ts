/*
 * Checks the service from outside over HTTP: uploads and downloads with their ranges, what stays
 * on disk over a restart, the host names it answers to, and the pictures it names. Each test
 * starts its own service on a free port and closes it at the end. The upload tests get their
 * addresses from `pre_sign_by_module`, write to one and read from another.
 */
import { mkdtemp, readdir, rm, stat, writeFile } from "node:fs/promises";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as wait } from "node:timers/promises";
import { expect, onTestFinished, test } from "vitest";
import { startService } from "./startService";
import { TestClient } from "./testClient";

test("an upload's address takes one file, which everybody with its other address can read", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const request = { filename: "my cat.png", module: "user_avatar" };
  const { pre_sign_url, cdn_url } = (await client.ask("/file_object/pre_sign_by_module", request)).data;
  // 255 never occurs in UTF-8, so bytes that were decoded to text on the way would not come back
  // equal.
  const bytes = Uint8Array.from([137, 80, 78, 71, 0, 255]);
  const put = () => fetch(pre_sign_url, { method: "PUT", body: bytes, headers: { "content-type": "image/png" } });

  // The reading address is known already, but has nothing to show before the upload.
  expect((await fetch(cdn_url)).status).toBe(404);
  expect((await put()).status).toBe(200);
  // The first upload used the address up, so the same request is now refused.
  expect((await put()).status).toBe(403);
  const file = await fetch(cdn_url);
  expect(file.headers.get("content-type")).toBe("image/png");
  expect(new Uint8Array(await file.arrayBuffer())).toEqual(bytes);

  const part = async (range: string, method = "GET") => {
    const answer = await fetch(cdn_url, { method, headers: { range } });
    const bytes = new Uint8Array(await answer.arrayBuffer());
    return [answer.status, answer.headers.get("content-range"), answer.headers.get("content-length"), [...bytes]];
  };
  expect(await part("bytes=1-2")).toEqual([206, "bytes 1-2/6", "2", [80, 78]]);
  // An end past the last byte is cut to it: of 6 bytes, 4 to 99 leaves 4 and 5.
  expect(await part("bytes=4-99")).toEqual([206, "bytes 4-5/6", "2", [0, 255]]);
  // Without a start the number counts from the end, so this is the last byte.
  expect(await part("bytes=-1")).toEqual([206, "bytes 5-5/6", "1", [255]]);
  // Positions run from 0 to 5, so 6 lies just outside.
  expect(await part("bytes=6-")).toEqual([416, "bytes */6", "0", []]);
  // HEAD tells the full length of 6 but sends no bytes. An empty range counts as none, hence 200.
  expect(await part("", "HEAD")).toEqual([200, null, "6", []]);
  await service.close();
});

test("files lie beside the state and outlast a restart, and an upload that breaks off can be sent again", async () => {
  const folder = await mkdtemp(join(tmpdir(), "tessor-service-"));
  onTestFinished(() => rm(folder, { recursive: true }));
  const stateFile = join(folder, "service.json");
  const first = await startService({ port: 0, stateFile });
  const client = await new TestClient(first).signIn();
  const request = { filename: "long.bin", module: "chat_bot" };
  const { pre_sign_url, cdn_url } = (await client.ask("/file_object/pre_sign_by_module", request)).data;
  const bytes = new Uint8Array(3 * 2 ** 20).fill(7);
  const broken = new ReadableStream({
    async pull(controller) {
      controller.enqueue(bytes);
      // The pause gives the bytes time to reach the service before the upload breaks off.
      await wait(20);
      controller.error(new Error("The phone went away"));
    },
  });
  // Node's `fetch` demands `duplex` for a body that is a stream.
  await expect(fetch(pre_sign_url, { method: "PUT", body: broken, duplex: "half" } as RequestInit)).rejects.toThrow();
  // A broken upload must neither show the part that arrived nor use the address up.
  expect((await fetch(cdn_url)).status).toBe(404);
  expect((await fetch(pre_sign_url, { method: "PUT", body: bytes })).status).toBe(200);
  await first.close();

  // The upload has 3 MiB, so a state file under 10,000 bytes can't contain it.
  expect((await stat(stateFile)).size).toBeLessThan(10_000);
  const kept = await readdir(join(folder, "files"));
  // One file after two attempts: the broken one left nothing behind.
  expect(kept).toHaveLength(1);
  // Plays an upload that was cut off by the end of the process. The next start has to clear it
  // away and leave the finished file alone.
  await writeFile(join(folder, "files", "cut-off-by-the-end.part"), bytes);
  const second = await startService({ port: 0, stateFile });
  // The second service may get another port, so just the path is taken over from the old address.
  const { pathname } = new URL(cdn_url);
  expect((await (await fetch(second.url + pathname)).arrayBuffer()).byteLength).toBe(bytes.length);
  expect(await readdir(join(folder, "files"))).toEqual(kept);
  await second.close();
});

test("only the service's own address is answered, not another name for this machine", async () => {
  const service = await startService({ port: 0 });
  const { port } = new URL(service.url);
  const get = (host: string) =>
    new Promise((resolve) => {
      // `resume` throws the body away, as the status is all that counts.
      request(`${service.url}/terms`, { headers: { host } }, (answer) => resolve(answer.resume().statusCode)).end();
    });
  // Both requests go to the same address and differ in the Host header alone. A web page whose own
  // name was pointed at this machine would send such a foreign name.
  expect([await get(`127.0.0.1:${port}`), await get(`rebound.example:${port}`)]).toEqual([200, 403]);
  await service.close();
});

test("every picture that the service names exists", async () => {
  const service = await startService({ port: 0 });
  const client = await new TestClient(service).signIn();
  const { user } = await client.get("/user/me");
  const { data } = await client.ask("/custom_bot/explore_chat_bots", {});
  // One picture comes from the user's profile and one from the first group of bots.
  for (const address of [user.avatar, data.bot_group_relation[0].bot_list[0].logo_url]) {
    const picture = await fetch(address);
    expect([picture.status, picture.headers.get("content-type")]).toEqual([200, "image/svg+xml"]);
  }
  await service.close();
});
