/*
 * Has a test host sign a step for a fake service's user, then opens the signature with the private
 * key to see what it covers. The host gets the public half of a fresh key pair as a file, so the
 * test alone can decrypt. The refusals come first, then one signature whose digest is computed a
 * second time here.
 */
import { constants, generateKeyPairSync, privateDecrypt } from "node:crypto";
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { sha256 } from "../src/foundation/values/sha256";
import { markOf } from "./sessions";
import { readSettings } from "./settings";
import { listen, startTestHost } from "./testHost";

const taskUid = "task:0b7f1c52-3f0e-4a53-9d4e-2c7a3c1f5d11";

test("steps are signed for signed-in users only, with the operator's secret and key", async () => {
  const { publicKey, privateKey } = generateKeyPairSync("rsa", { modulusLength: 2048 });
  const folder = mkdtempSync(join(tmpdir(), "host-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, "key.pem");
  writeFileSync(file, publicKey.export({ type: "spki", format: "pem" }));
  // A key without a secret is refused while the settings are read, before a host starts.
  expect(() => readSettings({ STEP_KEY: file })).toThrow("belong together");

  const { url } = await listen(({ headers }, response) => {
    const isKnown = headers.cookie === "session_id=a";
    response.end(JSON.stringify(isKnown ? { code: 0, user: { uid: "u1" } } : { code: 403 }));
  });
  const host = await startTestHost(url, { STEP_SECRET: "pepper", STEP_KEY: file });
  // The fake service knows nobody but session_id=a, so the host has to find the session under this
  // other name and pass it on under that one.
  const cookie = `s_${markOf("a")}=a`;
  const ask = (uid: string, headers: Record<string, string> = {}) =>
    host.fetch("/step-signature", {
      method: "POST",
      headers: { "content-type": "application/json", ...headers },
      body: JSON.stringify({ taskUid: uid }),
    });
  expect((await ask(taskUid)).status).toBe(401);
  // The session is good here, so the refusal is about the uid, which lacks "task:" and the 36
  // characters after it.
  expect((await ask("anything else", { cookie })).status).toBe(400);
  const { timestamp, signature } = await (await ask(taskUid, { cookie })).json();
  // Padding and hash must be those of signStep, or the decryption fails.
  const means = { key: privateKey, padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: "sha256" };
  const digest = privateDecrypt(means, Buffer.from(signature, "base64")).toString("hex");
  // Uid, timestamp and secret are hashed with nothing between them; a separator on one side would
  // change the digest.
  expect(digest).toBe(await sha256(`${taskUid}${timestamp}pepper`));
});
